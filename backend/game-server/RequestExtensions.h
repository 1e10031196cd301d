#pragma once

#include "backend/core/services/Provider.h"
#include "backend/game-server/IGameServer.h"
#include "core/routines/Routine.h"

/// For code that has no `IGameServer` at hand. These use that of the running backend, and refuse a request
/// that is running already.
namespace OvrinNet::RequestExtensions {

/// Marks the request as running.
void Begin(SfcRequest<>& request);

/// Ends with the request, which then tells how.
Routine Send(SfcRequestPtr request);

/// Calls back with the response, or with none.
template <class Request>
void Send(std::shared_ptr<Request> request, Handler<ISfcSender::ResponseOf<Request>> callback) {
    const auto gameServer = Provider::Resolve<IGameServer>();
    Begin(*request);
    gameServer->Send(std::move(request), std::move(callback));
}

void Cancel(const SfcRequestPtr& request);

}  // namespace OvrinNet::RequestExtensions
