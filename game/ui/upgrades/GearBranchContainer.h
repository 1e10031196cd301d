#pragma once

#include <optional>

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The lines above one item of a recipe: up from the item, and halfway to each of its neighbours.
class GearBranchContainer : public Component {
public:
    /// As wide as its column.
    static void Build(Builder<GearBranchContainer>& ui);
    /// A line of its own, such as the one that leads down from an item.
    static Builder<Image> AddLine(const Builder<RectTransform>& parent, const char* name);
    /// Without a colour it is dim.
    static void Light(Image& line, std::optional<Color> color);

    /// Of so many side by side.
    void SetPlace(std::size_t index, std::size_t count) const;
    void SetLeftBranchesColor(std::optional<Color> color) const { Light(*_leftBranch, color); }
    void SetRightBranchesColor(std::optional<Color> color) const { Light(*_rightBranch, color); }
    void SetFillBranchesColor(std::optional<Color> color) const { Light(*_fillBranch, color); }

private:
    Wired<Image> _leftBranch;
    Wired<Image> _rightBranch;
    Wired<Image> _fillBranch;
};

}  // namespace Havrel
