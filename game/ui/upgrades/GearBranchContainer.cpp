/*
 * Draws the connecting lines of a recipe tree from two half-width bars and a stem, each of which
 * can be lit or dimmed separately.
 */
#include "game/ui/upgrades/GearBranchContainer.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

constexpr float Thickness = 6;
constexpr float Reach = 26;

Builder<Image> AddHalf(const Node& parent, const char* name, float from) {
    const auto line = parent.Backdrop("panel radius=0").Named(name);
    // The anchors alone set the width: from 0 the bar spans the left half, from 0.5 the right,
    // whatever the column's width.
    line.Rectangle().SetAnchors({from, 1}, {from + 0.5f, 1});
    line.Rectangle().SetSizeDelta({0, Thickness});
    return line;
}

}  // namespace

void GearBranchContainer::Build(Builder<GearBranchContainer>& ui) {
    const auto area = ui.AsColumn().AlignX(Align::Stretch).Column("Lines");
    ui->_leftBranch = AddHalf(area, "Left", 0);
    ui->_rightBranch = AddHalf(area, "Right", 0.5f);
    ui->_fillBranch = AddLine(area, "Stem");
}

Builder<Image> GearBranchContainer::AddLine(const Builder<RectTransform>& parent, const char* name) {
    const auto line =
        parent.Picture("panel radius=0").Named(name).Size(Thickness, Reach).AlignX(Align::Center);
    line->SetKeepsAspect(false);
    return line;
}

void GearBranchContainer::Light(Image& line, std::optional<Color> color) {
    line.SetColor(color.value_or(Theme::Dimmed));
}

// The outer ends stay without a line: of three items, the first shows only its right half, the
// second both, the third only its left. A single item shows neither.
void GearBranchContainer::SetPlace(std::size_t index, std::size_t count) const {
    Activate(_leftBranch, index > 0);
    Activate(_rightBranch, index + 1 < count);
}

}  // namespace Havrel
