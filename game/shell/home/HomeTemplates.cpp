/*
 * Lists the views and the scene that the home builds in code, as rows of a folder, a name and the
 * function that builds it.
 */
#include "game/shell/home/HomeTemplates.h"

#include "game/shell/home/bars/BottomNavigationBarView.h"
#include "game/shell/home/bars/TopBarView.h"
#include "game/shell/home/daily-login/DailyLoginPopupView.h"
#include "game/shell/home/hub/MainHubScene.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/shell/home/interstitials/CharacterUpgradeInterstitialPopupView.h"
#include "game/shell/home/interstitials/InterstitialPopupView.h"
#include "game/shell/home/level-up/PlayerLevelUpPopupView.h"
#include "game/shell/home/mail/MailBoxView.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

std::span<const TemplateRow> HomeTemplates() {
    // The rows are static because the caller gets a span, which points at them and owns nothing.
    // The name is a string of its own and needn't match the type: "MailboxView" is built by
    // MailBoxView. Renaming a class therefore leaves its row's name as it was.
    static constexpr TemplateRow rows[] = {
        {"views/global", "BottomBarView", Built<BottomNavigationBarView>},
        {"views/global", "TopBarView", Built<TopBarView>},
        {"views/global", "CharacterUpgradeInterstitialPopupView",
         Built<CharacterUpgradeInterstitialPopupView>},
        {"views/global", "DailyLoginPopupView", Built<DailyLoginPopupView>},
        {"views/global", "InterstitialPopupView", Built<InterstitialPopupView>},
        {"views/global", "MailboxView", Built<MailBoxView>},
        {"views/global", "PlayerLevelUpPopupView", Built<PlayerLevelUpPopupView>},
        {"views/mainhub", "MainHubScene", Built<MainHubScene>},
        {"views/mainhub", "MainHubView", Built<MainHubView>},
    };
    return rows;
}

}  // namespace Havrel
