#pragma once

#include <cstdint>
#include <span>

#include "battle/rules/Characters.h"
#include "match3/board/TileGrid.h"
#include "support/random/Random.h"

namespace Havrel::Rules {

/// The situation in which a targeting graph chooses. Anything may be missing.
struct TargetProcessorInput {
    Character* Source = nullptr;
    Character* CodeTarget = nullptr;
    Character* TriggerCaster = nullptr;
    Character* TriggerTarget = nullptr;
    Character* FocusedCharacter = nullptr;
    Character* EquipmentOwner = nullptr;
    CharacterSpan CasterTeam{};
    CharacterSpan OpposingTeam{};
    const TileGrid* Grid = nullptr;
    /// Cells that count as empty.
    std::span<const Vector2Int> UnavailableTiles{};
    /// Who is immune to one of them isn't chosen.
    std::span<const std::int32_t> EffectTags{};
    bool ShufflesTeams = true;
};

/// What a graph draws from.
struct TargetDraws {
    Random& Order;
    Random& Chance;
    Random* Stats;
};

}  // namespace Havrel::Rules
