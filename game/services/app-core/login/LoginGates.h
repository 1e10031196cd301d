#pragma once

#include "backend/login/flow/IBootstrapListener.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "game/services/app-core/login/LoginType.h"

namespace OvrinNet {
class Legislation;
}

namespace Havrel {

class Context;
class LastLoginInfo;
class NetworkPopupController;

/// Puts the login flow's questions to the player. When one can't be put, the flow is cancelled, and runs
/// again.
class LoginGates final : public Trackable, public OvrinNet::IBootstrapListener {
public:
    LoginGates(Ref<Context> root, Ref<NetworkPopupController> popups, Ref<LastLoginInfo> lastLogins);

    void OnLoginMethodRequired(const OvrinNet::LoginMethodRequiredArgs& args) override;
    void OnCoppaGate(int ageLimit) override;
    void OnGdprGate(int ageLimit) override;
    void OnTermsOfServiceGate(OvrinNet::TermsOfServiceResult result) override;
    void OnCoppaServerReset(OvrinNet::LegislationState) override {}
    void OnGdprServerReset(OvrinNet::LegislationState) override {}

private:
    Task<> CancelLoginUnlessDone(Task<> question);
    Task<> ExecuteLoginSelectionPopup(Handler<Ref<OvrinNet::LoginService>> setLoginService);
    Task<> PassAgeGate(Ref<OvrinNet::Legislation> law, int ageLimit);
    Task<> PassTermsGate();
    Task<> ExecuteAgeGatePopup(int ageLimit);
    Task<> ExecuteLegalPopup();

    const Ref<Context> _root;
    const Ref<NetworkPopupController> _popups;
    const Ref<LastLoginInfo> _lastLogins;
    /// The answer to the latest age gate.
    OvrinNet::LegislationState _legislationState = OvrinNet::LegislationState::Unknown;
};

}  // namespace Havrel
