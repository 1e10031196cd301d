#pragma once

#include <memory>

#include "client-kit/navigation/INavigationManager.h"
#include "client-kit/navigation/ViewType.h"

namespace Brannoc {

/// The data and logic of one showing of a popup, which holds it until `OnClose` has run.
class IPopupHandler {
public:
    virtual ~IPopupHandler() = default;

    /// Whether the back key may close the popup.
    virtual bool CanBackOut() const = 0;
    /// Whether the popup is hidden while a newer one lies over it.
    virtual bool HideInStack() const = 0;
    virtual ViewType PopupViewType() const = 0;
    virtual void SetView(PopupViewBase& popupView) = 0;
    virtual void SetManager(Ref<INavigationManager> manager) = 0;
    /// The first call that may read what the caller has filled in after `ShowPopup`.
    virtual void OnShow() = 0;
    virtual void OnClose() = 0;
    /// Whether showing and closing go to the front of the queue.
    virtual bool BypassNavigationQueue() const = 0;
    virtual bool CanDisplayBlur() const = 0;
    /// Before the popup is there, it won't come. Null then, and when it has been closed already.
    virtual std::shared_ptr<NavigationPromise> Close() = 0;
};

}  // namespace Brannoc
