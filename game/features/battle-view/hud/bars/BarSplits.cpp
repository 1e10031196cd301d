/*
 * Lays thin upright lines over a bar to divide it into equal pieces, drawn as one mesh that
 * ignores touches.
 */
#include "game/features/battle-view/hud/bars/BarSplits.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void BarSplits::Cover(const Node& bar, int pieces, float lineWidth) {
    constexpr float WithinTheRim = -2;
    const auto splits = bar.Object("Splits").With<BarSplits>().Cover(WithinTheRim);
    splits->_pieces = pieces;
    splits->_lineWidth = lineWidth;
    splits->IsHitTarget = false;
    splits->SetColor(Theme::Ink.WithAlpha(0.3f));
}

void BarSplits::FillVertices(VertexList& mesh) {
    const Rect area = LocalRect();
    // Starts at 1 to leave both ends free, so 15 pieces need 14 lines, and one piece or fewer
    // draws nothing.
    for (int i = 1; i < _pieces; ++i) {
        const float x = area.X + area.Width * static_cast<float>(i) / static_cast<float>(_pieces);
        // Centres the line on its division: at x = 10 with a width of 2, it runs from 9 to 11.
        mesh.AddQuad({x - _lineWidth / 2, area.Y, _lineWidth, area.Height}, GetColor());
    }
}

}  // namespace Havrel
