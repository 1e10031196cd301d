/*
 * Ties a pooled popup to its handler: `Setup` binds them, entering and leaving tell the handler,
 * and the end of the leave frees the popup for another.
 */
#include "client-kit/navigation/PopupViewBase.h"

#include "client-kit/navigation/RunLeaveHook.h"
#include "engine/loop/Guarded.h"

namespace Brannoc {

void PopupViewBase::Setup(std::shared_ptr<IPopupHandler> handler) {
    ThrowIfNull(handler, "handler");
    _currentHandler = handler;
    DoSetup(*handler);
}

Routine PopupViewBase::OnEnterView() {
    if (const auto handler = CurrentHandler()) handler->OnShow();
    co_yield DoEnterView();
}

// Unlike the base, doesn't report the focus to the manager.
Routine PopupViewBase::OnGainFocus() { co_return; }

Routine PopupViewBase::OnLeaveView() {
    co_yield RunLeaveHook([this] { return DoLeaveView(); });
    // Guarded so that a failing `OnClose` can't keep the handler from being released.
    if (const auto handler = CurrentHandler()) Guarded([&] { handler->OnClose(); });
    _currentHandler.reset();
}

void PopupViewBase::OnBackOut() {
    if (const auto handler = CurrentHandler(); handler && handler->CanBackOut()) handler->Close();
}

Routine PopupViewBase::DoEnterView() { co_return; }

Routine PopupViewBase::DoLeaveView() { co_return; }

}  // namespace Brannoc
