#pragma once

#include "backend/http/connections/HttpConnectionDecorator.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class PolicyRegistry;

/// Runs the rest of the chain under the request's policy.
class PolicyConnectionDecorator final : public HttpConnectionDecorator {
public:
    explicit PolicyConnectionDecorator(Ref<PolicyRegistry> registry) : _registry(std::move(registry)) {}

    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) override;

private:
    const Ref<PolicyRegistry> _registry;
};

}  // namespace OvrinNet
