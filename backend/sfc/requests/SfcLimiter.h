#pragma once

#include <span>

#include "backend/core/requests/Limit.h"
#include "backend/sfc/SfcContext.h"
#include "backend/sfc/messages/FrameworkMessages.h"
#include "backend/sfc/messages/RequestList.h"

namespace OvrinNet {

struct SfcLimit {
    LimitState State = LimitState::None;
    TimeSpan Remaining = TimeSpan::min();
    int NbOfQueuedRequests = 0;
};

/// Holds requests back until the server allows their command again, and while another of the same command
/// waits for its answer. Before it has the server's limits it holds nothing.
class SfcLimiter {
public:
    static constexpr std::string_view ServiceName = "OVRINNETRATELIMITHANDLING";
    /// A longer wait for one command holds back all of them.
    static constexpr std::chrono::seconds LockdownThreshold{100};

    explicit SfcLimiter(const SfcContext& context) : _context(context) {}

    RequestList Held;

    bool IsDisabled() const;
    bool IsInitialized() const noexcept { return _limits.has_value(); }
    void Initialize(std::span<const CommandInfo> limits);

    /// For a new request, which has to wait behind those that are held.
    SfcLimit GetLimit(std::string_view command) const;
    /// Takes out the first that may go now.
    PendingRequestPtr TakeReleased();

    /// Its command waits for the answer to it.
    void SetExpectation(const SfcRequest<>& request);
    /// It no longer does, if it did.
    void Cancel(const SfcRequest<>& request);
    void SetNextCallTime(const SfcRequest<>& request, std::int64_t unixTimestamp);

    /// Cancels all that are held. The times stay.
    void ClearQueue();

private:
    struct SfcLimitInfo {
        std::optional<std::int64_t> AwaitedSequenceId;
        MonotonicTime NextCallTime;
    };

    SfcLimit LimitOf(std::string_view command) const;
    TimeSpan SetDeadline(std::string_view command, std::int64_t unixTimestamp);

    const SfcContext& _context;
    std::optional<OrderedDictionary<std::string, SfcLimitInfo>> _limits;
    MonotonicTime _lockdown;
};

}  // namespace OvrinNet
