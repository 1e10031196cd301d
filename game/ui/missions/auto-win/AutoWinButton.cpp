/*
 * Enables the button only for a mission with all its stars, and otherwise lays a touch area over
 * it that explains what is missing.
 */
#include "game/ui/missions/auto-win/AutoWinButton.h"

#include "data/constants/GameConstants.h"
#include "data/localization/LocalizationUtil.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void AutoWinButton::Build(Builder<AutoWinButton>& ui) {
    ui.BuildBase<ButtonComponent>();
    ui->_cover = ui.TouchArea("Locked").Hidden().OnClick(&AutoWinButton::TellWhatIsMissing);
}

void AutoWinButton::Offer(int starsEarned, bool canWin) const {
    const bool hasStars = starsEarned == GameConstants::MaxMissionStars;
    SetInteractable(hasStars && canWin);
    // With all stars but canWin false, the button is disabled and uncovered, so a tap on it brings
    // no message about stars.
    Activate(_cover, !hasStars);
}

void AutoWinButton::TellWhatIsMissing() const {
    RootServices::Get<FloatingNotificationController>()->OnAddNotification(
        {.Text = LocalizationUtil::Localize("IDS_AUTOWIN_STARS_DESC")});
}

}  // namespace Havrel
