#pragma once

#include <optional>
#include <unordered_map>

#include "backend/core/requests/Limit.h"
#include "backend/http/limits/LimiterKey.h"
#include "support/time/DateTime.h"

namespace OvrinNet {

/// Knows when each command may next be sent. A long wait for one holds all of them.
class Limiter {
public:
    static constexpr std::chrono::seconds LongestOwnWait{100};

    Limit GetLimit(const LimiterKey& key, DateTime now) const;
    void SetWaitForResponse(const LimiterKey& key);
    /// The answer has come, perhaps with the time of the next call.
    void UpdateRequestLimit(const LimiterKey& key, std::optional<DateTime> nextCallTime, DateTime now);
    bool IsWaitingForResponse(const LimiterKey& key) const;
    /// Forgets everything and turns the limiter off.
    void Reset() { *this = {}; }

    /// While it is off, everything is free and nothing is recorded.
    bool Enabled = false;

private:
    struct LimitInfo {
        DateTime NextCallTime{};
        bool WaitForResponse = false;
    };

    std::unordered_map<LimiterKey, LimitInfo, LimiterKey::Hash> _callLimits;
    DateTime _globalLockdown{};
};

}  // namespace OvrinNet
