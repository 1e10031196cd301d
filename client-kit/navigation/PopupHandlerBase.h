#pragma once

#include "client-kit/navigation/NavigationPromise.h"
#include "client-kit/navigation/PopupHandler.h"

namespace Brannoc {

/// Base of the handlers of one class of popup.
template <class TPopupView>
class PopupHandlerBase : public PopupHandler {
public:
    ViewType PopupViewType() const final { return ViewType::Of<TPopupView>(); }

    void SetView(PopupViewBase& popupView) final {
        if (!dynamic_cast<TPopupView*>(&popupView))
            throw InvalidCastException("The popup is of another class.");
        SetPopup(popupView);
    }

protected:
    /// Empty until the popup has been taken from its pool. It stays after the close.
    Ref<TPopupView> PopupView() const { return Popup().template As<TPopupView>(); }
};

}  // namespace Brannoc
