/*
 * Runs a request as a routine, or cancels it, through the IGameServer that Provider resolves.
 */
#include "backend/game-server/RequestExtensions.h"

#include "runtime-kit/tasks/TaskEnumerator.h"

namespace OvrinNet::RequestExtensions {

namespace {

// The destructor also runs when the routine is destroyed while it waits, so Fail is reached on
// that path too.
struct StopAtEnd {
    ~StopAtEnd() { Request.Fail(nullptr); }
    SfcRequest<>& Request;
};

}  // namespace

void Begin(SfcRequest<>& request) {
    if (request.IsRunning()) throw InvalidOperationException("Cannot launch a task already running");
    request.Initialize();
}

Routine Send(SfcRequestPtr request) {
    Begin(*request);
    // Made after Begin, so that a request refused as already running isn't failed by this call.
    const StopAtEnd stop{*request};
    const auto sending = Provider::Resolve<IGameServer>()->SendAsync(request);
    co_yield Enumerator(sending);
    if (request->Continue()) request->Fail(sending.Failure());
}

void Cancel(const SfcRequestPtr& request) { Provider::Resolve<IGameServer>()->Abort(request); }

}  // namespace OvrinNet::RequestExtensions
