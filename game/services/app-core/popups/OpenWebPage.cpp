/*
 * Opens a link in the browser, and falls back to a popup that shows the address when that fails.
 */
#include "game/services/app-core/popups/OpenWebPage.h"

#include "data/localization/LocalizationUtil.h"
#include "data/localization/PlayerText.h"
#include "engine/application/Application.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/text/UrlUtility.h"

namespace Havrel {

void OpenWebPage(const std::string& address) {
    // The form of the address is tested after the attempt, so other kinds of link are still tried
    // but get no popup when they fail.
    if (Application::OpenWebLink(address) || !UrlUtility::IsWebAddress(address)) return;
    const auto popups = RootServices::TryGet<ISystemPopups>();
    // Until the popups are bound and navigation is set up, nothing is shown.
    if (!popups || !popups->IsReady()) return;
    popups->ShowConfirmModal({.Title = LocalizationUtil::Localize("IDS_DEVICE_BROWSER_TITLE"),
                              .Description = PlayerText(address).Markup(),
                              .ButtonText = LocalizationUtil::Localize("IDS_GLOBAL_OK_BTN")},
                             false);
}

}  // namespace Havrel
