#pragma once

#include <string_view>
#include <variant>

#include "data/AbilityType.h"
#include "data/TriggerType.h"
#include "match3/tiles/TilePtr.h"
#include "models/battle/abilities/AbilityOrigin.h"

namespace Brannoc {
class MatchData;
}

namespace Havrel {

class IBattleCharacterModel;
class IEnemyModel;
class SynergyGroupModel;
struct AbilityData;
struct AbilityEffect;
struct DamageInfo;

/// What facts are part of. Scopes nest, and what they refer to lasts until they end.
namespace Scopes {

/// The outermost one, around everything that follows from a command.
struct Command {
    enum class Kind { Start, Move, PowerMove, Item, Link, Focus, Clock };

    Kind Of;
    bool IsAutoplay = false;
};

/// Those that need no more than a name.
enum class Step {
    Together,        // things that don't wait for each other
    InOrder,         // each once the one before has had its effect
    OneByOne,        // and nothing goes on before the last is quite over
    Opening,         // the board and the first wave come
    StartAbilities,  // the first casts of a battle
    Cascades,        // the board, until it is at rest
    Portraits,       // heroes get ready and synergies change
    EnemyTurn,       // from the end of the player's until it is back
    Advance,         // enemies come nearer
    EnemyAttacks,
    Pattern,  // of a raid boss, which may make way for it
    NextWave,
    Clones,
};

/// One pass over the board, or a shuffle. The board has changed already.
struct Cascade {
    const MatchData& Board;
    int Number;
};
/// A matched tile flies.
struct Tile {
    const TilePtr& Fired;
    bool IsHoming;
};
/// An attack arrives, even one that misses. In it stands what it sets off.
struct Hit {
    const DamageInfo& Attack;
};
/// A gem that an ability shot has arrived.
struct GemShot {
    const DamageInfo& Attack;
    bool IsStrongHit;  // it counts towards the stun of a raid boss
};
struct Defeat {
    IBattleCharacterModel& Character;
};

struct EnemyCharge {
    IEnemyModel& Enemy;
};
struct EnemyAction {
    IEnemyModel& Enemy;
};

struct Cast {
    const AbilityData& Ability;
    IBattleCharacterModel* Caster;
    AbilityType Type;
    AbilityOrigin Origin;
    std::string_view AnimationTrigger;
};
/// Abilities react to something, or a cast runs its own conditions.
struct Trigger {
    TriggerType Type;
    /// It is part of no cast, not even one of its own: its effects only follow each other.
    bool IsBare = false;
};
/// As a rule within a trigger.
struct Effect {
    const AbilityEffect& Record;
};
struct ForcedCasts {
    bool AreParallel;
};
struct Synergy {
    const SynergyGroupModel& Group;
};
struct SynergyMember {
    IBattleCharacterModel& Member;
};

}  // namespace Scopes

using BattleScope =
    std::variant<Scopes::Command, Scopes::Step, Scopes::Cascade, Scopes::Tile, Scopes::Hit, Scopes::GemShot,
                 Scopes::Defeat, Scopes::EnemyCharge, Scopes::EnemyAction, Scopes::Cast, Scopes::Trigger,
                 Scopes::Effect, Scopes::ForcedCasts, Scopes::Synergy, Scopes::SynergyMember>;

}  // namespace Havrel
