/*
 * Turns the win condition, the limits and the defeat condition of a battle into localised lines.
 * The win condition first becomes one goal text, and each turn or time limit wraps that goal in a
 * sentence of its own. The bare goal gets a line only if no limit has given one. The character
 * whose defeat loses the battle comes last.
 */
#include "game/ui/widgets/objectives/BattleObjectiveTexts.h"

#include "data/AllPlayerCharactersDefeatedDefeatCondition.h"
#include "data/CharacterData.h"
#include "data/DefeatAllEnemiesWinCondition.h"
#include "data/DefeatSpecificEnemyWinCondition.h"
#include "data/MatchLimitMechanic.h"
#include "data/MatchTilesGroup.h"
#include "data/MatchTilesWinCondition.h"
#include "data/PhaseData.h"
#include "data/PlayerCharacterDefeatedDefeatCondition.h"
#include "data/SurviveWinCondition.h"
#include "data/TileType.h"
#include "data/TimeLimitMechanic.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/battle-definitions/IBattleDataWrapper.h"

namespace Havrel {

namespace {

using Variables = std::initializer_list<std::pair<std::string_view, std::string>>;

std::string Text(std::string_view key, Variables variables = {}) {
    std::string text = LocalizationUtil::Localize(key);
    for (const auto& [name, value] : variables)
        text = LocalizationUtil::SetLocalizationVariable(text, name, value);
    return text;
}

std::string AboutCharacter(std::string_view key, std::string_view uid, const IDatabaseService& database) {
    // A uid without a record leaves the name blank, and the sentence still appears.
    const auto character = database.Get<CharacterData>(uid);
    return Text(key, {{"Character", character ? LocalizationUtil::Localize(character->NameKey) : ""}});
}

std::string MatchText(const MatchTilesWinCondition& condition) {
    std::string amounts;
    std::string icons;
    // Both texts grow in the same order, so that the amounts and the icons match by position:
    // groups that require 10 and 5 tiles give "10/5" and two sets of icons with a slash between
    // them.
    for (const auto& group : condition.Groups) {
        amounts += (amounts.empty() ? "" : "/") + std::to_string(group->AmountRequired);
        icons += (icons.empty() ? "" : "/ ") + GemIconsOf(*group);
    }
    // The icons are chosen by colour already, so `colorTile` is filled with nothing instead of
    // being left open in the sentence.
    return Text("IDS_PRE_OBJ_MATCH_DESC", {{"numTile", amounts}, {"typeTile", icons}, {"colorTile", ""}});
}

std::string WinText(const WinCondition* condition, const IDatabaseService& database) {
    // A raid takes a guild many attacks.
    if (!condition) return Text("IDS_PRE_OBJ_DAMAGE_DESC");
    if (const auto* const match = RecordCast<MatchTilesWinCondition>(condition)) return MatchText(*match);
    if (const auto* const hunt = RecordCast<DefeatSpecificEnemyWinCondition>(condition))
        return AboutCharacter("IDS_PRE_OBJ_DEFEAT_CHAR_DESC", hunt->EnemyUid, database);
    // Any condition that isn't handled above and isn't about survival gets the text for defeating
    // all enemies.
    return Text(RecordCast<SurviveWinCondition>(condition) ? "IDS_PRE_OBJ_SURVIVE_ALL_DESC"
                                                           : "IDS_PRE_OBJ_DEFEAT_ALL_DESC");
}

/// A battle between players, which has no record, keeps them in its one phase.
const std::vector<std::shared_ptr<const BattleMechanic>>* MechanicsOf(const IBattleDataWrapper& battle) {
    // The result may be null, as for a battle that has a uid but no mechanics, so callers have to
    // test it. The phase is used only if the battle has neither mechanics nor a uid.
    if (battle.BattleMechanics() || battle.Uid() || battle.PhasesData().empty())
        return battle.BattleMechanics();
    return &battle.PhasesData().front()->BattleMechanicList;
}

/// Empty for a mechanic that is no limit.
std::string WithinLimit(const BattleMechanic* mechanic, const std::string& goal, bool isToEndure) {
    // The two kinds of sentence name the variable for the goal differently, so the name has to
    // change along with the key. A limit of 20 turns fills `loseCondition` in a battle to survive
    // and `winCondition` in others, with "20" as `numTurns` in both.
    const std::string_view name = isToEndure ? "loseCondition" : "winCondition";
    if (const auto* const turns = RecordCast<MatchLimitMechanic>(mechanic)) {
        return Text(isToEndure ? "IDS_PRE_OBJ_LOSE_MATCH_DESC" : "IDS_PRE_OBJ_WIN_MATCH_DESC",
                    {{name, goal}, {"numTurns", std::to_string(turns->NumberOfTurns)}});
    }
    if (const auto* const time = RecordCast<TimeLimitMechanic>(mechanic)) {
        return Text(isToEndure ? "IDS_PRE_OBJ_LOSE_TIME_DESC" : "IDS_PRE_OBJ_WIN_TIME_DESC",
                    {{name, goal}, {"numSeconds", std::to_string(time->TimeInSeconds)}});
    }
    return {};
}

}  // namespace

std::vector<std::string> BattleObjectiveTexts(const IBattleDataWrapper& battle,
                                              const IDatabaseService& database) {
    const auto win = battle.WinCondition();
    const std::string goal = WinText(win.get(), database);

    std::vector<std::string> lines;
    if (const auto* const mechanics = MechanicsOf(battle)) {
        for (const auto& mechanic : *mechanics) {
            // Each limit repeats the whole goal: a battle with a turn limit and a time limit gets
            // two lines. The pointer from the cast serves as the flag, which is true for a
            // condition to survive.
            std::string line = WithinLimit(mechanic.get(), goal, RecordCast<SurviveWinCondition>(win.get()));
            if (!line.empty()) lines.push_back(std::move(line));
        }
    }
    // Without a win condition, the damage text that `WinText` returns appears only inside a
    // limit's sentence, never on its own.
    if (lines.empty() && win && !RecordCast<DefeatAllEnemiesWinCondition>(win.get())) lines.push_back(goal);
    if (const auto* const ward =
            RecordCast<PlayerCharacterDefeatedDefeatCondition>(battle.DefeatCondition().get()))
        lines.push_back(AboutCharacter("IDS_PRE_OBJ_SURVIVE_CHAR_DESC", ward->CharacterUid, database));
    return lines;
}

std::string GemIconsOf(const MatchTilesGroup& group) {
    std::string icons;
    for (const auto& [color, types] : group.TilesDict) {
        // A colour without any types stands for its base tile, and would show no icon without this
        // case.
        if (types->empty()) icons += FontUtil::GetGemFontIconString(color, TileType::Base);
        for (const int number : *types) {
            const auto type = static_cast<TileType>(number);
            // These types have one icon whatever the colour, so a group that lists one of them
            // under two colours shows the same icon twice.
            const bool hasNoColor =
                type == TileType::Intel || type == TileType::Dummy || type == TileType::Morvokh;
            icons += hasNoColor ? FontUtil::GetGemFontIconString(type)
                                : FontUtil::GetGemFontIconString(color, type);
        }
    }
    return icons;
}

}  // namespace Havrel
