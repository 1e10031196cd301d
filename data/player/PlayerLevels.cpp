/*
 * Turns experience into levels, and levels into what they cost and grant, by the curves of the
 * design data. Except for finding the level itself, the functions make an index from a level and
 * read it through one clamped access.
 */
#include "data/player/PlayerLevels.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/IntCurve.h"
#include "data/PlayerLevelConfig.h"

namespace Havrel {
namespace {

/// Levels beyond the design data count as its last one.
int EntryAt(const IntCurve& curve, int index) {
    // Checked before the conversion to an unsigned type, which would turn -1, from level 0, into a
    // huge index and so into the last entry.
    if (curve.Curve.empty() || index < 0) throw IndexOutOfRangeException();
    return curve.Curve[std::min<std::size_t>(index, curve.Curve.size() - 1)];
}

}  // namespace

int GetPlayerLevel(const PlayerLevelConfig& config, int xp) {
    const auto& starts = config.CumulativeXpPerLevel->Curve;
    // Needs starts in ascending order. With 0, 100, 250 and 120 experience, the first greater
    // start is at index 2, so the level is 2. Exactly 100 also gives 2.
    return static_cast<int>(std::ranges::find_if(starts, [&](int start) { return start > xp; }) -
                            starts.begin());
}

int GetCumulativeXpForLevel(const PlayerLevelConfig& config, int level) {
    return EntryAt(*config.CumulativeXpPerLevel, level - 1);
}

int GetRequiredXpForLevel(const PlayerLevelConfig& config, int level) {
    const auto& curve = *config.RequiredXpPerLevel;  // its first entry leads to level 1
    const bool isLast = level >= std::ssize(config.CumulativeXpPerLevel->Curve);
    return EntryAt(curve, isLast ? static_cast<int>(curve.Curve.size()) : level);
}

int GetMaxCampaignEnergyForLevel(const PlayerLevelConfig& config, int level) {
    return EntryAt(*config.MaxCampaignEnergyPerLevel, level - 1);
}

}  // namespace Havrel
