/*
 * Declares the link of the connection chain that checks bodies against a `ValidatorLibrary` before
 * the rest of the chain runs.
 */
#pragma once

#include "backend/http/connections/HttpConnectionDecorator.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class ValidatorLibrary;

/// Stops a request whose body fails its validator.
class ValidationHandler final : public HttpConnectionDecorator {
public:
    explicit ValidationHandler(Ref<ValidatorLibrary> validators) : _validators(std::move(validators)) {}

    // A request without a body type fails as well, before any validator is looked up.
    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) override;

private:
    const Ref<ValidatorLibrary> _validators;
};

}  // namespace OvrinNet
