#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Brannoc {

class IPopupHandler;
class NavigationPromise;
class NavigationView;
class PopupViewBase;

/// What views and the handlers of popups may ask of the navigation.
class INavigationManager {
public:
    virtual ~INavigationManager() = default;

    /// Null, and nothing happens, unless the popup is on the stack.
    virtual std::shared_ptr<NavigationPromise> ClosePopup(PopupViewBase& toClose) = 0;
    virtual void CancelPopupJob(const IPopupHandler& handler) = 0;
    virtual std::shared_ptr<NavigationPromise> RemoveTopView() = 0;
    virtual void ViewGotFocus(NavigationView& view) = 0;
};

}  // namespace Brannoc
