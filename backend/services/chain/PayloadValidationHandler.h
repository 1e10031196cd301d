#pragma once

#include "backend/http/connections/HttpConnectionDecorator.h"
#include "backend/http/validation/ValidatorLibrary.h"
#include "core/life/Ref.h"

namespace OvrinNet::WebServices {

/// Turns a successful status into a failure where the envelope or the response in it says otherwise. It lies
/// below the cache, which so never sees a refusal.
class PayloadValidationHandler final : public HttpConnectionDecorator {
public:
    explicit PayloadValidationHandler(Ref<ValidatorLibrary> validators)
        : _validators(std::move(validators)) {}

    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) override;

private:
    void Check(const HttpResponse& response, const MessageType& type) const;

    const Ref<ValidatorLibrary> _validators;
};

}  // namespace OvrinNet::WebServices
