#include "backend/matchmaking/MatchmakingConnection.h"

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/game-server/session/LoginWithToken.h"

namespace OvrinNet {

bool MatchmakingConnection::IsDisabled() const {
    return Context->Disabled->IsDisabled(_serviceName) || !_network->Matchmaking ||
           !_network->Matchmaking->IsValid();
}

Task<> MatchmakingConnection::Open() {
    try {
        co_await Endpoint.ConnectAsync(
            _network->Matchmaking.value_or(AddressInformation()),
            std::bind_front(LoginWithToken, Context->Account, Ref(&Endpoint), _token));
    } catch (...) {
        throw DisconnectionException("Couldn't connect client.", std::current_exception());
    }
}

}  // namespace OvrinNet
