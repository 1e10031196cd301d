/*
 * Turns a finished battle into events in two phases. `FillBattleTrackingDetailsAtStartup` saves in
 * `_start` what a PvP match looked like before it was played; `SendBattleEndTrackingEvent` then
 * gathers the facts and lets `Send` choose the events by the kind of battle details. Where an item
 * action is sent, it goes before the match or episode, which carries its id. `_start` holds one
 * battle at a time, so without the startup call a PvP match would be reported with the values of
 * an earlier one.
 */
#include "game/services/tracking/battles/BattleEndTracking.h"

#include "data/AbilityData.h"
#include "data/BasicBattleDetails.h"
#include "data/BattleReportPayload.h"
#include "data/BattleResults.h"
#include "data/FtueBattleDetails.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MatchmakingState.h"
#include "data/MissionData.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PowerMoveUsedData.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpConfig.h"
#include "data/PvpPlayerProfile.h"
#include "data/RaidBossBattleDetails.h"
#include "data/SynergyUsedData.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/tracking/battles/BattleTrackingHelper.h"
#include "game/services/tracking/channel/FriendlyName.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/pvp/MatchedOpponentModel.h"
#include "models/pvp/PvpModel.h"
#include "models/state/PlayerStateService.h"
#include "serialization/records/RecordType.h"

namespace Havrel {
namespace {

constexpr std::string_view RewardReason = "match3_battle";

/// How the events name a mission's battle.
struct MissionWords {
    // A view, like the other strings here, so the battle details must outlive this object.
    std::string_view MissionUid;
    std::optional<MissionDifficulty> Difficulty;
    std::string_view Context;
    std::string_view SubContext;
    std::string_view BattleType = "campaign";
};

// The node type is tested first. `Reputation` has the subcontext "reward" whatever the outcome,
// and types other than `Choice` fall under "campaign". For a choice the faction decides; one that
// is neither hero nor villain leaves context and subcontext empty, with the battle type at its
// default, "campaign".
MissionWords WordsOf(const LivingWorldBattleDetails& details, std::string_view outcome) {
    const auto words = [&](std::string_view context, std::string_view subContext,
                           std::string_view type = "campaign") {
        return MissionWords{details.MissionUid, details.Difficulty, context, subContext, type};
    };
    if (details.NodeType == LivingWorldNodeType::Reputation) return words("reputation_mission", "reward");
    if (details.NodeType != LivingWorldNodeType::Choice) return words("campaign", outcome);
    const auto isOf = [&](PseudoEnums::Faction faction) {
        return UidOf(details.FactionUid) == PseudoEnumConverter::GetUid(faction);
    };
    if (isOf(PseudoEnums::Faction::Hero)) return words("choice_mission_hero", outcome, "choice_mission_hero");
    if (isOf(PseudoEnums::Faction::Villain))
        return words("choice_mission_villain", outcome, "choice_mission_villain");
    return words("", "");
}

// Empty for kinds of battle that have no words here. PvP and raids are among them, but `Send` has
// dealt with those two before it asks. An ftue battle keeps the default type, "campaign".
std::optional<MissionWords> TryGetWords(const BattleDetailsBase& details, std::string_view outcome) {
    if (const auto* ftue = RecordCast<FtueBattleDetails>(&details))
        return MissionWords{ftue->MissionUid, ftue->Difficulty, "ftue", outcome};
    if (const auto* world = RecordCast<LivingWorldBattleDetails>(&details)) return WordsOf(*world, outcome);
    const auto* event = RecordCast<MissionEventBattleDetails>(&details);
    if (!event) return std::nullopt;
    if (event->EventType == MissionEventType::CharacterEvent)
        return MissionWords{event->MissionUid, event->Difficulty, "character_event", outcome,
                            "character_event"};
    return MissionWords{event->MissionUid, event->Difficulty, "challenge_event", outcome, "challenge"};
}

void WarnOfKind(const BattleDetailsBase& details) {
    HvLogger::LogHvWarning("Battle type not currently supported: " +
                           std::string(details.GetRecordType().FullName));
}

/// A battle that the player has fled has no results.
bool IsWon(const BattleModel& battle) { return battle.BattleResults && battle.BattleResults->BattleWon; }

// The order sets the priority: quitting outranks a timeout, and a timeout outranks the results, so
// a battle flagged as timed out is `TimesUp` even if `BattleWon` is set. The payload is read
// without a test and must be there.
TrackedBattleResult ResultOf(const BattleModel& battle, bool lostByTimeout) {
    if (battle.BattleReportPayload->HasQuit) return TrackedBattleResult::Quit;
    if (lostByTimeout) return TrackedBattleResult::TimesUp;
    return IsWon(battle) ? TrackedBattleResult::Victory : TrackedBattleResult::Defeat;
}

}  // namespace

BattleEndTracking::BattleEndTracking(Ref<TrackingChannel> channel, Ref<ItemActionDi2Analytics> itemActions,
                                     Ref<UpiGameplayEpisodeDi2Analytics> episodes,
                                     Ref<UpiPvpPlayerDi2Analytics> matches, Ref<PvpModel> pvp,
                                     Ref<PlayerStateService> state, Ref<IDatabaseService> database)
    : TrackingFacade(std::move(channel)),
      _itemActions(std::move(itemActions)),
      _episodes(std::move(episodes)),
      _matches(std::move(matches)),
      _pvp(std::move(pvp)),
      _state(std::move(state)),
      _database(std::move(database)) {}

void BattleEndTracking::FillBattleTrackingDetailsAtStartup(const BattleModel& battle) {
    // Done before the kind is known, so a battle that is not PvP also wipes the last match's
    // values.
    _start = {};
    const BattleDetailsBase* const details = battle.BattleDetails.get();
    if (RecordCast<FtueBattleDetails>(details) || RecordCast<BasicBattleDetails>(details))
        WarnOfKind(*details);
    const auto* const match = RecordCast<PvpBattleDetails>(details);
    if (!match) return;
    _channel->Attempt([&] {
        if (const auto matchmaking = _state->Get<MatchmakingState>())
            _start.MatchmakingTimestamp = matchmaking->CreationTimestamp;
        // Without a profile of his own the player counts as having 0 trophies.
        const int own = _pvp->PvpPlayerProfile() ? _pvp->PvpPlayerProfile()->TrophyNumber : 0;
        const int other = match->OpponentProfile->TrophyNumber;
        // Subtracted as doubles, because the difference of two ints could overflow before the cast
        // limits it. Own 1200 against 1350 gives -150.
        _start.DeltaTrophy = SaturatingCast<int>(static_cast<double>(own) - other);
        _start.Difficulty =
            MatchedOpponentModel::GetOpponentDifficulty(own, other, *_database->GetConfig<PvpConfig>());
        return std::nullopt;
    });
}

EventId BattleEndTracking::SendBattleEndTrackingEvent(const BattleModel& battle, const AmountsByUid& deltas,
                                                      bool lostByTimeout) {
    // A battle with no results counts as ended only if the player has quit. Otherwise, or without
    // details, nothing is gathered or sent.
    if (!battle.BattleDetails || !(battle.BattleResults || battle.BattleReportPayload->HasQuit))
        return std::nullopt;
    return _channel->Attempt([&] { return Send(battle, Gather(battle, lostByTimeout), deltas); });
}

// The power rating is the sum over the player's team less the enemy team's at its default
// strength: 300, 250 and 200 against 800 give -50, so a negative figure means that the player was
// the weaker side.
BattleFacts BattleEndTracking::Gather(const BattleModel& battle, bool lostByTimeout) const {
    BattleFacts facts{.Result = ResultOf(battle, lostByTimeout)};
    for (const IBattleCharacterModel* const member : battle.PlayerTeam.All())
        facts.DeltaPowerRating += member->GetPowerRating();
    facts.DeltaPowerRating -=
        battle.Data->GetEnemyTeamPowerRating(GetDefaultEnemyStrength(*battle.BattleDetails));
    // The conditional yields the counter itself, not a copy, so `++` raises one of the two.
    for (const auto& synergy : battle.BattleReportPayload->UsedSynergies)
        ++(synergy->IsManual ? facts.SynergyManualTrigger : facts.SynergyAutoplayTrigger);
    for (const auto& move : battle.BattleReportPayload->UsedPowerMoves) {
        // The two lists run in parallel: an entry in one belongs to the entry at the same index in
        // the other, so they must grow together.
        facts.PowerMovesUsed.push_back(FriendlyNameOf(_database->Get<AbilityData>(move->Uid)));
        facts.PowerMovesTimesUsed.push_back(move->Count);
    }
    return facts;
}

EventId BattleEndTracking::Send(const BattleModel& battle, const BattleFacts& facts,
                                const AmountsByUid& deltas) {
    const BattleDetailsBase& details = *battle.BattleDetails;
    if (const auto* match = RecordCast<PvpBattleDetails>(&details)) {
        // Rewards are sent only for a win here. After a loss the match goes out with no item
        // action id, and the deltas are not used.
        const EventId rewards = IsWon(battle) ? _itemActions->SendBattleEndRewardsEvent(
                                                    "casual_pvp", "pvpbattle", RewardReason, "", deltas)
                                              : std::nullopt;
        return _matches->SendPvpMatchEvent(battle, *match, _start, facts, rewards);
    }
    GameplayEpisode episode{.BattleSource =
                                std::string(BattleTrackingHelper::GetBattleSourceTrackingName(details))};
    // Leaves before the words are looked up, since raids have none and would end in a warning. No
    // item action is sent, and the deltas are not used.
    if (RecordCast<RaidBossBattleDetails>(&details)) {
        episode.BattleType = "guild_raid";
        episode.BattleId = OrEmpty(details.LocalizedBattleName);
        return _episodes->SendRaidEvent(episode, battle, facts);
    }
    // Asks the results for a win, not `facts.Result`, so a battle without results counts as
    // "defeat_compensation".
    const auto words = TryGetWords(details, IsWon(battle) ? "win" : "defeat_compensation");
    // Returns before the item action, so the deltas of an unsupported battle are not reported
    // here.
    if (!words) {
        WarnOfKind(details);
        return std::nullopt;
    }
    if (RecordCast<FtueBattleDetails>(&details)) episode.BattleSource = "ftue";
    episode.BattleType = words->BattleType;
    episode.Difficulty = words->Difficulty;
    episode.Mission = _database->Get<MissionData>(words->MissionUid);
    episode.BattleId = FriendlyNameOf(episode.Mission);
    // Goes out after a defeat too, unlike in PvP. `BattleId` has to be filled by now, as it is
    // passed along.
    episode.ItemAction = _itemActions->SendBattleEndRewardsEvent(words->Context, words->SubContext,
                                                                 RewardReason, episode.BattleId, deltas);
    return _episodes->SendBattleEndEvent(episode, battle, facts);
}

}  // namespace Havrel
