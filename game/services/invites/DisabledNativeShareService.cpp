/*
 * Stands in for a share sheet by copying the body and showing it in a popup. The warning names the
 * kind by the MIME type, which ShareTextAsync leaves empty. The returned task is already complete
 * with false, so the caller doesn't wait for the popup to close.
 */
#include "game/services/invites/DisabledNativeShareService.h"

#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "engine/ui/input/InputDevice.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

Task<bool> DisabledNativeShareService::OpenSheet(SharedContent content) {
    const std::string kind = content.MimeType.empty()                ? "Text"
                             : content.MimeType.starts_with("image") ? "Image"
                                                                     : "Video";
    HvLogger::LogWarning("Share" + kind + " is not implemented on this platform");
    InputDevice::Copied()(content.Body);
    RootServices::Get<ISystemPopups>()->ShowConfirmModal(
        {.Title = content.Subject,
         .Description = content.Body + "\n\n" + LocalizationUtil::Localize("IDS_INVITE_COPIED_DESC"),
         .ButtonText = LocalizationUtil::Localize("IDS_GLOBAL_OK_BTN")},
        false);
    // Moved last, because the popup still needs the subject and body.
    Shared.push_back(std::move(content));
    return FromResult(false);
}

}  // namespace Havrel
