/*
 * Turns a finished or skipped battle into one gameplay event, made of typed fields and a set of
 * custom texts. For a battle that was played, DescribePlay fills the texts and SendPlayed adds the
 * team, duration and outcome; a mission's end puts combos, special tiles and the bonus in between.
 * An autowin has no battle to read, so it builds a shorter set of its own. Each public method
 * works inside the channel's Attempt, so nothing is computed while no service is open, and an
 * exception ends as a log entry and an empty id.
 */
#include "game/services/tracking/battles/UpiGameplayEpisodeDi2Analytics.h"

#include <fmt/ranges.h>

#include "core/errors/EnumName.h"
#include "data/BattleReportPayload.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/RewardBonusData.h"
#include "data/database/UidOf.h"
#include "game/services/tracking/channel/FriendlyName.h"
#include "game/services/tracking/characters/CharacterItems.h"
#include "models/battle/BattleModel.h"
#include "models/requirements/RequirementTexts.h"
#include "sdk/events/UpiGameplayEpisode.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// Changes the values and leaves the keys alone. It runs before Send adds "collectedEnvironment",
// so the environment's text keeps its case.
CustomData InLowerCase(CustomData data) {
    for (auto& [key, value] : data.Entries)
        value = ToLower(value);
    return data;
}

// Without a difficulty the text is empty, so "difficulty_mode" is still sent, with an empty value.
std::string DifficultyText(const GameplayEpisode& episode) {
    return episode.Difficulty ? EnumName(*episode.Difficulty) : "";
}

// Packs a whole map into one text under a single key, as a JSON object: size 3 counted twice and
// size 4 once become the members "3" with 2 and "4" with 1. When nothing was counted, the key is
// left out and a warning is logged.
void SetCounts(CustomData& data, const std::string& key, const auto& counts, auto nameOf) {
    if (counts.empty())
        return HvLogger::LogWarning("Current key " + key + " is null fror UpiGameplayEpisode event");
    LooseMap json;
    for (const auto& [kind, count] : counts)
        json.Set(nameOf(kind), count);
    data.Set(key, ToJson(LooseValue(std::move(json))));
}

}  // namespace

UpiGameplayEpisodeDi2Analytics::UpiGameplayEpisodeDi2Analytics(Ref<TrackingChannel> channel,
                                                               Ref<CharacterItems> items,
                                                               Ref<IDatabaseService> database)
    : TrackingFacade(std::move(channel)), _items(std::move(items)), _database(std::move(database)) {}

EventId UpiGameplayEpisodeDi2Analytics::SendBattleEndEvent(const GameplayEpisode& episode,
                                                           const BattleModel& battle,
                                                           const BattleFacts& facts) {
    // The lambda captures by reference, which is sound because Attempt runs it before returning;
    // it could not be queued for later as it stands.
    return _channel->Attempt([&] {
        const BattleReportPayload& report = *battle.BattleReportPayload;
        CustomData data = DescribePlay(episode, battle, facts, false);
        SetCounts(data, "combos", report.NbComboExecuted, [](int size) { return ToText(size); });
        SetCounts(data, "special_tiles", report.NbSpecialTilesExecuted,
                  [](TileType type) { return EnumName(type); });
        SetBonusCustomData(data, episode);
        return SendPlayed(episode, battle, facts, std::move(data));
    });
}

// A raid reports neither combos, special tiles nor a bonus, and DescribePlay drops the difficulty
// for it.
EventId UpiGameplayEpisodeDi2Analytics::SendRaidEvent(const GameplayEpisode& episode,
                                                      const BattleModel& battle, const BattleFacts& facts) {
    return _channel->Attempt(
        [&] { return SendPlayed(episode, battle, facts, DescribePlay(episode, battle, facts, true)); });
}

// Nothing was fought, so the duration is 0, the outcome a fixed win, and no list of used
// characters is filled in. The bonus is still described, since it depends on the mission and not
// on the battle.
EventId UpiGameplayEpisodeDi2Analytics::SendAutowinEvent(const GameplayEpisode& episode, int nbAutowinsUsed,
                                                         int nbAutowinsLeft) {
    return _channel->Attempt([&] {
        CustomData data;
        data.Set("roundType", "mission")
            .SetFlag("has_already_won", true)
            .SetFlag("is_autowin", true)
            .SetNumber("nb_battle_autowin", nbAutowinsUsed)
            .SetNumber("nb_auto_win_left", nbAutowinsLeft)
            .Set("level_name", episode.BattleId)
            .Set("battle_source", episode.BattleSource)
            .Set("battle_type", episode.BattleType)
            .Set("difficulty_mode", DifficultyText(episode));
        SetBonusCustomData(data, episode);
        return _channel->Send(Tracked::UpiGameplayEpisode{.DurationMs = 0,
                                                          .Outcome = Tracked::UpiGameplayOutcomeType::Win,
                                                          .ItemActionUUID = episode.ItemAction},
                              InLowerCase(std::move(data)));
    });
}

CustomData UpiGameplayEpisodeDi2Analytics::DescribePlay(const GameplayEpisode& episode,
                                                        const BattleModel& battle, const BattleFacts& facts,
                                                        bool isRaid) const {
    // The report is dereferenced unchecked here and in SendPlayed, so the battle must already
    // carry one.
    const BattleReportPayload& report = *battle.BattleReportPayload;
    CustomData data;
    data.Set("roundType", isRaid ? "raid" : "mission")
        .SetNumber("stars_won", report.NumBattleStarEarned)
        .SetFlag("has_already_won", battle.HasPreviouslyWonBattle)
        .SetFlag("is_autowin", false)
        .Set("level_name", episode.BattleId)
        .Set("battle_source", episode.BattleSource)
        .Set("battle_type", episode.BattleType);
    if (!isRaid) data.Set("difficulty_mode", DifficultyText(episode));
    // The two power move lists are read side by side: moves A and B used 2 and 1 times give "A_B"
    // and "2_1". Both vectors must therefore keep the same order and length. With no moves used,
    // both texts are empty.
    data.SetFlag("has_guest_character", _items->HasGuestCharacter(battle))
        .SetNumber("delta_team_power_rating", facts.DeltaPowerRating)
        .SetNumber("nb_synergy_manual_trigger", facts.SynergyManualTrigger)
        .SetNumber("nb_synergy_autoplay_trigger", facts.SynergyAutoplayTrigger)
        .SetNumber("nb_tile_moves_executed", report.NbTileMovesExecuted)
        .SetNumber("nb_tile_moves_executed_autoplay", report.NbTileMovesExecutedAutoplay)
        .SetNumber("player_total_dmg_dealt", report.PlayerDamageDealt)
        .SetNumber("player_total_power_move_dmg_dealt", report.PlayerPowerMoveDamageDealt)
        .SetNumber("player_total_synergy_move_dmg_dealt", report.PlayerSynergyMoveDamageDealt)
        .SetNumber("blank_matches", report.NbBlankMatches)
        .SetNumber("total_tiles_destroyed", report.NbTilesDestroyed)
        .SetNumber("nb_shuffle", report.NbShuffleExecuted)
        .Set("power_move_used_list", fmt::to_string(fmt::join(facts.PowerMovesUsed, "_")))
        .Set("power_move_nb_times_used_list", fmt::to_string(fmt::join(facts.PowerMovesTimesUsed, "_")));
    return data;
}

void UpiGameplayEpisodeDi2Analytics::SetBonusCustomData(CustomData& data,
                                                        const GameplayEpisode& episode) const {
    // The bonus hangs on one difficulty of one mission, so both must be known to look it up. At
    // each missing link the method returns without setting a key, and the event goes out without a
    // bonus.
    if (!episode.Mission || !episode.Difficulty) return;
    const Mission* const mission = episode.Mission->ContentByDifficulty.FindObject(*episode.Difficulty);
    const auto bonus = mission ? _database->Get<RewardBonusData>(UidOf(mission->RewardBonusData)) : nullptr;
    if (!bonus) return;
    // Despite its key, "bonus_requirement_met" carries the text of the bonus's requirements, not
    // whether they were fulfilled.
    data.Set("bonus_name", FriendlyNameOf(bonus))
        .Set("bonus_requirement_met",
             GetRequirementsLocalization(OrEmpty(bonus->Requirements), *_database, false));
}

// Shared last step for missions and raids. Team members unknown to the roster are described from
// the battle itself, so they still appear in the list.
EventId UpiGameplayEpisodeDi2Analytics::SendPlayed(const GameplayEpisode& episode, const BattleModel& battle,
                                                   const BattleFacts& facts, CustomData data) {
    Tracked::UpiGameplayEpisode event{
        .UsedUniquePlayerItems =
            _items->CreateUniquePlayerItemUsageList(battle, CharacterItems::Strangers::Describe),
        .DurationMs = static_cast<std::int32_t>(battle.BattleReportPayload->BattleDuration * 1000),
        .Outcome = facts.As<Tracked::UpiGameplayOutcomeType>(),
        .ItemActionUUID = episode.ItemAction};
    // Lower casing comes last so that it covers every text set on the way, including the names
    // inside the JSON of SetCounts.
    return _channel->Send(std::move(event), InLowerCase(std::move(data)));
}

}  // namespace Havrel
