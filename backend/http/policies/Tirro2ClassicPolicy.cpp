/*
 * Sends a request again, after a growing wait, while the answer is 403 and the connection isn't
 * known to be disconnected. The constructor puts this policy on the whole `Tirro2` route, so a
 * command there with a policy of its own doesn't get it.
 */
#include "backend/http/policies/Tirro2ClassicPolicy.h"

#include "backend/core/connectivity/Connectivity.h"
#include "backend/core/time/BackendClock.h"
#include "backend/http/policies/PolicyRegistry.h"

namespace OvrinNet {

Tirro2ClassicPolicy::Tirro2ClassicPolicy(Ref<PolicyRegistry> registry, Ref<Connectivity> connectivity,
                                         Ref<BackendClock> clock)
    : _connectivity(std::move(connectivity)), _clock(std::move(clock)) {
    registry->SetPolicy(FrameworkRoutes::Tirro2, {},
                        std::bind_front(&Tirro2ClassicPolicy::Execute, Ref(this)));
}

Task<ResponseInstruction> Tirro2ClassicPolicy::Execute(RequestInstruction instruction,
                                                       CancellationToken token, PolicyContinuation send) {
    for (int retry = 1;; ++retry) {
        // Passes a copy, as the next round needs the instruction again.
        ResponseInstruction response = co_await send(instruction, token);
        const bool isHandled = response.ResponseCode == 403 &&
                               _connectivity->GetState(Backend::Tirro2) != ConnectivityState::Disconnected;
        // At the fourth answer `retry` is 4, above the limit of 3, and the answer is returned even
        // if it is another 403.
        if (!isHandled || retry > DefaultRetry) co_return response;
        co_await _clock->Delay(std::chrono::seconds(1 << retry), token);
    }
}

}  // namespace OvrinNet
