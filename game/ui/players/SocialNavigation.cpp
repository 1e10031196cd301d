/*
 * Turns the social layer's requests into the game's own modals and floating notifications. The
 * controllers are looked up through the root at each call, so nothing but the root is kept here.
 * Texts are localized before they are passed on.
 */
#include "game/ui/players/SocialNavigation.h"

#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"

namespace Havrel {
namespace {

// A given text wins over the key, even when it is empty. With neither a text nor a key the result
// is empty, and nothing is looked up.
std::string TextOr(const std::optional<std::string>& text, std::string_view key) {
    if (text) return *text;
    return key.empty() ? "" : LocalizationUtil::Localize(key);
}

}  // namespace

void SocialNavigation::ShowConfirmationPopup(ConfirmationPopupInfo info) {
    // What only tells something needs no answer.
    const bool canBackOut = info.ShowClose || !info.ConfirmCallback;
    // `canBackOut` is worked out before this, since ConfirmCallback has been moved away by the
    // time CanBackOut is set. With a ConfirmCallback and no ShowClose it is false, so the player
    // has to use the button.
    ShowConfirmModal(*_root->GetBinding<NavigationManager>(),
                     {.Title = TextOr(info.TitleText, info.TitleLocalizationKey),
                      .Description = TextOr(info.MessageText, info.MessageLocalizationKey),
                      .ButtonText = LocalizationUtil::Localize(info.ButtonLocalizationKey),
                      .ConfirmCallback = std::move(info.ConfirmCallback),
                      .BackOutCallback = std::move(info.DismissCallback),
                      .CanBackOut = canBackOut});
}

// Backing out counts as a no. CancelCallback is therefore copied into both fields; moving it into
// the first could leave the second empty.
void SocialNavigation::ShowYesNoPopup(YesNoPopupInfo info) {
    ShowTwoChoicesModal(*_root->GetBinding<NavigationManager>(),
                        {.Title = TextOr(info.TitleText, info.TitleLocalizationKey),
                         .Description = TextOr(info.MessageText, info.MessageLocalizationKey),
                         .PrimaryButtonText = LocalizationUtil::Localize(info.ConfirmButtonLocalizationKey),
                         .SecondaryButtonText = LocalizationUtil::Localize(info.CancelButtonLocalizationKey),
                         .PrimaryCallback = std::move(info.ConfirmCallback),
                         .SecondaryCallback = info.CancelCallback,
                         .BackoutCallback = info.CancelCallback});
}

void SocialNavigation::ShowFloatingNotification(std::string_view key) {
    _root->GetBinding<FloatingNotificationController>()->OnAddNotification({LocalizationUtil::Localize(key)});
}

}  // namespace Havrel
