#pragma once

#include "models/battle/characters/Countdown.h"

namespace Havrel {

/// A column of a raid boss part. Enough hits of tiles on it stun the boss, if they come in time.
class RaidBossWeakSpot {
public:
    RaidBossWeakSpot(int nbOfHitsToStun, int durationInTurns, int columnOffset) noexcept
        : _nbOfHitsToStun(nbOfHitsToStun), _expiryCountdown(durationInTurns), _columnOffset(columnOffset) {}

    /// From the leftmost column of the part.
    int ColumnOffset() const noexcept { return _columnOffset; }
    int HitsLeftToStun() const noexcept { return _nbOfHitsToStun - _nbOfTimesHit; }
    bool IsCompleted() const noexcept { return HitsLeftToStun() <= 0; }
    bool HasExpired() const noexcept { return _expiryCountdown.Elapsed(); }

    /// Counts a hit on its column, unless it has enough.
    bool CheckHit(int columnOffset) noexcept;
    bool CheckHitVisualOnly(int columnOffset) const noexcept { return columnOffset == _columnOffset; }
    void OnTurnCompleted() noexcept { _expiryCountdown.Tick(); }

private:
    int _nbOfHitsToStun;
    int _nbOfTimesHit = 0;
    Countdown _expiryCountdown;
    int _columnOffset;
};

}  // namespace Havrel
