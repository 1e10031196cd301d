/*
 * Keeps a column of dots of which one is lit, and moves the light as the player goes down or up a
 * recipe. AddLevel and ChangeLevel both end in Light, which sets every dot anew.
 */
#include "game/features/strongholds/tech/GearLevelIndicatorGroup.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GearLevelIndicator::Build(Builder<GearLevelIndicator>& ui) {
    ui.AsOverlay().Icon("shape circle", 24).Tint(Theme::Dimmed);
    ui->_activeObject = ui.Icon("shape circle", 24).Named("Lit").Tint(Theme::Accent);
}

void GearLevelIndicatorGroup::Build(Builder<GearLevelIndicatorGroup>& ui) {
    ui->_indicators.Parent = ui.AsColumn().Gap(Space::Small);
}

void GearLevelIndicatorGroup::AddLevel(bool andActivate) {
    _indicators.Get();
    Light(andActivate ? static_cast<int>(_indicators.InUse().size()) - 1 : _currentLevel);
}

void GearLevelIndicatorGroup::ChangeLevel(bool moveUp) {
    // Up means a lower index. With three dots and the last lit, going down asks for index 3, which
    // isn't there, so a fourth dot is added and lit.
    const int level = moveUp ? std::max(_currentLevel - 1, 0) : _currentLevel + 1;
    level < std::ssize(_indicators.InUse()) ? Light(level) : AddLevel(true);
}

void GearLevelIndicatorGroup::Clear() {
    _indicators.Clear();
    _currentLevel = -1;
}

void GearLevelIndicatorGroup::Light(int level) {
    _currentLevel = level;
    for (int index = 0; const auto& indicator : _indicators.InUse())
        indicator->SetActive(index++ == level);
}

}  // namespace Havrel
