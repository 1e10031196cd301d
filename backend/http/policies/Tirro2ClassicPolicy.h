#pragma once

#include "backend/http/policies/Policy.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class BackendClock;
class Connectivity;
class PolicyRegistry;

/// Registers the gateway's policy: what it forbids while connected is tried again after 2, 4 and 8 seconds.
class Tirro2ClassicPolicy final : public Trackable {
public:
    static constexpr int DefaultRetry = 3;

    Tirro2ClassicPolicy(Ref<PolicyRegistry> registry, Ref<Connectivity> connectivity,
                        Ref<BackendClock> clock);

private:
    Task<ResponseInstruction> Execute(RequestInstruction instruction, CancellationToken token,
                                      PolicyContinuation send);

    const Ref<Connectivity> _connectivity;
    const Ref<BackendClock> _clock;
};

}  // namespace OvrinNet
