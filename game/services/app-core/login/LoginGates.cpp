/*
 * Turns the login flow's callbacks into coroutines that show popups and hand the player's answer
 * back to the backend: a login service through the setter, a state through `SetState`, consent
 * through `Agree`. The handlers return at once, and the wrapped coroutine runs on by itself. The
 * state from the latest age gate stays in a member, because the legal popup is opened with it,
 * also by a later terms gate.
 */
#include "game/services/app-core/login/LoginGates.h"

#include "backend/login/flow/Bootstrap.h"
#include "backend/login/gates/Legislation.h"
#include "backend/login/proofs/LoginServiceVisitor.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/login/LastLoginInfo.h"
#include "game/services/app-core/login/LoginStepTimer.h"
#include "game/services/app-core/popups/NetworkPopupController.h"
#include "game/services/app-core/start-up/ICoreAnalytics.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

using OvrinNet::LegislationState;

// Without an analytics service the event is dropped. The value carries the age entered on
// confirming the age gate, and is 0 elsewhere.
void ReportGate(std::string_view featureId, std::string_view action, int value = 0) {
    if (const auto analytics = RootServices::TryGet<ICoreAnalytics>())
        analytics->SendOrQueuePopupGateEvent(featureId, action, value);
}

}  // namespace

LoginGates::LoginGates(Ref<Context> root, Ref<NetworkPopupController> popups, Ref<LastLoginInfo> lastLogins)
    : _root(std::move(root)), _popups(std::move(popups)), _lastLogins(std::move(lastLogins)) {}

void LoginGates::OnLoginMethodRequired(const OvrinNet::LoginMethodRequiredArgs& args) {
    Forget(CancelLoginUnlessDone(ExecuteLoginSelectionPopup(args.SetLoginService)));
}

void LoginGates::OnCoppaGate(int ageLimit) {
    Forget(CancelLoginUnlessDone(PassAgeGate(_root->GetBinding<OvrinNet::Coppa>(), ageLimit)));
}

void LoginGates::OnGdprGate(int ageLimit) {
    Forget(CancelLoginUnlessDone(PassAgeGate(_root->GetBinding<OvrinNet::Gdpr>(), ageLimit)));
}

void LoginGates::OnTermsOfServiceGate(OvrinNet::TermsOfServiceResult) {
    Forget(CancelLoginUnlessDone(PassTermsGate()));
}

Task<> LoginGates::CancelLoginUnlessDone(Task<> question) {
    try {
        co_await question;
    } catch (const Exception&) {
        // The flow would otherwise go on waiting for an answer that can't come. Rethrowing leaves
        // the failure visible to `Forget`.
        _root->GetBinding<OvrinNet::Bootstrap>()->Cancel();
        throw;
    }
}

Task<> LoginGates::ExecuteLoginSelectionPopup(Handler<Ref<OvrinNet::LoginService>> setLoginService) {
    const LoginStepTimer timer("login selection");
    // Stays in force when there is nothing to choose from: no popup opens, and the player signs in
    // as a guest.
    LoginType type = LoginType::Visitor;
    if (HasChoiceOfMethods(*_root)) {
        co_await _popups->ReadyToDisplayPopup();
        type = co_await _popups->ExecuteMultiLoginPopup(
            [logins = _lastLogins](LoginType method) { return logins->Of(method); });
    }
    timer.SendBootstrapStepEvent();
    // The device may have held another account since he last played as one.
    if (type == LoginType::Visitor) _root->GetBinding<OvrinNet::LoginServiceVisitor>()->RestoreFirstGuest();
    // Comes last, as the flow goes on with this service: the guest has to be restored by then.
    setLoginService(SignInServiceOf(*_root, type));
}

Task<> LoginGates::PassAgeGate(Ref<OvrinNet::Legislation> law, int ageLimit) {
    co_await _popups->ReadyToDisplayPopup();
    co_await ExecuteAgeGatePopup(ageLimit);
    co_await ExecuteLegalPopup();
    // Set only after both popups, so that a failure in either leaves the law's state as it was.
    law->SetState(_legislationState);
}

Task<> LoginGates::PassTermsGate() {
    co_await _popups->ReadyToDisplayPopup();
    co_await ExecuteLegalPopup();
    _root->GetBinding<OvrinNet::TermsOfService>()->Agree();
}

Task<> LoginGates::ExecuteAgeGatePopup(int ageLimit) {
    const LoginStepTimer timer("age gate");
    ReportGate("age_gate", "view");
    const AgeGateAnswer answer = co_await _popups->ExecuteAgeGatePopup(ageLimit);
    ReportGate("age_gate", "confirm", answer.AgeInput);
    timer.SendBootstrapStepEvent();
    // Stored before the legal popup opens, which reads it.
    _legislationState = answer.State;
}

Task<> LoginGates::ExecuteLegalPopup() {
    const LoginStepTimer timer("legal gate");
    ReportGate("legal_gate", "view");
    co_await _popups->ExecuteLegalPopup(_legislationState);
    ReportGate("legal_gate", "confirm");
    timer.SendBootstrapStepEvent();
}

}  // namespace Havrel
