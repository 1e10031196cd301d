#pragma once

#include "data/GuildRaidBossProgressionData.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "support/collections/Empty.h"

namespace Havrel {

class IDatabaseService;
class RaidBossDataWrapper;
struct GuildRaidBossProgressionTierData;

/// A battle against the boss of a guild's raid. It starts with the tier that the guild has reached, goes on
/// through the tiers after it, and then through extended ones, for which the design holds stats only. It ends
/// before a boss that the design lacks, and fails when that is the first.
class GuildRaidBossDataWrapper final : public IBattleDataWrapper {
public:
    GuildRaidBossDataWrapper(std::shared_ptr<const GuildRaidBossProgressionData> data, int tierIndex,
                             int currentTierHealthLeft, const IDatabaseService& database);

    /// The tier that the guild has reached, from 0.
    int TierIndex() const noexcept { return _tierIndex; }
    /// Beyond the tiers of the design, the last one.
    const GuildRaidBossProgressionTierData& GetRaidBossData(int tier) const;
    const DataReference& RaidBossReference() const;

    std::optional<DataReference> Uid() const override;
    const std::string& StageName() const override { return OrEmpty(_data->FriendlyName); }
    const std::vector<std::shared_ptr<const PhaseData>>& PhasesData() const override { return _phases; }
    std::shared_ptr<const Havrel::PreBattleData> PreBattleData() const override;
    std::shared_ptr<const Havrel::WinCondition> WinCondition() const override { return nullptr; }
    std::shared_ptr<const Havrel::DefeatCondition> DefeatCondition() const override;
    const std::vector<DataReference>& BattleRestrictions() const override { return Empty; }
    std::shared_ptr<const SpriteDataRef> Background() const override { return _data->Background; }
    std::shared_ptr<const Havrel::TutorialBattleSettings> TutorialBattleSettings() const override {
        return nullptr;
    }
    const std::vector<std::shared_ptr<const BattleMechanic>>* BattleMechanics() const override;

    int GetEnemyTeamPowerRating(const CharacterStrength& defaults) const override;
    std::string GetEnemyTeamPowerRatingText(const CharacterStrength& defaults) const override;

    /// Where the stats of an extended tier begin, which holds one entry for each part.
    static constexpr int GetExtendedStatsStartingIndex(int tierIndex, int nbNormalTiers,
                                                       int nbParts) noexcept {
        return nbParts * (tierIndex - nbNormalTiers);
    }

private:
    void AddTiers(int currentTierHealthLeft);
    void AddExtendedTiers(int parts, int currentTierHealthLeft);
    void EndBeforeMissingBoss(const IDatabaseService& database);

    std::shared_ptr<const GuildRaidBossProgressionData> _data;
    int _tierIndex;
    std::shared_ptr<const RaidBossDataWrapper> _raidBoss;
    std::vector<std::shared_ptr<const PhaseData>> _phases;
};

}  // namespace Havrel
