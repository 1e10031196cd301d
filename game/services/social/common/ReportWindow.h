#pragma once

#include <chrono>
#include <cstdint>

#include "support/time/DateTime.h"

namespace Havrel {

enum class ReportOutcome {
    Accepted,
    Refused,
    /// Not sent: there have been too many of late.
    Dropped,
    /// No answer has come, so the player must not be told that it was sent.
    Unreachable
};

/// Lets through three reports in the minute that begins with the first.
class ReportWindow {
public:
    static constexpr int ReportingLimit = 3;
    static constexpr std::chrono::seconds ReportingRateInSeconds{60};

    /// Counts a report, and tells whether it may be sent.
    bool Admit(DateTime now) {
        if (_count++ == 0) _end = now + ReportingRateInSeconds;
        if (_count <= ReportingLimit) return true;
        if (now < _end) return false;
        _count = 0;
        return true;
    }

private:
    std::int64_t _count = 0;
    DateTime _end;
};

}  // namespace Havrel
