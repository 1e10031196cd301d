#pragma once

#include <list>

#include "backend/http/connections/HttpConnectionDecorator.h"
#include "core/life/Ref.h"

namespace OvrinNet {
class BackendClock;
class NetworkBehaviorInformation;
class TirroTime;
}  // namespace OvrinNet

namespace OvrinNet::WebServices {

/// Sends the requests of each command one at a time, in their order, and no sooner than the server allows.
/// After a refusal, or three failures in a row, the command rests for a minute.
class SendingQueue final : public HttpConnectionDecorator {
public:
    static constexpr int MaxAttempts = 3;

    SendingQueue(const Route& route, Ref<TirroTime> time, Ref<BackendClock> clock,
                 Ref<NetworkBehaviorInformation> behavior);

    /// Asks the server which of the account's commands are held back.
    Task<> InitializeAsync() override;
    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) override;

    /// Added to each wait, as the two clocks never quite agree.
    TimeSpan DelayOffset = std::chrono::seconds(1);

private:
    struct Line {
        /// Each is ended when its turn comes. The first is the one that is served.
        std::list<TaskCompletionSource<>> Turns;
        int FailedAttempts = 0;
    };
    class Place;

    Limit GetLimit(const LimiterKey& key) const;
    std::optional<DateTime> DetermineNextCallTime(const ResponseInstruction& answer, Line& line) const;

    const Route& _route;
    const Ref<TirroTime> _time;
    const Ref<BackendClock> _clock;
    const Ref<NetworkBehaviorInformation> _behavior;
    Limiter _limiter;
    std::unordered_map<LimiterKey, Line, LimiterKey::Hash> _lines;
};

}  // namespace OvrinNet::WebServices
