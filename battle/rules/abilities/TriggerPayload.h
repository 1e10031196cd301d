#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "battle/rules/Characters.h"
#include "battle/rules/damage/DamageInfo.h"
#include "data/TriggerType.h"
#include "data/TurnTick.h"

// What a trigger tells the abilities that hear it.

namespace Havrel::Rules {

struct BattleStartTriggerPayload {};
struct BoardShuffleTriggerPayload {};

/// An ability is cast, or expires.
struct CastTriggerPayload {
    const CastAbility* Ability;
    bool IsExpiring = false;
};

struct CounterTriggerPayload {
    std::string_view Counter;
    int NewValue;
    int OldValue;
};

struct WaveTriggerPayload {
    int WaveNumber;
};

struct TurnTickTriggerPayload {
    TurnTick Tick;
};

struct ComboTriggerPayload {
    int ComboNumber;
};

/// A tile as it was when it matched or came about.
struct SingleTileTriggerPayload {
    ColorType Color;
    TileType Type;
};

struct MultiTilesTriggerPayload {
    std::vector<SingleTileTriggerPayload> MatchedTiles;
};

struct CharacterTriggerPayload {
    Character* CharacterCaster;
    Character* CharacterTarget;
};

struct BuffDebuffTriggerPayload : CharacterTriggerPayload {
    const AbilityEffect* Effect;
    const AbilityData* InflictedAbility;  // of an affliction
};

/// Of health, armour or charge.
struct VitalsChangedTriggerPayload : CharacterTriggerPayload {
    double Amount;
};

using TriggerPayload =
    std::variant<BattleStartTriggerPayload, BoardShuffleTriggerPayload, CastTriggerPayload,
                 CounterTriggerPayload, WaveTriggerPayload, TurnTickTriggerPayload, ComboTriggerPayload,
                 SingleTileTriggerPayload, MultiTilesTriggerPayload, CharacterTriggerPayload,
                 BuffDebuffTriggerPayload, VitalsChangedTriggerPayload, DamageInfo>;

SingleTileTriggerPayload PayloadOf(const BaseTile& tile) noexcept;

/// Any of the three that name a caster and a target; else null.
const CharacterTriggerPayload* AsCharacterPayload(const TriggerPayload& payload) noexcept;

// Who caused it, and to whom. Null where nobody did.
Character* GetTriggerCasterModel(const TriggerPayload& payload) noexcept;
Character* GetTriggerTargetModel(const TriggerPayload& payload) noexcept;

/// What has happened, for those who read how a battle went. Empty where the trigger says it all.
std::string Describe(TriggerType trigger, const TriggerPayload& payload);

}  // namespace Havrel::Rules
