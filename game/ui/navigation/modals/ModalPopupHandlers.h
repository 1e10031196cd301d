#pragma once

#include "game/services/app-core/popups/ModalPopupInfo.h"
#include "game/ui/navigation/modals/ModalPopupViews.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class NavigationManager;

struct ModalTwoChoicesTwoTextsPopupInfo : ModalTwoChoicesPopupInfo {
    /// Below the description.
    std::string TextTwo;
};

// A modal's back-out callback runs whenever it has closed without one of its buttons.

void ShowConfirmModal(NavigationManager& navigation, ModalConfirmPopupInfo info,
                      Ref<IServiceProvider> injector = nullptr, bool isOverlayPopup = false,
                      Handler<> onPopUpLoaded = {});
/// Gives it to those who close it when the question no longer arises.
std::shared_ptr<IPopupHandler> ShowTwoChoicesModal(NavigationManager& navigation,
                                                   ModalTwoChoicesPopupInfo info,
                                                   Ref<IServiceProvider> injector = nullptr);
void ShowTwoChoicesTwoTextsModal(NavigationManager& navigation, ModalTwoChoicesTwoTextsPopupInfo info,
                                 Ref<IServiceProvider> injector = nullptr);
void ShowQuitGameModal(NavigationManager& navigation);

}  // namespace Havrel
