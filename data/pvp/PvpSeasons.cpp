/*
 * Both results count back from the season's end: the duration from the stored start, the time left
 * from the current UTC time, so only the latter shrinks between calls.
 */
#include "data/pvp/PvpSeasons.h"

#include "data/PvpSeasonData.h"
#include "data/time/TimeUtil.h"

namespace Havrel {

std::int64_t GetSeasonDuration(const PvpSeasonData& season) noexcept {
    return season.SeasonEnd - season.SeasonStart;
}
std::int64_t GetSeasonTimeLeft(const PvpSeasonData& season) {
    return season.SeasonEnd - TimeUtil::GetUtcUnixTimestampMs();
}

}  // namespace Havrel
