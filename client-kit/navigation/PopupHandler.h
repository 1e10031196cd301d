/*
 * Holds the links from a handler to its manager and popup, with defaults that subclasses may
 * override. The manager is set when the show is requested, the popup only when one has been taken
 * from the pool.
 */
#pragma once

#include <memory>

#include "client-kit/navigation/PopupViewBase.h"

namespace Brannoc {

/// What the handlers of all classes of popup do alike. They derive from `PopupHandlerBase`.
class PopupHandler : public IPopupHandler, public Trackable {
public:
    bool HideInStack() const override { return true; }
    bool BypassNavigationQueue() const override { return false; }
    bool CanDisplayBlur() const override { return true; }
    void OnShow() override;
    void OnClose() override {}

    void SetManager(Ref<INavigationManager> manager) final { _manager = std::move(manager); }
    std::shared_ptr<NavigationPromise> Close() final;

    void RebuildLayout() const;

    // Read in `OnShow`, so it has to be set before the popup enters.
    bool RebuildLayoutOnShow = false;

protected:
    const Ref<PopupViewBase>& Popup() const noexcept { return _popup; }
    void SetPopup(PopupViewBase& popup) { _popup = &popup; }

private:
    Ref<PopupViewBase> _popup;
    Ref<INavigationManager> _manager;
};

}  // namespace Brannoc
