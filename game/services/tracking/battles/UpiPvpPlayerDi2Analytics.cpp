/*
 * Reports one player-versus-player match as a single event. SendPvpMatchEvent collects the
 * player's team, the enemy team as NPCs and a table of numbers, then adds texts about the
 * opponent. All of it is built inside the channel's Attempt, so an exception on the way is logged
 * and yields an empty id, and nothing is built while no service is open. The battle must carry its
 * report and the details an opponent profile, as both are dereferenced unchecked.
 */
#include "game/services/tracking/battles/UpiPvpPlayerDi2Analytics.h"

#include "core/errors/EnumName.h"
#include "data/BattleReportPayload.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/database/UidOf.h"
#include "game/services/tracking/channel/FriendlyName.h"
#include "game/services/tracking/characters/CharacterItems.h"
#include "models/battle/BattleModel.h"
#include "models/battle/characters/BattleCharacterModel.h"
#include "sdk/events/UpiPvpPlayer.h"

namespace Havrel {
namespace {

// Manual and autoplay synergies are added up here, so 3 and 2 are sent as 5, whereas the gameplay
// event keeps them apart.
OrderedDictionary<std::string, std::int32_t> GetGamePlayStats(const BattleReportPayload& report,
                                                              const PvpPlayerProfile& opponent,
                                                              const PvpMatchStart& start,
                                                              const BattleFacts& facts) {
    // The table holds 32-bit values while damage and duration may be wider. The cast does not
    // clamp, so a figure must be at most 2,147,483,647 to arrive unchanged.
    const auto cut = [](std::int64_t figure) { return static_cast<std::int32_t>(figure); };
    return {
        {"durationMs", cut(report.BattleDuration * 1000)},
        {"opponent_level_account", opponent.Level},
        {"opponent_pvp_trophies", opponent.TrophyNumber},
        {"delta_team_power_rating", facts.DeltaPowerRating},
        {"delta_pvp_trophies", start.DeltaTrophy},
        {"nb_synergy_triggered", facts.SynergyManualTrigger + facts.SynergyAutoplayTrigger},
        {"nb_tile_moves_executed", report.NbTileMovesExecuted},
        {"nb_tile_moves_executed_autoplay", report.NbTileMovesExecutedAutoplay},
        {"total_dmg_dealt", cut(report.PlayerDamageDealt)},
        {"total_dmg_dealt_powermoves", cut(report.PlayerPowerMoveDamageDealt)},
        {"total_dmg_dealt_synergies", cut(report.PlayerSynergyMoveDamageDealt)},
        {"blank_matches", report.NbBlankMatches},
        {"total_tiles_destroyed", report.NbTilesDestroyed},
        {"shuffles", report.NbShuffleExecuted},
    };
}

// Enemies are sent as unchanged NPCs in team order. Models of another class than
// BattleCharacterModel are passed over, so the list can be shorter than the team.
std::vector<Tracked::NpcUsage> GetNpcUsages(const BattleModel& battle, const CharacterItems& items) {
    std::vector<Tracked::NpcUsage> usages;
    for (const IBattleCharacterModel* const enemy : battle.EnemyTeam.All()) {
        if (!dynamic_cast<const BattleCharacterModel*>(enemy)) continue;
        usages.push_back(
            {Tracked::NpcChangeType::Unchanged, items.CreateNpcFromBattleCharacterModel(*enemy)});
    }
    return usages;
}

}  // namespace

UpiPvpPlayerDi2Analytics::UpiPvpPlayerDi2Analytics(Ref<TrackingChannel> channel, Ref<CharacterItems> items,
                                                   Ref<IDatabaseService> database)
    : TrackingFacade(std::move(channel)), _items(std::move(items)), _database(std::move(database)) {}

EventId UpiPvpPlayerDi2Analytics::SendPvpMatchEvent(const BattleModel& battle,
                                                    const PvpBattleDetails& details,
                                                    const PvpMatchStart& start, const BattleFacts& facts,
                                                    const EventId& itemAction) {
    return _channel->Attempt([&] {
        const PvpPlayerProfile& opponent = *details.OpponentProfile;
        // The player's team is listed with Strangers::Skip: a member missing from the roster is
        // left out with a warning, not described from the battle.
        Tracked::UpiPvpPlayer event{
            .RequestEpochMs = start.MatchmakingTimestamp,
            .Outcome = facts.As<Tracked::UpiPvpOutcome>(),
            .UsedUniquePlayerItems =
                _items->CreateUniquePlayerItemUsageList(battle, CharacterItems::Strangers::Skip),
            .UsedNpcs = GetNpcUsages(battle, *_items),
            .GameplayStats = GetGamePlayStats(*battle.BattleReportPayload, opponent, start, facts),
            .ItemActionUUID = itemAction};
        // The match id is set just when the battle's uid parses as a GUID. Otherwise the field
        // stays unset and the event is sent all the same.
        if (const auto match = Guid::TryParse(UidOf(details.BattleUid)))
            event.UpiPvpMatchUUID = Tracked::UUID::Create(*match);
        // Account 0 marks a bot. It decides both the opponent's id, "bot" in place of a number,
        // and the reason for the trigger, so the two texts agree.
        const bool isBot = opponent.AccountId == 0;
        CustomData data;
        // A league missing from the database gives empty text, not a failure. These texts keep
        // their case, unlike those of the gameplay event.
        data.Set("opponent_pvp_league", FriendlyNameOf(_database->Get<PvpLeagueData>(opponent.League.Uid)))
            .Set("difficulty_label", EnumName(start.Difficulty))
            .Set("opponentUUID", isBot ? "bot" : ToText(opponent.AccountId))
            .Set("reason_for_trigger", isBot ? "asynchronous_casual_pvp_bot" : "asynchronous_casual_pvp");
        return _channel->Send(std::move(event), std::move(data));
    });
}

}  // namespace Havrel
