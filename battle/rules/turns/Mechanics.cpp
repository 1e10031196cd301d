/*
 * Puts the limits and tile odds of a battle or phase into force and ends the battle when a limit
 * is reached. Setup clears the old odds and flags, then lets the mechanics write their parts into
 * the battle state. For a new phase, the tiles on the board are then compared with the previous
 * settings and the new weights, and exchanged where they no longer fit. The checks read the
 * counters in the model and go through EndAtLimit, which leaves the battle decided.
 */
#include "battle/rules/turns/Mechanics.h"

#include <algorithm>
#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/turns/Cascades.h"
#include "battle/rules/turns/EnemyTurn.h"
#include "battle/rules/turns/Outcome.h"
#include "data/MatchLimitMechanic.h"
#include "data/PhaseData.h"
#include "data/PvpBattleDetails.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/StandardBattleMechanic.h"
#include "data/TileManipulationMechanic.h"
#include "data/TileSettings.h"
#include "data/TimeLimitMechanic.h"
#include "data/logging/HvLogger.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleReport.h"
#include "serialization/records/RecordType.h"

namespace Havrel::Rules {
namespace {

// After so many draws the last tile is placed even if it creates a match.
constexpr int MaxDrawsForReplacement = 10;

template <class Mechanic>
const Mechanic* FindIn(Mechanics mechanics) noexcept {
    for (const auto& each : mechanics) {
        if (const auto* const found = RecordCast<Mechanic>(each.get())) return found;
    }
    return nullptr;
}

template <class Mechanic>
const Mechanic* FindInPreviousPhase(const BattleModel& model) {
    const PhaseData* const previous = model.GetPreviousPhase();
    return previous ? FindIn<Mechanic>(previous->BattleMechanicList) : nullptr;
}

void Apply(BattleState& battle, const TileManipulationMechanic& mechanic) {
    GemWeights weights;
    // A colour that the mechanic leaves out, or whose row is empty, gets no entry in the weights.
    for (const auto& [color, row] : mechanic.TileSettingsDict) {
        for (const auto& [type, settings] : *row)
            weights.GetOrAdd(color).Add(static_cast<TileType>(type), settings->Weight);
    }
    battle.GemOdds.SetUnmodifiedWeights(std::move(weights));
    battle.TileManipulation = &mechanic;
    battle.Tell(Facts::TilesManipulated{mechanic});
}

void Apply(BattleState& battle, const MatchLimitMechanic& mechanic) {
    // The count carries over only if the previous phase had a limit too and this one asks to
    // continue. With 3 moves left and NumberOfTurns at 10, it then stays at 3, and becomes 10
    // otherwise.
    const bool followsAnother = FindInPreviousPhase<MatchLimitMechanic>(battle.Model);
    if (!followsAnother || !mechanic.ContinueFromPreviousPhase)
        battle.Model.TurnsRemaining = mechanic.NumberOfTurns;
    battle.Tell(Facts::MatchLimitStarted{battle.Model.TurnsRemaining, followsAnother});
}

void Apply(BattleState& battle, const TimeLimitMechanic& mechanic) {
    // In PvP the remaining time isn't set here, only announced.
    const bool continues =
        Is<PvpBattleDetails>(*battle.Setup.Details) ||
        (mechanic.ContinueFromPreviousPhase && FindInPreviousPhase<TimeLimitMechanic>(battle.Model));
    if (!continues) battle.Model.TimeRemainingInSeconds = static_cast<float>(mechanic.TimeInSeconds);
    battle.HasTimeLimit = true;
    battle.Tell(Facts::TimeLimitStarted{battle.Model.TimeRemainingInSeconds});
}

const TileSettings* SettingsFor(const BaseTile& tile, const TileManipulationMechanic* mechanic) {
    const auto* const row = mechanic ? mechanic->TileSettingsDict.Find(tile.TypeIndex()) : nullptr;
    const auto* const settings = row ? (*row)->Find(static_cast<int>(tile.SpecialTypeIndex())) : nullptr;
    return settings ? settings->get() : nullptr;
}

/// Its kind is no longer drawn, or looks different from now on.
bool IsUnused(const BattleState& battle, const BaseTile& tile, const TileManipulationMechanic* previous) {
    // With no earlier manipulation, only kinds that the new one lists can go: those with a weight
    // of 0 or less, or with a look of their own.
    const TileSettings* const now = SettingsFor(tile, battle.TileManipulation);
    if (!previous) return now && (now->Weight <= 0 || now->VisualOverride);

    if (!previous->TileSettingsDict.Contains(tile.TypeIndex())) return false;
    // The generator's weights decide here, not the mechanic's, so they must have been set for the
    // new phase before. A colour without an entry is gone altogether.
    const auto* const weights = battle.Generator->GetCurrentWeights().Find(tile.TypeIndex());
    if (!weights) return true;
    const TileSettings* const before = SettingsFor(tile, previous);
    if (!before) return false;
    const float* const weight = weights->Find(tile.SpecialTypeIndex());
    if (!weight || *weight <= 0) return true;
    // A tile that had its own look stays only if the new settings give it the same one, by Guid.
    return before->VisualOverride &&
           (!now || !now->VisualOverride || now->VisualOverride->Guid != before->VisualOverride->Guid);
}

void Replace(BattleState& battle, Vector2Int at) {
    TileGrid& grid = battle.Board.TileGrid;
    TilePtr tile;
    for (int draws = 0; draws < MaxDrawsForReplacement; ++draws) {
        tile = battle.Generator->GenerateNewTile(grid, battle.Random(), grid[at]->Uid());
        if (!battle.Board.Modules.Resolver->TileCreatesMatch(grid, *tile, at)) break;
    }
    TryAddCreatedSpecialTile(battle.Report(), tile->SpecialTypeIndex());
    grid.Place(tile, at);
    battle.Tell(Facts::TileConverted{tile});
}

void RemoveUnusedTiles(BattleState& battle) {
    const auto* const previous = FindInPreviousPhase<TileManipulationMechanic>(battle.Model);
    if (battle.HasEnded() || (!previous && !battle.TileManipulation)) return;

    const auto scope = battle.Open(Scopes::Step::OneByOne);
    {
        const auto conversions = battle.Open(Scopes::Step::Together);
        for (const TilePtr& tile : battle.Board.TileGrid.Tiles()) {
            if (tile && IsUnused(battle, *tile, previous)) Replace(battle, tile->Coordinates());
        }
    }
    // Runs even if no tile was replaced, and only after the step with the conversions is closed.
    ProcessCascades(battle, std::nullopt);
    PostBoardActions(battle, false);
}

/// Lost, unless the last move has still won, or the goal was to survive until now.
void EndAtLimit(BattleState& battle) {
    // Whatever isn't a win by now is a defeat. Decide sets Processed, so a later GameEnded returns
    // at once, without wave end or narrative. The battle must still be undecided here, as
    // Processed wouldn't count as a win.
    CheckWinOrLose(battle, true);
    Decide(battle, battle.Model.BattleStatus == BattleStateStatus::EndedWithWin);
}

void CheckMatchLimitMechanic(BattleState& battle, bool decreaseTurnCountdown) {
    // Counted first, then checked: the last move takes 1 to 0 and ends the battle in the same
    // call.
    if (decreaseTurnCountdown) battle.Tell(Facts::TurnsCountedDown{--battle.Model.TurnsRemaining});
    if (battle.Model.TurnsRemaining < 1) EndAtLimit(battle);
}

}  // namespace

void SetupBattleMechanics(BattleState& battle, Mechanics mechanics) {
    // Moves and seconds left aren't reset, since a mechanic may continue with them.
    battle.GemOdds.ResetToDefault();
    battle.TileManipulation = nullptr;
    battle.HasTimeLimit = false;
    battle.Tell(Facts::MechanicsReset{});

    for (const auto& mechanic : mechanics) {
        if (const auto* const tiles = RecordCast<TileManipulationMechanic>(mechanic.get())) {
            Apply(battle, *tiles);
        } else if (const auto* const moves = RecordCast<MatchLimitMechanic>(mechanic.get())) {
            Apply(battle, *moves);
        } else if (const auto* const time = RecordCast<TimeLimitMechanic>(mechanic.get())) {
            // Standard mechanics and null entries need nothing. Others are logged and skipped.
            Apply(battle, *time);
        } else if (mechanic && !Is<StandardBattleMechanic>(*mechanic)) {
            HvLogger::LogWarning(
                fmt::format("Battle Mechanic '{}' is not supported.", mechanic->GetRecordType().FullName));
        }
    }
}

void SetupBattleMechanicsForCurrentPhase(BattleState& battle) {
    // The mechanics come first, as the tiles are judged by the weights and settings they put in
    // place.
    SetupBattleMechanics(battle, battle.Model.GetCurrentPhase()->BattleMechanicList);
    RemoveUnusedTiles(battle);
}

void CheckBattleMechanic(BattleState& battle, bool decreaseTurnCountdown) {
    if (battle.HasEnded()) return;
    const auto* const ofBattle = battle.Model.Data->BattleMechanics();
    // Mechanics of the battle hide those of the phase altogether, even if they hold no limit.
    const Mechanics mechanics = ofBattle ? *ofBattle : battle.Model.GetCurrentPhase()->BattleMechanicList;
    if (FindIn<TimeLimitMechanic>(mechanics)) {
        CheckTimeLimitMechanic(battle);
    } else if (FindIn<MatchLimitMechanic>(mechanics)) {
        CheckMatchLimitMechanic(battle, decreaseTurnCountdown);
    }
}

void CheckTimeLimitMechanic(BattleState& battle) {
    if (battle.Model.TimeRemainingInSeconds <= 0) EndAtLimit(battle);
}

}  // namespace Havrel::Rules
