#pragma once

#include <memory>
#include <string>

#include "data/TutorialActivateRequest.h"
#include "data/TutorialGetRequest.h"
#include "data/TutorialNextRequest.h"
#include "game/services/app-core/server/ServerDispatcher.h"

namespace Havrel {

class LoginService;
struct TutorialGetResponse;

/// Tells the server how the tutorial goes. The last request of each kind is kept until it is answered, and
/// sent again once for each new connection.
class TutorialRequests final : public Trackable {
public:
    TutorialRequests(Ref<ServerDispatcher> dispatcher, LoginService& login);

    Task<> ActivateTutorialStep(std::string tutorialUid);
    Task<> GoToNextTutorialStep(std::string tutorialUid, std::string endedStepUid);
    /// Null when it fails.
    Task<std::shared_ptr<const TutorialGetResponse>> GetTutorialState();

private:
    template <class Request>
    struct Saved {
        std::shared_ptr<const Request> Unanswered;
        /// While it is under way, or waits for a connection.
        bool IsSent = false;
    };

    template <class Request>
    Task<std::shared_ptr<const ResponseTo<Request>>> Send(Saved<Request>* saved,
                                                          std::shared_ptr<const Request> request);
    void OnConnection();
    Task<> SendAgain();

    const Ref<ServerDispatcher> _dispatcher;
    Saved<TutorialActivateRequest> _activate;
    Saved<TutorialNextRequest> _next;
    Saved<TutorialGetRequest> _get;
};

}  // namespace Havrel
