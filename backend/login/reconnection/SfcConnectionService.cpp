#include "backend/login/reconnection/SfcConnectionService.h"

#include "backend/core/information/NetworkInformation.h"
#include "backend/game-server/session/SessionOpener.h"

namespace OvrinNet {

Task<> SfcConnectionService::ConnectAsync() {
    const SfcRequestPtr request = co_await _login->GetRequestAsync();
    if (request->IsError()) std::rethrow_exception(request->Error());
    const std::optional<AddressInformation> address = _network->GameServer();
    if (!address) throw InvalidOperationException("The address of the game server isn't known.");
    co_await _opener->ConnectAsync(request, *address);
}

}  // namespace OvrinNet
