#pragma once

#include <memory>
#include <span>
#include <variant>

#include "battle/rules/abilities/TriggerPayload.h"
#include "data/ColorType.h"
#include "match3/board/TileSwap.h"
#include "match3/tiles/TilePtr.h"

namespace Brannoc {
class MatchData;
}

namespace Havrel {

class CastAbility;
class IBattleCharacterModel;
class IEnemyElementModel;
class IEnemyModel;
class RaidBossModel;
class RaidBossPartModel;
class StatusEffect;
class SynergyGroupModel;
struct AbilityData;
struct AbilityEffect;
struct DataReference;
struct ICondition;
struct TileManipulationMechanic;

/// What happens in a battle. Each is told right after the models have changed, and refers to what lasts no
/// longer than the call: a listener copies what it wants to keep, and changes nothing.
namespace Facts {

using Characters = std::span<IBattleCharacterModel* const>;
using Tiles = std::span<const TilePtr>;

// The board

struct BoardSpawned {
    const MatchData& Board;
};
struct TilesSwapped {
    const MatchData& Board;
};
struct SwapRefused {
    TileSwap Swap;
};
/// A matched tile leaves the board, or turns into a special one.
struct TileRemoved {
    const TilePtr& Tile;
    TilePtr ConvertedTile;
};
struct TileCharged {
    const TilePtr& Tile;
    IBattleCharacterModel& Character;
    double Amount;
};
struct TileCountedForGoal {
    const TilePtr& Tile;
};
/// It takes the place and the uid of one that the phase has no use for.
struct TileConverted {
    const TilePtr& NewTile;
};
/// By an ability. Those that it shot at somebody have had their scopes; these are the others.
struct GemsDestroyed {
    const MatchData& Board;
    Tiles Gems;
    bool AreShot;
};
struct TilesReplaced {
    Tiles OldTiles;
    Tiles NewTiles;
};
struct GemOddsChanged {
    bool IsAdded;
};

// Abilities

/// It reacts to something, if its conditions hold.
struct AbilityTriggered {
    const CastAbility& Cast;
    int AbilityLevel;
    TriggerType Trigger;
    const Rules::TriggerPayload& Payload;
};
struct ConditionTested {
    const ICondition& Condition;
    bool Holds;
};
struct PowerMoveActivated {
    IBattleCharacterModel& Caster;
    bool IsSynergy;
};
struct ChargeSpent {
    IBattleCharacterModel& Caster;
};
struct PassiveTriggered {
    IBattleCharacterModel& Character;
    const AbilityData& Ability;
    bool IsGroupBonus;
};
/// An effect is over, and has reached these. A reflected one came back from them.
struct EffectApplied {
    const CastAbility& Cast;
    const AbilityEffect& Effect;
    Characters CharacterTargets;
    Tiles TileTargets;
    bool IsReflected;
};
struct Healed {
    IBattleCharacterModel& Target;
    int Amount;
};
struct HealthSet {
    IBattleCharacterModel& Target;
};
struct ArmorChanged {
    IBattleCharacterModel& Target;
    bool IsGain;
};
struct ChargeChanged {
    IBattleCharacterModel& Target;
};
/// Without any ado.
struct ChargeSet {
    IBattleCharacterModel& Target;
};
struct StatusAdded {
    IBattleCharacterModel& Target;
    const std::shared_ptr<StatusEffect>& Effect;
};
struct StatusRemoved {
    IBattleCharacterModel& Target;
    const std::shared_ptr<StatusEffect>& Effect;
};
struct Taunted {
    IBattleCharacterModel& Target;
};
struct Revived {
    IBattleCharacterModel& Target;
};
struct Transformed {
    IBattleCharacterModel& OldBody;
    IBattleCharacterModel& NewBody;
};
/// Another enemy is singled out or none, or taunt and stealth have changed whether that counts.
struct FocusChanged {};

// Synergies. The order is that of the heroes' portraits from then on.

struct AbilityReady {
    IBattleCharacterModel& Hero;
};
struct SynergyJoined {
    const SynergyGroupModel& Group;
    Characters Joiners;
    Characters PortraitOrder;
};
struct SynergyLeft {
    const SynergyGroupModel& Group;
    IBattleCharacterModel& Member;
    bool Unmerges;  // the portraits close ranks
    Characters PortraitOrder;
};
struct Unlinked {
    const SynergyGroupModel& Group;
    IBattleCharacterModel& Hero;
};
struct Relinked {
    IBattleCharacterModel& Hero;
};
/// The tutorial allows synergies, and all that can form have.
struct TutorialSynergiesFormed {};

// Enemies

/// Nobody of it is on the field yet.
struct PhaseBegan {
    Characters Enemies;
};
struct EnemySpawned {
    enum class Manner { WithWave, FromBehind, BossPart, Clone };

    IEnemyElementModel& Element;
    Manner How;
};
struct EnemySummoned {
    IEnemyModel& Enemy;
    IBattleCharacterModel* Caster;
    const AbilityEffect& Effect;
};
struct EnemyMoved {
    IEnemyElementModel& Element;
    int Rows;  // forward
    bool IsInitialPhase;
    bool ComesIntoView;
};
struct FieldAdvanced {
    int Rows;
    bool IsInitialPhase;
    bool HasNewEnemies;
};
/// The new wave stands in its place.
struct EnemiesReady {};
struct EnemyTurnTaken {
    IEnemyModel& Enemy;
    bool HasAttacked;
};

// Raid bosses

struct RaidBossEntered {
    RaidBossModel& Boss;
};
/// It comes with an effect of its own.
struct PartMaterialized {
    RaidBossPartModel& Part;
};
struct PartActivated {
    RaidBossPartModel& Part;
};
/// It makes way for minions.
struct PartWithdrew {
    RaidBossPartModel& Part;
};
struct PartReturned {
    RaidBossPartModel& Part;
};
struct CloneStunned {
    RaidBossPartModel& Part;
};
struct CloneRecovered {
    RaidBossPartModel& Part;
};
struct StunCounterSetUp {
    ColorType WeakColor;
    int NbOfTilesToStun;
};
struct StunCounterReset {};

// The course of the battle

struct TurnPassed {
    bool IsPlayerTurn;
};
struct MechanicsReset {};
struct TilesManipulated {
    const TileManipulationMechanic& Mechanic;
};
struct MatchLimitStarted {
    int Turns;
    bool FollowsAnother;
};
struct TimeLimitStarted {
    float Seconds;
};
struct TurnsCountedDown {
    int TurnsRemaining;
};
struct NarrativeReached {
    const DataReference& Sequence;
};
/// Not told of a battle that the player flees.
struct BattleDecided {
    bool IsWon;
};

}  // namespace Facts

using BattleFact =
    std::variant<Facts::BoardSpawned, Facts::TilesSwapped, Facts::SwapRefused, Facts::TileRemoved,
                 Facts::TileCharged, Facts::TileCountedForGoal, Facts::TileConverted, Facts::GemsDestroyed,
                 Facts::TilesReplaced, Facts::GemOddsChanged, Facts::AbilityTriggered, Facts::ConditionTested,
                 Facts::PowerMoveActivated, Facts::ChargeSpent, Facts::PassiveTriggered, Facts::EffectApplied,
                 Facts::Healed, Facts::HealthSet, Facts::ArmorChanged, Facts::ChargeChanged, Facts::ChargeSet,
                 Facts::StatusAdded, Facts::StatusRemoved, Facts::Taunted, Facts::Revived, Facts::Transformed,
                 Facts::FocusChanged, Facts::AbilityReady, Facts::SynergyJoined, Facts::SynergyLeft,
                 Facts::Unlinked, Facts::Relinked, Facts::TutorialSynergiesFormed, Facts::PhaseBegan,
                 Facts::EnemySpawned, Facts::EnemySummoned, Facts::EnemyMoved, Facts::FieldAdvanced,
                 Facts::EnemiesReady, Facts::EnemyTurnTaken, Facts::RaidBossEntered, Facts::PartMaterialized,
                 Facts::PartActivated, Facts::PartWithdrew, Facts::PartReturned, Facts::CloneStunned,
                 Facts::CloneRecovered, Facts::StunCounterSetUp, Facts::StunCounterReset, Facts::TurnPassed,
                 Facts::MechanicsReset, Facts::TilesManipulated, Facts::MatchLimitStarted,
                 Facts::TimeLimitStarted, Facts::TurnsCountedDown, Facts::NarrativeReached,
                 Facts::BattleDecided>;

}  // namespace Havrel
