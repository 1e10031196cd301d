/*
 * Builds the phases of a guild raid battle once, in the constructor, and answers everything else
 * from them or from the tier that the guild has reached. Normal tiers come first, then extended
 * ones that reuse the last normal tier with stats of their own, and finally the list is cut before
 * the first incomplete boss. Each step works on the phases that the one before it left, so their
 * order matters.
 */
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"

#include <algorithm>

#include "data/AllPlayerCharactersDefeatedDefeatCondition.h"
#include "data/GuildRaidBossProgressionTierData.h"
#include "data/PhaseData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "models/characters/RaidBossDataWrapper.h"
#include "serialization/records/RecordType.h"

namespace Havrel {

namespace {

std::shared_ptr<PhaseData> MakePhase(const GuildRaidBossProgressionTierData& tier) {
    auto phase = std::make_shared<PhaseData>();
    phase->PhaseType = tier.PhaseType;
    phase->BattleMechanicList = tier.BattleMechanicList;
    phase->Enemies = tier.Enemies;
    phase->RaidBoss = tier.RaidBossData;
    // Set by hand because the tier data gives no value for it here.
    phase->SkipRaidBossBannerIntro = false;
    return phase;
}

void LogMissingStats() {
    HvLogger::LogError("Guild Raid Boss - Not enough extended stats for the current tier of this guild.");
}

}  // namespace

GuildRaidBossDataWrapper::GuildRaidBossDataWrapper(std::shared_ptr<const GuildRaidBossProgressionData> data,
                                                   int tierIndex, int currentTierHealthLeft,
                                                   const IDatabaseService& database)
    : _data(std::move(data)), _tierIndex(tierIndex) {
    // Looking up the boss also rejects a negative tier index or a raid without tiers, by way of
    // GetRaidBossData, before any phase is made.
    const auto boss = GetNeededData<RaidBossData>(RaidBossReference(), database);
    _raidBoss = std::make_shared<RaidBossDataWrapper>(boss, database);
    AddTiers(currentTierHealthLeft);
    // Must follow AddTiers, since it counts the phases made so far to know how many to add and
    // where to go on.
    AddExtendedTiers(static_cast<int>(boss->Parts.size()), currentTierHealthLeft);
    EndBeforeMissingBoss(database);
}

// Adds nothing when the guild is already past the normal tiers; AddExtendedTiers then makes the
// first phase.
void GuildRaidBossDataWrapper::AddTiers(int currentTierHealthLeft) {
    for (int tier = _tierIndex; tier < std::ssize(_data->Tiers); ++tier) {
        const auto phase = MakePhase(GetRaidBossData(tier));
        // Only the tier in progress starts with the health that is left; the later ones keep their
        // full health.
        if (tier == _tierIndex) phase->RaidBossHealthOverride = currentTierHealthLeft;
        _phases.push_back(phase);
    }
}

/// Fills the battle up to as many phases as there are normal tiers.
void GuildRaidBossDataWrapper::AddExtendedTiers(int parts, int currentTierHealthLeft) {
    const int normalTiers = static_cast<int>(_data->Tiers.size());
    const int missing = normalTiers - static_cast<int>(_phases.size());
    // Only a start at tier 0 has all its phases already.
    if (missing == 0) return;

    const auto& stats = _data->ExtendedStats;
    // Stats lie in one flat list, one entry for each part. With 5 normal tiers, 3 parts and 12
    // entries there are 4 extended tiers, so 9 in all.
    const int allTiers = normalTiers + static_cast<int>(stats.size()) / parts;
    const int first = _tierIndex + static_cast<int>(_phases.size());
    if (first >= allTiers) return LogMissingStats();

    // Continuing those numbers, a start at tier 3 has 2 phases and lacks 3, so tiers 5, 6 and 7
    // follow, with stats from 0, 3 and 6. A start at tier 7 has none and lacks 5, but only tiers 7
    // and 8 are left.
    for (int tier = first; tier < first + std::min(missing, allTiers - _tierIndex); ++tier) {
        const int start = GetExtendedStatsStartingIndex(tier, normalTiers, parts);
        // Keeps the copy below within the list: a tier without a full set of stats is logged and
        // gets no phase.
        if (start + parts > std::ssize(stats)) {
            LogMissingStats();
            continue;
        }
        const auto phase = MakePhase(GetRaidBossData(tier));
        // The phase is a copy of the last normal tier, whose enemies don't come along into
        // extended ones.
        phase->Enemies.clear();
        // True when the guild itself has reached an extended tier, which AddTiers never saw.
        if (tier == _tierIndex) phase->RaidBossHealthOverride = currentTierHealthLeft;
        phase->StatsOverrideForExtendedTier.emplace(stats.begin() + start, stats.begin() + start + parts);
        _phases.push_back(phase);
    }
}

// Cuts everything from the first incomplete boss on, even complete ones behind him: if the third
// of five is incomplete, two phases remain. An empty list passes without an exception.
void GuildRaidBossDataWrapper::EndBeforeMissingBoss(const IDatabaseService& database) {
    const auto end = std::ranges::find_if_not(_phases, [&](const auto& phase) {
        return RaidBossDataWrapper::IsComplete(*phase->RaidBoss, database);
    });
    if (end == _phases.begin() && end != _phases.end())
        throw KeyNotFoundException("The raid has a boss without all his parts: " + RaidBossReference().Uid);
    _phases.erase(end, _phases.end());
}

const GuildRaidBossProgressionTierData& GuildRaidBossDataWrapper::GetRaidBossData(int tier) const {
    const auto& tiers = _data->Tiers;
    // The negative check has to come before the conversion to size_t, which would turn -1 into a
    // huge number and pick the last tier.
    if (tier < 0 || tiers.empty()) throw IndexOutOfRangeException();
    return *tiers[std::min<std::size_t>(tier, tiers.size() - 1)];
}

const DataReference& GuildRaidBossDataWrapper::RaidBossReference() const {
    return GetRaidBossData(_tierIndex).RaidBossData;
}

std::optional<DataReference> GuildRaidBossDataWrapper::Uid() const {
    return ToReference(OrEmpty(_data->Uid));
}

std::shared_ptr<const PreBattleData> GuildRaidBossDataWrapper::PreBattleData() const {
    return GetRaidBossData(_tierIndex).PreBattleData;
}

std::shared_ptr<const DefeatCondition> GuildRaidBossDataWrapper::DefeatCondition() const {
    return InstanceOf<AllPlayerCharactersDefeatedDefeatCondition>();
}

// Never null, so the list of the tier reached holds for the whole battle, and those that MakePhase
// copies into the phases don't count.
const std::vector<std::shared_ptr<const BattleMechanic>>* GuildRaidBossDataWrapper::BattleMechanics() const {
    return &GetRaidBossData(_tierIndex).BattleMechanicList;
}

// Rates the boss of the tier reached, whatever phases follow.
int GuildRaidBossDataWrapper::GetEnemyTeamPowerRating(const CharacterStrength& defaults) const {
    return _raidBoss->GetPowerRating(defaults, {});
}

std::string GuildRaidBossDataWrapper::GetEnemyTeamPowerRatingText(const CharacterStrength&) const {
    return _raidBoss->GetPowerRatingText();
}

}  // namespace Havrel
