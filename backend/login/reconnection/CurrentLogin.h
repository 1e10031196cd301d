#pragma once

#include "backend/sfc/messages/SfcRequest.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

class LoginRequestHelper;
class LoginServiceApple;
class LoginServiceFacebook;
class LoginServiceGameCenter;
class LoginServiceGoogle;
class LoginServiceVisitor;
class ProofSource;

/// A way back into the account that is logged in, for which the player needn't be asked anything.
class CurrentLogin final : public Trackable {
public:
    CurrentLogin(Ref<LoginServiceApple> apple, Ref<LoginServiceFacebook> facebook,
                 Ref<LoginServiceGameCenter> gameCenter, Ref<LoginServiceGoogle> google,
                 Ref<LoginServiceVisitor> visitor, Ref<LoginRequestHelper> requestHelper);

    bool IsAvailable() const { return Choose() != nullptr; }
    /// An `InvalidOperationException` when there is none.
    Task<SfcRequestPtr> GetRequestAsync();

private:
    Ref<ProofSource> Choose() const;

    /// The preferred one first.
    const std::array<Ref<ProofSource>, 5> _sources;
    const Ref<LoginServiceVisitor> _visitor;
    const Ref<LoginRequestHelper> _requestHelper;
};

}  // namespace OvrinNet
