/*
 * Makes a raid boss part act as an enemy: its index, countdown and weak colour come from records,
 * and it answers what it casts, which pattern is due and what counts as a hit. Charge stays with
 * the part or goes by way of the boss to the main part. The turn tick clears the strong tile hits
 * and ages the weak spot, so a stun from strong tiles has to be checked before it.
 */
#include "models/battle/raid-boss/RaidBossPartModel.h"

#include <algorithm>

#include "data/AbilityData.h"
#include "data/BattleConfig.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/RaidBossPattern.h"
#include "data/RaidBossPowerMove.h"
#include "data/colors/ColorWheel.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "models/battle/characters/Countdown.h"
#include "models/battle/characters/EnemyWithoutBasicAttackCountdown.h"
#include "models/battle/raid-boss/RaidBossModel.h"
#include "support/collections/Empty.h"
#include "support/random/PickOneFromWeightedList.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

std::unique_ptr<ICountdown> MakeTurnCountdown(const RaidBossPartData& part,
                                              const IDatabaseService& database) {
    if (IsReferenceNull(part.BasicAttackAbility)) return std::make_unique<EnemyWithoutBasicAttackCountdown>();
    return std::make_unique<Countdown>(database.GetConfig<BattleConfig>()->BasicAttackRate);
}

// The first part with the same Uid counts, and index 0 marks the main part. A Uid that isn't found
// yields the number of parts.
int IndexOf(const RaidBossPartData& part, const RaidBossData& boss) {
    const auto isPart = [&](const DataReference& each) { return each.Uid == part.Uid; };
    return static_cast<int>(std::ranges::find_if(boss.Parts, isPart) - boss.Parts.begin());
}

}  // namespace

// The base class reads the data before it is moved into the member; what follows goes through the
// member. The fallback stats share ownership with the record, which keeps it alive as long as they
// are held.
RaidBossPartModel::RaidBossPartModel(int modelRuntimeId, RaidBossModel& boss,
                                     std::shared_ptr<const RaidBossPartData> data,
                                     std::shared_ptr<const ICharacterDataWrapper> view,
                                     const IDatabaseService& database, std::shared_ptr<const StatMap> stats)
    : IEnemyModel({.ShowIntroSequence = IndexOf(*data, boss.Data()) == 0},
                  MakeTurnCountdown(*data, database)),
      _boss(boss),
      _data(std::move(data)),
      _stats(stats ? std::move(stats) : std::shared_ptr<const StatMap>(_data, &_data->Stats)),
      _basicAttackAbility(GetData<AbilityData>(_data->BasicAttackAbility, database)),
      _database(&database),
      _partIndex(IndexOf(*_data, boss.Data())),
      _weakColor(GetWeakColor(_data->Color)) {
    Initialize(modelRuntimeId,
               {.Data = std::move(view),
                .Strength = {.Level = 0,
                             .PowerMoveAbilityLevel = 1,
                             .PassiveAbilityLevel = _data->CanUsePassiveAbility ? 1 : 0,
                             .GearTier = 0}},
               false);
    // Called on the base by name, because the override here only logs an error.
    IBattleCharacterModel::SetIsUnlinked(true);

    // Such a part hands its charge to the main part in TryGainSpecial, so a maximum of its own
    // would never fill there.
    if (!IsMainPart() && !_data->IsCaster && Special().HasMax()) {
        HvLogger::LogWarning("The part " + FriendlyName() +
                             " should not have charge as defined in the data.");
        Special().SetMax(0);
    }
}

const std::string& RaidBossPartModel::RaidBossUid() const { return OrEmpty(_boss.Data().Uid); }
const std::string& RaidBossPartModel::FriendlyName() const { return OrEmpty(_data->FriendlyName); }
ColorType RaidBossPartModel::Color() const { return _data->Color; }
float RaidBossPartModel::UiYOffset() const noexcept { return _data->UiYOffset; }
bool RaidBossPartModel::CanRevive() const noexcept { return _data->CanBeRevived; }

int RaidBossPartModel::GetUnmodifiedStat(CharacterStatType stat) const {
    return SaturatingCast<int>((*_stats)[stat]);
}

const OrderedDictionary<ColorType, double>& RaidBossPartModel::ColorResistances() const { return Empty; }

double RaidBossPartModel::TryGainSpecial(double toGain) {
    // A stunned part neither gains nor forwards. A forwarded gain meets the same check on the main
    // part, which takes it itself, so the detour ends after one hop.
    if (IsStunned()) return 0;
    return IsMainPart() || _data->IsCaster ? IBattleCharacterModel::TryGainSpecial(toGain)
                                           : _boss.TryGainSpecial(toGain);
}

void RaidBossPartModel::SetIsUnlinked(bool) { HvLogger::LogError("Raid bosses cannot be linked"); }

void RaidBossPartModel::SetIsInSynergyGroup(bool) {
    HvLogger::LogError("Raid bosses cannot be in a synergy group");
}

RaidBossPartModel::PowerMove RaidBossPartModel::GetPowerMoveToCast(Random& random) const {
    const auto* const picked = PickOneFromWeightedList(
        _data->PowerMoveAbilities, [](const auto& powerMove) { return powerMove->Weight; }, random);
    if (!picked) return {};
    // The level keeps its default of 1. The prefix is a view and not a copy, so its text has to
    // outlive the result.
    return {GetData<AbilityData>((*picked)->PowerMove, *_database), (*picked)->AnimationTriggerPrefix};
}

const RaidBossPattern* RaidBossPartModel::GetPatternToActivateForTurn(int elapsedTurns) const {
    // The order in the record decides: when several patterns fit a turn, the first one wins.
    const auto found = std::ranges::find_if(
        _data->Patterns, [&](const auto& pattern) { return CanActivatePattern(*pattern, elapsedTurns); });
    return found == _data->Patterns.end() ? nullptr : found->get();
}

bool RaidBossPartModel::CanActivatePattern(const RaidBossPattern& pattern, int elapsedTurns) noexcept {
    if (elapsedTurns == pattern.TurnThreshold) return true;
    // A threshold of 3 fires on turn 3 and, if repeatable, on 6 and 9 as well. The test against 0
    // keeps the remainder from dividing by zero; such a pattern fires on turn 0 alone.
    return pattern.Repeatable && elapsedTurns >= 1 && pattern.TurnThreshold != 0 &&
           elapsedTurns % pattern.TurnThreshold == 0;
}

void RaidBossPartModel::MoveToInitialPosition() noexcept {
    Position.SetPositionFromBoardPosition(_data->InitialPosition);
}

void RaidBossPartModel::OnTurnTick() noexcept {
    if (WeakSpot) WeakSpot->OnTurnCompleted();
    NbOfStrongTileHitThisTurn = 0;
}

bool RaidBossPartModel::CheckStrongTypeHit(ColorType tileColor, bool incrementCounterIfHit) noexcept {
    if (tileColor != _weakColor) return false;
    if (incrementCounterIfHit) ++NbOfStrongTileHitThisTurn;
    return true;
}

bool RaidBossPartModel::ShouldBeStunnedFromStrongTiles() const noexcept {
    // Exact equality: with 5 needed, this holds after the fifth hit and no longer after the sixth.
    return IsMainPart() && NbOfStrongTileHitThisTurn == _data->NbOfStrongTilesToMatchForStun;
}

bool RaidBossPartModel::CheckWeakSpotHit(int column, bool incrementHitCounter) noexcept {
    if (!WeakSpot) return false;
    // A part whose left column is 2 turns a tile in column 4 into offset 2. Counting stops once
    // the spot has enough hits, while the visual check still matches.
    const int offset = column - Position.Column;
    return incrementHitCounter ? WeakSpot->CheckHit(offset) : WeakSpot->CheckHitVisualOnly(offset);
}

// Once removed, the spot no longer reads as broken, so IsWeakSpotBroken has to be asked first.
bool RaidBossPartModel::RemoveWeakSpotIfItExpired() noexcept {
    if (!WeakSpot || !WeakSpot->HasExpired()) return false;
    WeakSpot.reset();
    return true;
}

}  // namespace Havrel
