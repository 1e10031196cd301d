/*
 * Draws one level of an ability's track as layers over each other, which Initialize colors by the
 * level's state and SetSelected outlines.
 */
#include "game/features/characters/abilities/PowerMoveLevelCapsule.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PowerMoveLevelCapsule::Build(Builder<PowerMoveLevelCapsule>& ui) {
    ui.AsOverlay().Size(112, 96);
    ui->_glow = ui.Effect("Next");
    ui->_capsuleBg = ui.Backdrop("panel fill=#FFFFFF,#8C8C8C radius=26 gloss=0.4");
    ui->_selection = ui.Backdrop(Surface::Outline).Named("Selected").Cover(6);
    ui->_levelText = ui.Number().FontSize(46);
    ui->_upgradeAnimation = ui.Add<BaseMfx>("Upgraded");
}

void PowerMoveLevelCapsule::Initialize(int level, bool isNextUpgrade, bool isBlocked, Color color) const {
    _levelText->SetText(level);
    _glow->SetActive(isNextUpgrade);
    // Blocked is tested first and wins over next. The next level lies between the two looks, six
    // tenths of the way from the ability's color to the dimmed one.
    _capsuleBg->SetColor(isBlocked       ? Theme::Dimmed
                         : isNextUpgrade ? Lerp(color, Theme::Dimmed, 0.6f)
                                         : color);
}

void PowerMoveLevelCapsule::PlayUpgradeAnimation(Handler<> onEnd) const {
    _upgradeAnimation->SetEndAction(std::move(onEnd));
    _upgradeAnimation->Play();
}

}  // namespace Havrel
