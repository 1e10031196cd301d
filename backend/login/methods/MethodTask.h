#pragma once

#include "backend/login/flow/GuardedTask.h"
#include "backend/login/messages/Proof.h"
#include "backend/sfc/messages/SfcRequest.h"
#include "core/tasks/CancellationToken.h"

namespace OvrinNet {

struct LoginContext;
class LoginService;

/// What logging in and adding a credential have in common: a method, whose proof goes out in one request.
class MethodTask : public GuardedTask {
public:
    MethodTask(const LoginContext& context, LoginService& method) : _context(context), _method(method) {}

    void Cancel() override;

    /// Of the latest run; null when it didn't get that far.
    const SfcRequestPtr& Request() const noexcept { return _request; }

protected:
    void Initialize() override;

    /// Signs in to the method's outside service, if it has one.
    Routine Authenticate();
    /// Sets `_request` unless the proof can't be had.
    Routine MakeRequest(std::function<Task<Proof>(CancellationToken)> getProof, SfcRequestPtr (*make)(Proof));

    const LoginContext& _context;
    LoginService& _method;
    SfcRequestPtr _request;

private:
    CancellationTokenSource _proving;
};

}  // namespace OvrinNet
