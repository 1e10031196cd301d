/*
 * Ties the template of each popup listed here to the function that builds its view. A row holds a
 * folder, a template name and the instance of `Built` for one view class, so a name needn't match
 * its class. The table is fixed at compile time and handed out as a read-only span, so nothing is
 * registered or changed at run time.
 */
#include "game/ui/navigation/NavigationTemplates.h"

#include "game/ui/navigation/boot/BootPopupViews.h"
#include "game/ui/navigation/boot/PermissionPopups.h"
#include "game/ui/navigation/modals/ModalPopupViews.h"
#include "game/ui/navigation/modals/ScoringRulesPopup.h"
#include "game/ui/navigation/rewards/PvpPromotePopup.h"
#include "game/ui/navigation/rewards/RewardPopup.h"

namespace Havrel {

// "GoogleLoginView" builds a `MultiLoginPopupView`, and "ModalYesNoPopupView" a
// `ModalTwoChoicesPopupView`. The strings don't follow when a class is renamed.
std::span<const TemplateRow> NavigationTemplates() {
    // Static, as the returned span only points at the rows. A plain local array would be gone
    // after the return.
    static constexpr TemplateRow rows[] = {
        {"views/global", "AccountConflictPopupView", Built<AccountConflictPopupView>},
        {"views/global", "ActionPopupView", Built<ActionPopupView>},
        {"views/global", "AgeGatePopupView", Built<AgeGatePopupView>},
        {"views/global", "AppUpdatePopupView", Built<AppUpdatePopupView>},
        {"views/global", "GameDataUpdateConfirmationView", Built<GameDataUpdateConfirmationView>},
        {"views/global", "GoogleLoginView", Built<MultiLoginPopupView>},
        {"views/global", "IdfaPermissionPopupView", Built<IdfaPermissionPopupView>},
        {"views/global", "LegalPopupView", Built<LegalPopupView>},
        {"views/global", "LocalNotificationPopupView", Built<LocalNotificationPopupView>},
        {"views/global", "LongServerCallPopupView", Built<LongServerCallPopupView>},
        {"views/global", "MilestoneEventScoringRulesPopup", Built<MilestoneEventScoringRulesPopupView>},
        {"views/global", "ModalConfirmPopupView", Built<ModalConfirmPopupView>},
        {"views/global", "ModalTwoChoicesOverloadingPopupView", Built<ModalTwoChoicesOverloadingPopupView>},
        {"views/global", "ModalTwoChoicesTwoTextsPopupView", Built<ModalTwoChoicesTwoTextsPopupView>},
        {"views/global", "ModalYesNoPopupView", Built<ModalTwoChoicesPopupView>},
        {"views/global", "PvpPromotePopupView", Built<PvpPromotePopupView>},
        {"views/global", "RewardPopupView", Built<RewardPopupView>},
        {"views/global", "RateLimitExceededPopupView", Built<RateLimitExceededPopupView>},
    };
    return rows;
}

}  // namespace Havrel
