#include "backend/services/chain/SendingQueue.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/time/TirroTime.h"
#include "backend/services/account/RateLimiterStateEntries.h"
#include "runtime-kit/tasks/WaitTaskOrCancel.h"

namespace OvrinNet::WebServices {

/// A request's place in its line. However the request ends, leaving lets the next one in.
class SendingQueue::Place {
public:
    Place(SendingQueue& queue, Line& line)
        : _queue(&queue), _line(line), _turn(line.Turns.emplace(line.Turns.end())) {}
    Place(const Place&) = delete;

    ~Place() {
        if (!_queue) return;
        const bool wasServed = Ahead() == 0;
        _line.Turns.erase(_turn);
        if (wasServed && !_line.Turns.empty()) TaskCompletionSource(_line.Turns.front()).TrySetResult();
    }

    int Ahead() const { return static_cast<int>(std::distance(_line.Turns.begin(), _turn)); }
    Task<> Turn(CancellationToken token) const {
        return WaitTaskOrCancel::WaitAsync(*_turn, std::move(token));
    }

private:
    const Ref<SendingQueue> _queue;
    Line& _line;
    const std::list<TaskCompletionSource<>>::iterator _turn;
};

SendingQueue::SendingQueue(const Route& route, Ref<TirroTime> time, Ref<BackendClock> clock,
                           Ref<NetworkBehaviorInformation> behavior)
    : _route(route), _time(std::move(time)), _clock(std::move(clock)), _behavior(std::move(behavior)) {
    _limiter.Enabled = true;
}

Task<> SendingQueue::InitializeAsync() {
    co_await HttpConnectionDecorator::InitializeAsync();
    _limiter.Reset();
    _limiter.Enabled = true;
    for (auto& [key, line] : _lines)
        line.FailedAttempts = 0;

    using Limits = RateLimiterStateEntriesResponseList;
    const ResponseInstruction answer = co_await SendOn(
        {.Request = HttpRequest::Make<Limits>(_route, HttpMethod::Get, RateLimiterStateEntries::Name,
                                              RateLimiterStateEntriesBody()),
         .Timeout = _behavior->HttpTimeout()},
        {});
    const auto& payload = answer.Response.Body;
    if (!answer.IsSuccess() || !payload || !payload->data) co_return;
    for (const auto& entry : FromJsonValue<Limits>(*payload->data).collectionData) {
        if (!entry.uri.empty())
            _limiter.UpdateRequestLimit(entry.Key(), FromUnixTimestamp(entry.nextCallTimeMillis),
                                        _time->GetCurrentOrDefault());
    }
}

Task<ResponseInstruction> SendingQueue::SendAsync(RequestInstruction instruction, CancellationToken token) {
    const LimiterKey key = instruction.Key();
    Line& line = _lines[key];
    const bool hasToWait = !line.Turns.empty() || GetLimit(key).State != LimitState::None;
    if (hasToWait && HasFlag(instruction.Request.Flags, RequestFlags::CancelInsteadOfQueue))
        throw TaskCanceledException();

    const Place place(*this, line);
    const auto report = [&](LimitState state) {
        if (instruction.RateLimitCallback)
            instruction.RateLimitCallback({state, GetLimit(key).Remaining, place.Ahead()});
    };
    if (place.Ahead() > 0) {
        report(LimitState::Queued);
        co_await place.Turn(token);
    }
    token.ThrowIfCancellationRequested();

    if (const Limit limit = GetLimit(key); limit.State == LimitState::RateLimited) {
        report(LimitState::RateLimited);
        if (auto cached = instruction.WhenThrottled ? instruction.WhenThrottled() : std::nullopt)
            co_return ResponseInstruction::Cached(std::move(*cached));
        co_await _clock->Delay(limit.Remaining + DelayOffset, token);
    }

    ResponseInstruction answer = co_await SendOn(std::move(instruction), std::move(token));
    _limiter.UpdateRequestLimit(key, DetermineNextCallTime(answer, line), _time->GetCurrentOrDefault());
    co_return answer;
}

Limit SendingQueue::GetLimit(const LimiterKey& key) const {
    return _limiter.GetLimit(key, _time->GetCurrentOrDefault());
}

std::optional<DateTime> SendingQueue::DetermineNextCallTime(const ResponseInstruction& answer,
                                                            Line& line) const {
    const std::int64_t code = answer.ResponseCode;
    const bool isRefusal = (code >= 400 && code <= 499) || code == 503 || code == 504;
    if (answer.IsSuccess() || code == 408) {
        line.FailedAttempts = 0;
    } else if (isRefusal || ++line.FailedAttempts >= MaxAttempts) {
        line.FailedAttempts = 0;
        return _time->GetCurrentOrDefault() + std::chrono::minutes(1);
    }
    const auto& payload = answer.Response.Body;
    return payload ? std::optional(FromUnixTimestamp(payload->nextCallTimeMillis)) : std::nullopt;
}

}  // namespace OvrinNet::WebServices
