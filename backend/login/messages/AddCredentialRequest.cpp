#include "backend/login/messages/AddCredentialRequest.h"

namespace OvrinNet {
namespace {

template <class TProof>
SfcRequestPtr Make(TProof proof) {
    return std::make_shared<AddCredentialRequest<TProof>>(std::move(proof));
}

SfcRequestPtr Make(AppleProof proof) { return std::make_shared<AddCredentialAppleRequest>(std::move(proof)); }

}  // namespace

SfcRequestPtr MakeAddCredentialRequest(Proof proof) {
    return std::visit([](auto& one) { return Make(std::move(one)); }, proof);
}

}  // namespace OvrinNet
