/*
 * Counts turns down from a maximum, one per tick, and has elapsed once the count is below 1.
 */
#pragma once

#include "models/battle/characters/ICountdown.h"

namespace Havrel {

class Countdown final : public ICountdown {
public:
    explicit Countdown(int maxTurnCountdown) noexcept : _max(maxTurnCountdown), _count(maxTurnCountdown) {}

    int MaxTurnCountdown() const noexcept override { return _max; }
    int Count() const noexcept override { return _count; }
    bool Elapsed() const noexcept override { return _count < 1; }
    /// The turn in which it elapses counts, too.
    std::string DisplayText() const override { return std::to_string(_count + 1); }

    void Reset() noexcept override { _count = _max; }
    void Set(int count) noexcept override { _count = count; }
    // From 3, the third tick elapses it, while the text goes from 4 to 1. Further ticks go below
    // 0, and it stays elapsed.
    void Tick() noexcept override { --_count; }

private:
    int _max;
    int _count;
};

}  // namespace Havrel
