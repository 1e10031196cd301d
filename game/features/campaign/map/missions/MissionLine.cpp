/*
 * Draws the way between two missions as two lines over the same points, a wide dark track and a
 * narrower one in the accent colour above it. Connect sets their ends, and Show fills the track
 * and, once the mission is complete, the upper line as well.
 */
#include "game/features/campaign/map/missions/MissionLine.h"

#include "engine/math/Color.h"
#include "engine/math/Gradient.h"
#include "engine/math/Scalar.h"
#include "engine/rendering/Shader.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

MissionLine* MissionLine::Make(Prop root) {
    const auto add = [&](const char* name, float width, Color color, int order) {
        auto* const line = root.Child(name).Get<LineRenderer>();
        line->Width = width;
        line->Colors = Gradient::Between(color, color);
        line->SortingOrder = order;
        return line;
    };
    auto* const line = root.Get<MissionLine>();
    line->_track = add("Track", 0.34f, Theme::Ink.WithAlpha(0.45f), MapScene::MissionLines);
    line->_lit = add("Lit", 0.2f, Theme::Accent, MapScene::MissionLines + 1);
    return line;
}

void MissionLine::Connect(Vector3 from, Vector3 to) const { _track->Points = _lit->Points = {from, to}; }

void MissionLine::Show(float share, bool isComplete) const {
    // The share may lie outside 0 to 1, as the layout derives it from the running time: -0.5 draws
    // nothing, 3 the whole line.
    _track->Overrides.SetFloat(ShaderProperty::Fill, Clamp01(share));
    _lit->Overrides.SetFloat(ShaderProperty::Fill, isComplete ? Clamp01(share) : 0);
}

}  // namespace Havrel
