/*
 * Sends the tutorial's three kinds of request, with one slot for each kind. Send fills the slot,
 * empties it on an answer, and on a failure marks it as not under way. A new connection then makes
 * SendAgain go through the slots and repeat what is marked so.
 */
#include "game/shell/tutorial/TutorialRequests.h"

#include "data/TutorialActivateResponse.h"
#include "data/TutorialGetResponse.h"
#include "data/TutorialNextResponse.h"
#include "game/services/app-core/login/LoginService.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

TutorialRequests::TutorialRequests(Ref<ServerDispatcher> dispatcher, LoginService& login)
    : _dispatcher(std::move(dispatcher)) {
    login.Connected += Bind<&TutorialRequests::OnConnection>(this);
}

template <class Request>
Task<std::shared_ptr<const ResponseTo<Request>>> TutorialRequests::Send(
    Saved<Request>* saved, std::shared_ptr<const Request> request) {
    *saved = {request, true};
    // A newer request of the same kind may have taken the slot during the wait. Hence the
    // comparison in both outcomes: a late answer or failure of the older one must leave the newer
    // one's state alone.
    try {
        const auto answer = co_await _dispatcher->Send(*request);
        if (saved->Unanswered == request) *saved = {};
        co_return answer.Data;
    } catch (const Exception&) {
        // The dispatcher has reported it.
        if (saved->Unanswered == request) saved->IsSent = false;
        co_return nullptr;
    }
}

Task<> TutorialRequests::ActivateTutorialStep(std::string tutorialUid) {
    const auto request = std::make_shared<TutorialActivateRequest>();
    request->TutorialId = std::move(tutorialUid);
    co_await Send<TutorialActivateRequest>(&_activate, request);
}

Task<> TutorialRequests::GoToNextTutorialStep(std::string tutorialUid, std::string endedStepUid) {
    const auto request = std::make_shared<TutorialNextRequest>();
    request->TutorialId = std::move(tutorialUid);
    request->CurrentStepId = std::move(endedStepUid);
    co_await Send<TutorialNextRequest>(&_next, request);
}

Task<std::shared_ptr<const TutorialGetResponse>> TutorialRequests::GetTutorialState() {
    return Send(&_get, std::make_shared<const TutorialGetRequest>());
}

void TutorialRequests::OnConnection() { Forget(SendAgain()); }

// One after another, so that an activation is answered or has failed before the step's end is
// sent, and the state is asked for last. Send takes the request by value, because it writes over
// the slot that it came from.
Task<> TutorialRequests::SendAgain() {
    if (_activate.Unanswered && !_activate.IsSent) co_await Send(&_activate, _activate.Unanswered);
    if (_next.Unanswered && !_next.IsSent) co_await Send(&_next, _next.Unanswered);
    if (_get.Unanswered && !_get.IsSent) co_await Send(&_get, _get.Unanswered);
}

}  // namespace Havrel
