/*
 * Checks the backend's status when the application regains focus, and repeats the check after each
 * error popup until it succeeds or the server connection is gone.
 */
#include "game/services/app-core/login/StatusCheck.h"

#include "backend/services/status/Status.h"
#include "game/services/app-core/popups/NetworkPopupController.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

StatusCheck::StatusCheck(Ref<Context> root) : _root(std::move(root)) {
    RuntimeHook::OnApplicationFocused += Bind<&StatusCheck::OnApplicationFocused>(this);
}

void StatusCheck::OnApplicationFocused(bool focused) {
    // `_check` starts out completed, so the first focus gets through. While a check or its popup
    // is still open, further focus events start no second one.
    if (focused && _check.IsCompleted()) Forget(_check = Check());
}

Task<> StatusCheck::Check() {
    const auto status = _root->GetBinding<OvrinNet::WebServices::Status>();
    while (_root->GetBinding<ServerDispatcher>()->IsConnected()) {
        // A check that is already running is not started again, only waited for.
        if (!status->IsRunning()) co_await RunRoutine(status->Check());
        while (status->IsRunning())
            co_await DelayOneFrame();
        if (!status->IsError()) break;
        co_await _root->GetBinding<NetworkPopupController>()->ExecuteErrorPopup(status->Error());
    }
}

}  // namespace Havrel
