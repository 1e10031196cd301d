#pragma once

#include <string_view>
#include <utility>

#include "core/life/Ref.h"
#include "data/database/IDatabaseService.h"
#include "models/battle/enemies/IEnemyModel.h"
#include "models/battle/raid-boss/RaidBossWeakSpot.h"

namespace Havrel {

class HitzoneScaleSettings;
class RaidBossModel;
struct RaidBossPartData;
struct RaidBossPattern;

/// A part of a raid boss, which fights like an enemy of its own. Its stats are fixed: neither levels nor
/// status effects change them.
class RaidBossPartModel final : public IEnemyModel {
public:
    using StatMap = OrderedDictionary<CharacterStatType, double>;

    /// The level at which it casts basic attacks.
    static constexpr int BasicAttackAbilityLevel = 1;

    /// With stats of its own, those of the record don't count.
    RaidBossPartModel(int modelRuntimeId, RaidBossModel& boss, std::shared_ptr<const RaidBossPartData> data,
                      std::shared_ptr<const ICharacterDataWrapper> view, const IDatabaseService& database,
                      std::shared_ptr<const StatMap> stats = nullptr);

    const RaidBossPartData& PartData() const noexcept { return *_data; }
    const std::string& RaidBossUid() const;
    bool IsMainPart() const noexcept { return _partIndex == 0; }
    /// Among the parts of the boss.
    int PartIndex() const noexcept { return _partIndex; }

    const std::string& FriendlyName() const override;
    ColorType Color() const override;
    std::shared_ptr<const CharacterRoleData> Role() const override { return nullptr; }
    std::shared_ptr<const SpriteDataRef> CharacterSprite() const override { return nullptr; }
    bool IsRaidBoss() const noexcept override { return true; }
    float UiYOffset() const noexcept override;
    bool CanRevive() const noexcept override;

    int GetUnmodifiedStat(CharacterStatType stat) const override;

    /// Parts that can't cast pass their charge on to the main part.
    double TryGainSpecial(double toGain) override;
    bool IsAvailableToSynergize() const noexcept override { return false; }
    void SetIsUnlinked(bool isUnlinked) override;
    void SetIsInSynergyGroup(bool isInSynergyGroup) override;

    /// Null when it has none.
    const std::shared_ptr<const AbilityData>& BasicAttackAbility() const noexcept {
        return _basicAttackAbility;
    }
    bool CanUseBasicAttack() const noexcept { return _basicAttackAbility != nullptr; }

    struct PowerMove {
        std::shared_ptr<const AbilityData> Ability;
        std::string_view AnimationTriggerPrefix;
        int AbilityLevel = 1;
    };
    /// Without an ability when the part has no power move.
    PowerMove GetPowerMoveToCast(Random& random) const;

    /// What it does in that turn of the boss instead of its attacks; null for nothing.
    const RaidBossPattern* GetPatternToActivateForTurn(int elapsedTurns) const;
    static bool CanActivatePattern(const RaidBossPattern& pattern, int elapsedTurns) noexcept;

    void MoveToInitialPosition() noexcept;
    /// Of its weak spot and its tile hits.
    void OnTurnTick() noexcept;

    /// The colour whose tiles stun the boss, if enough of them hit the main part in one turn.
    ColorType WeakColor() const noexcept { return _weakColor; }
    bool CheckStrongTypeHit(ColorType tileColor, bool incrementCounterIfHit) noexcept;
    bool ShouldBeStunnedFromStrongTiles() const noexcept;

    /// A tile that flies up the column hits its weak spot.
    bool CheckWeakSpotHit(int column, bool incrementHitCounter) noexcept;
    bool IsWeakSpotBroken() const noexcept { return WeakSpot && WeakSpot->IsCompleted(); }
    bool RemoveWeakSpotIfItExpired() noexcept;

    std::optional<RaidBossWeakSpot> WeakSpot;
    int NbOfStrongTileHitThisTurn = 0;
    /// It has left the battle for a while.
    bool IsUntargetable = false;
    bool IsPartOfEnemyCountWhileUntargetable = false;
    /// In place of the usual ones. The stage loads them with the part; null when there are none.
    std::shared_ptr<const HitzoneScaleSettings> HitboxOverride;

protected:
    const OrderedDictionary<ColorType, double>& ColorResistances() const override;

private:
    int GetModifiedStat(CharacterStatType stat, Random*) const override { return GetUnmodifiedStat(stat); }

    RaidBossModel& _boss;
    std::shared_ptr<const RaidBossPartData> _data;
    std::shared_ptr<const StatMap> _stats;
    std::shared_ptr<const AbilityData> _basicAttackAbility;
    Ref<const IDatabaseService> _database;
    int _partIndex;
    ColorType _weakColor;
};

}  // namespace Havrel
