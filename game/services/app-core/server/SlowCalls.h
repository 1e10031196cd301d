#pragma once

#include <string>
#include <vector>

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "support/time/TimeSpan.h"

namespace Havrel {

/// Reports calls that take long, and tells the player when the server keeps them waiting: one popup for all
/// that he waits for, and one when it limits their rate.
class SlowCalls final : public Trackable {
public:
    static constexpr double LongRequestDelay = 2;

    explicit SlowCalls(Ref<Context> root);

    /// Until the call has ended.
    void Watch(Task<> call, std::string requestType, bool isAwaited);

    void OnRateLimited(std::string_view request, TimeSpan delay);
    bool IsRateLimited() const { return _rateLimitExceededPopup.IsOpen(); }

private:
    struct Call {
        Task<> Answer;
        std::string RequestType;
        bool IsAwaited = false;
        double LongFrom = 0;
        bool IsLong = false;
        bool IsShown = false;
    };

    void Update();
    void RegisterLongRequest(Call& call);
    void UnregisterEnded();

    const Ref<Context> _root;
    std::vector<Call> _calls;
    OpenPopup _longRequestPopup;
    OpenPopup _rateLimitExceededPopup;
};

}  // namespace Havrel
