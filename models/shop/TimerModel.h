#pragma once

#include <cstdint>

#include "data/time/TimerData.h"
#include "support/text/Numbers.h"

namespace Havrel {

/// A timer that starts anew now and then.
class TimerModel {
public:
    explicit TimerModel(const TimerData& data)
        : _data(data), _start(SaturatingCast<std::int64_t>(data.OriginalStartTimestamp)) {}

    /// In minutes.
    int Duration() const noexcept { return _data.Duration; }
    std::int64_t StartTimestamp() const noexcept { return _start; }
    std::int64_t EndTimestamp() const noexcept { return _data.GetEndTimestamp(_start); }
    /// Negative once it has run out.
    double GetMsRemaining(std::int64_t now) const noexcept {
        return static_cast<double>(EndTimestamp()) - static_cast<double>(now);
    }

    /// 0 is for never, and changes nothing.
    void RefreshTimestamps(std::int64_t start) noexcept {
        if (start > 0) _start = start;
    }

private:
    TimerData _data;
    std::int64_t _start;
};

}  // namespace Havrel
