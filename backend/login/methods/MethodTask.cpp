#include "backend/login/methods/MethodTask.h"

#include "backend/game-server/IGameServer.h"
#include "backend/login/methods/LoginContext.h"
#include "backend/login/methods/LoginService.h"

namespace OvrinNet {

void MethodTask::Cancel() {
    const bool wasRunning = IsRunning();
    GuardedTask::Cancel();
    _proving.Cancel();
    if (!wasRunning) return;
    if (AuthenticationTask* authentication = _method.AuthenticationTask()) authentication->Cancel();
    if (_request && _request->IsRunning()) _context.GameServer->Abort(_request);
}

void MethodTask::Initialize() {
    _request = nullptr;
    GuardedTask::Initialize();
}

Routine MethodTask::Authenticate() {
    if (AuthenticationTask* authentication = _method.AuthenticationTask()) co_yield RunPart(authentication);
}

Routine MethodTask::MakeRequest(std::function<Task<Proof>(CancellationToken)> getProof,
                                SfcRequestPtr (*make)(Proof)) {
    _proving = {};
    const Task<Proof> proof = getProof(_proving.Token());
    co_yield Await(proof);
    if (!Continue()) co_return;
    _request = make(proof.Result());
    if (TimeOut) _request->TimeOut = TimeOut;
}

}  // namespace OvrinNet
