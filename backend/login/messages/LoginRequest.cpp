#include "backend/login/messages/LoginRequest.h"

#include "backend/core/errors/LoginException.h"

namespace OvrinNet {
namespace {

template <class TProof>
SfcRequestPtr RequestFor(TProof proof) {
    return std::make_shared<LoginRequest<TProof>>(std::move(proof));
}

SfcRequestPtr RequestFor(AppleProof proof) { return std::make_shared<LoginAppleRequest>(std::move(proof)); }

SfcRequestPtr RequestFor(GoogleProof proof) {
    const auto request = std::make_shared<LoginGoogleRequest>(std::move(proof));
    if (request->ProviderId.empty() || request->AccessToken.empty())
        request->Fail(std::make_exception_ptr(
            LoginInvalidException(request->ProviderId.empty() ? "No GooglePlay Id" : "No GooglePlay Token")));
    return request;
}

}  // namespace

SfcRequestPtr MakeLoginRequest(Proof proof) {
    return std::visit([](auto& one) { return RequestFor(std::move(one)); }, proof);
}

}  // namespace OvrinNet
