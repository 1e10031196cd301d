#pragma once

#include <memory>

#include "client-kit/navigation/IPopupHandler.h"
#include "client-kit/navigation/NavigationView.h"
#include "engine/objects/NotCloned.h"

namespace Brannoc {

/// Base of every dialog. It comes from a pool, and serves one handler at a time.
class PopupViewBase : public NavigationView {
public:
    /// Null while it is pooled.
    const std::shared_ptr<IPopupHandler>& CurrentHandler() const noexcept { return _currentHandler; }
    void Setup(std::shared_ptr<IPopupHandler> handler);

    Routine OnEnterView() override;
    Routine OnGainFocus() override;
    void OnOcclusionStateChanged(bool) override {}
    Routine OnLeaveView() override;
    void OnBackOut() override;

protected:
    /// Comes before a new popup's `OnCreated`, and perhaps before the caller has filled the handler.
    virtual void DoSetup(IPopupHandler& /*handler*/) {}
    /// After the handler's `OnShow`, and before its `OnClose`.
    virtual Routine DoEnterView();
    virtual Routine DoLeaveView();

private:
    NotCloned<std::shared_ptr<IPopupHandler>> _currentHandler;
};

}  // namespace Brannoc
