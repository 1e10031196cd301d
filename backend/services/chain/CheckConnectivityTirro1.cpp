#include "backend/services/chain/CheckConnectivityTirro1.h"

#include "backend/core/errors/RequestErrorReason.h"
#include "backend/http/dispatch/LinkedCancellation.h"

namespace OvrinNet::WebServices {

CheckConnectivityTirro1::CheckConnectivityTirro1(Ref<Connectivity> connectivity, Ref<SfcToken> token)
    : _connectivity(std::move(connectivity)), _token(std::move(token)) {
    _connectivity->ConnectivityChanged += Bind<&CheckConnectivityTirro1::OnConnectivityChanged>(this);
}

Task<ResponseInstruction> CheckConnectivityTirro1::SendAsync(RequestInstruction instruction,
                                                             CancellationToken token) {
    if (_connectivity->GetState(Backend::Tirro1) != ConnectivityState::Connected)
        throw BadSendStateException(NotConnected);
    if (!_token->IsValid()) throw InvalidTokenException("The token is invalid.");
    const LinkedCancellation cancellation(token, _session.Token());
    co_return co_await SendOn(std::move(instruction), cancellation.Token());
}

void CheckConnectivityTirro1::OnConnectivityChanged(Backend backend, ConnectivityState state) {
    if (backend == Backend::Tirro1 && state == ConnectivityState::Disconnected)
        std::exchange(_session, {}).Cancel();
}

}  // namespace OvrinNet::WebServices
