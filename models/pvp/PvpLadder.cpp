/*
 * Orders the leagues by their lowest trophy requirement and flattens their tiers into one list,
 * from which trophies are turned into leagues and tiers and back. The constructor does all the
 * sorting, and the binary searches later depend on it. Past the last tier, the endless step takes
 * over from the list.
 */
#include "models/pvp/PvpLadder.h"

#include <algorithm>

#include "data/PvpConfig.h"
#include "data/PvpLeagueData.h"
#include "data/PvpTierLeagueData.h"
#include "data/database/IDatabaseService.h"
#include "data/pvp/PvpLeagues.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

int ThresholdOf(const PvpLadder::League& league) noexcept { return GetLeagueMinTrophyRequirement(*league); }

}  // namespace

PvpLadder::PvpLadder(const IDatabaseService& database)
    : PvpLadder(database.GetAll<PvpLeagueData>(),
                database.GetConfig<PvpConfig>()->CasualEndlessTrophyNumber) {}

PvpLadder::PvpLadder(std::vector<League> leagues, int endlessStep)
    : _leagues(std::move(leagues)), _endlessStep(endlessStep) {
    std::ranges::stable_sort(_leagues, {}, ThresholdOf);
    for (int number = 1; const League& league : _leagues) {
        for (const auto& tier : league->Tiers)
            _tiers.push_back({tier, number, &tier == &league->Tiers.front()});
        // A league without tiers still uses up its number.
        ++number;
    }
}

// Leagues with equal thresholds share the rank of the first: with 0, 100, 100 and 300, both in the
// middle are 2 and the last is 4.
int PvpLadder::GetPvpLeagueRank(const PvpLeagueData& league) const noexcept {
    const auto first =
        std::ranges::lower_bound(_leagues, GetLeagueMinTrophyRequirement(league), {}, ThresholdOf);
    return static_cast<int>(first - _leagues.begin()) + 1;
}

PvpLadder::League PvpLadder::LeagueOf(int trophies) const {
    if (_leagues.empty()) return nullptr;
    const auto above = std::ranges::upper_bound(_leagues, trophies, {}, ThresholdOf);
    // With thresholds 0, 100 and 300, exactly 100 trophies give the second league.
    return above == _leagues.begin() ? _leagues.front() : *std::prev(above);
}

int PvpLadder::TiersReached(int trophies) const noexcept {
    const auto next = std::ranges::find_if(
        _tiers, [&](const Tier& tier) { return tier.Data->NbMinTrophyRequirement > trophies; });
    const int reached = static_cast<int>(next - _tiers.begin());
    // With ten tiers, the last at 1000, and a step of 100, 1250 trophies reach 10 + 2 = 12.
    if (next != _tiers.end() || _tiers.empty() || _endlessStep <= 0) return reached;
    return reached + (trophies - _tiers.back().Data->NbMinTrophyRequirement) / _endlessStep;
}

int PvpLadder::GetPvpLeagueTierAbsolute(int trophies) const noexcept {
    return _tiers.size() < 2 ? 1 : std::max(TiersReached(trophies), 1);
}

int PvpLadder::TrophyRequirement(int tierIndex) const noexcept {
    if (_tiers.empty()) return 0;
    const int designed = std::clamp(tierIndex, 0, static_cast<int>(_tiers.size()) - 1);
    // For the same ladder, index 11 needs 1000 + 2 * 100 = 1200. The sum is made in double so that
    // a large index can't overflow int before the cast.
    return SaturatingCast<int>(_tiers[designed].Data->NbMinTrophyRequirement +
                               static_cast<double>(_endlessStep) * (tierIndex - designed));
}

}  // namespace Havrel
