/*
 * Runs the guilds' raids against a boss. Each guild has a GuildBossStorage with its results, and
 * each player a GuildState with his energy refills and claimed tiers; both carry the tracking id
 * of their raid. No timer moves them on: a request that finds another raid present files the old
 * record away first. A battle costs energy at its start, its end passes the damage tier by tier to
 * DealRaidDamage, and each tier defeated there can then be claimed by the members.
 */
#include "stand-in/social/Raids.h"

#include <algorithm>
#include <limits>

#include "backend/services/guilds/storage/GetGuildOnlineStorages.h"
#include "data/ClaimRaidTierRewardRequest.h"
#include "data/ClaimRaidTierRewardResponse.h"
#include "data/GetGuildStorageRequest.h"
#include "data/GetGuildStorageResponse.h"
#include "data/GuildBossStorage.h"
#include "data/GuildRaidBossBattleEndRequest.h"
#include "data/GuildRaidBossBattleEndResponse.h"
#include "data/GuildRaidBossBattleStartRequest.h"
#include "data/GuildRaidBossBattleStartResponse.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/GuildState.h"
#include "data/RaidBossResult.h"
#include "data/RaidBossTierContributions.h"
#include "data/RaidDamageContribution.h"
#include "data/RaidState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/raids/RaidProgress.h"
#include "data/raids/RaidRanking.h"
#include "data/raids/RaidTiers.h"
#include "stand-in/battles/Battles.h"
#include "stand-in/chat/Chat.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/social/Guild.h"
#include "stand-in/social/Social.h"
#include "stand-in/world/Commands.h"

namespace StandIn {
namespace {

using namespace WebServices;

constexpr std::string_view GuildEnergy = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::GuildEnergy);

/// Null between two raids.
std::shared_ptr<const GuildRaidBossEvent> PresentRaid(Call& call) {
    // If several raids are live at once, the first of the list counts everywhere in this code.
    const auto raids = LiveEvents<GuildRaidBossEvent>(call);
    return raids.empty() ? nullptr : raids.front();
}

/// Moves the raid that is over to the history, and begins the present one.
GuildBossStorage& Advance(Call& call, GuildBossStorage& storage) {
    // Afterwards there is an active boss exactly if a raid is present. Filing away comes first,
    // because the exchange leaves the null that lets the next step begin a new record. If "A" is
    // stored and "B" is live, "A" goes to the history and an empty record for "B" takes its place.
    // A second call during the same raid changes nothing.
    const auto raid = PresentRaid(call);
    if (storage.ActiveRaidBoss && (!raid || raid->TrackingId != storage.ActiveRaidBoss->EventTrackingId))
        storage.RaidBossHistory.push_back(std::exchange(storage.ActiveRaidBoss, nullptr));
    if (raid && !storage.ActiveRaidBoss) {
        storage.ActiveRaidBoss = CreateEmptyHistory();
        storage.ActiveRaidBoss->EventTrackingId = raid->TrackingId;
    }
    return storage;
}

// The storage is a shared document named by the guild's id in decimal. Fetch it through here, so
// that it is brought up to the present raid before it is read or changed.
GuildBossStorage& StorageOf(Call& call, const Guild& guild) {
    return Advance(call, call.Shared<GuildBossStorage>(std::to_string(guild.Id)));
}

// The dereference relies on Require not returning when its condition is false.
Guild& RequireGuild(Call& call) {
    Guild* const guild = GuildOf(call, call.AccountId);
    Require(guild != nullptr, "NotInGuild");
    return *guild;
}

// Brings the caller's own raid state up to the present raid, then tops up his energy. One former
// raid is kept, so filing away a state replaces the one before it, and with it any tiers still
// unclaimed there.
void RefillEnergy(Call& call, Wallet& wallet) {
    GuildState& state = call.Own<GuildState>();
    const auto raid = PresentRaid(call);
    if (state.CurrentRaidState && (!raid || raid->TrackingId != state.CurrentRaidState->EventTrackingId))
        state.PreviousRaidState = std::exchange(state.CurrentRaidState, nullptr);
    if (!raid) return;

    std::int64_t wanted = raid->StartingEnergy;
    if (state.CurrentRaidState) {
        // The lower bound of one minute keeps the division below from dividing by zero.
        const std::int64_t period = std::max(raid->EnergyRefresRateInMinutes, 1) * std::int64_t{60'000};
        const std::int64_t periods = (call.Now - state.CurrentRaidState->LastEnergyRefreshTimestamp) / period;
        // Moves on by whole periods instead of to the present time, so that a begun period isn't
        // lost. With 30 minutes a period and 75 minutes gone, two periods count, the timestamp
        // moves by 60 minutes, and the other 15 count towards the next.
        state.CurrentRaidState->LastEnergyRefreshTimestamp += periods * period;
        wanted = std::min<std::int64_t>(wallet.Amount(GuildEnergy) + periods, raid->MaximumEnergy);
    } else {
        // The first refill in this raid: he is brought to the starting energy, and the periods
        // count from now.
        state.CurrentRaidState = std::make_shared<RaidState>();
        state.CurrentRaidState->EventTrackingId = raid->TrackingId;
        state.CurrentRaidState->EventStartTime = state.CurrentRaidState->LastEnergyRefreshTimestamp =
            call.Now;
    }
    // Grants the difference and takes nothing away. With 4 held, 3 periods gone and a maximum of
    // 5, wanted is 5 and 1 is granted. Who holds more than wanted keeps it.
    wallet.Grant(GuildEnergy, std::max<std::int64_t>(wanted - wallet.Amount(GuildEnergy), 0));
}

void GetStorage(Call& call, const GetGuildStorageRequest&, GetGuildStorageResponse& response) {
    response.GuildBossStorage = std::make_shared<GuildBossStorage>();
    if (const Guild* const guild = GuildOf(call, call.AccountId)) {
        *response.GuildBossStorage = StorageOf(call, *guild);
        Wallet wallet(call, response);
        RefillEnergy(call, wallet);
    } else {
        // Without a guild the caller still sees the present raid, in a storage made for this
        // answer alone. His energy isn't refilled.
        Advance(call, *response.GuildBossStorage);
    }
    // Taken last, so that it shows what RefillEnergy has changed.
    response.GuildState = Snapshot<GuildState>(call);
}

void GetPublishedStorages(Call& call, const GetGuildOnlineStoragesBody& body,
                          GetGuildOnlineStoragesResponse& response) {
    for (const std::int64_t guildId : body.guildIdList) {
        // Each guild asked for gets an entry. One that has no boss storage yet is listed without
        // storages.
        auto& published = response.collectionData.emplace_back(GuildOnlineCollectionData{guildId});
        if (auto* const storage = call.Find<GuildBossStorage>(Call::Everybody, std::to_string(guildId)))
            published.storages.emplace_back(GuildOnlineStorageData{"boss"})
                .content.Set("content", ToDocumentText(Advance(call, *storage)));
    }
}

// Pays one tier per call, the lowest that the caller hasn't claimed yet. The raid may be the
// present one or one that is over, so his state, the guild's result and the event are each looked
// up by the tracking id.
void ClaimRaidTier(Call& call, const ClaimRaidTierRewardRequest& request,
                   ClaimRaidTierRewardResponse& response) {
    const auto isAskedFor = [&](const auto& held) {
        return held && held->EventTrackingId == request.EventTrackingId;
    };
    const GuildState& own = call.Own<GuildState>();
    // The previous state is taken here without a look at its id, as is the active boss below. The
    // first Require therefore checks both again, and that they aren't null.
    const auto state = isAskedFor(own.CurrentRaidState) ? own.CurrentRaidState : own.PreviousRaidState;
    const GuildBossStorage& storage = StorageOf(call, RequireGuild(call));
    const auto past = std::ranges::find_if(storage.RaidBossHistory, isAskedFor);
    const auto result = past == storage.RaidBossHistory.end() ? storage.ActiveRaidBoss : *past;
    const auto events = LiveEvents<GuildRaidBossEvent>(
        call, past == storage.RaidBossHistory.end() ? Temporality::Present : Temporality::Past);
    const auto event = std::ranges::find(events, request.EventTrackingId, &GuildRaidBossEvent::TrackingId);
    Require(isAskedFor(state) && isAskedFor(result) && event != events.end(), "FailedToFindState");
    // Tiers below the current one are defeated. With the current tier at 3, tiers 0, 1 and 2 can
    // be claimed, and a next tier of 3 is refused.
    Require(state->NextTierToClaim < result->CurrentTierZeroBased, "NothingToClaim");

    // The pointer leads to the same RaidState that the caller's GuildState holds, so the step
    // shows in the snapshot below and the next claim gets the next tier.
    const int tier = state->NextTierToClaim++;
    // Rewards count ranks from 1. If GetRank gives a negative number, the rank is 0 or less: the
    // caller then gets the reward for the largest possible rank, and no guild points.
    const int rank = RaidRanking(GetContributions(*result, tier)).GetRank(call.AccountId) + 1;
    const auto& reward = (*event)->RewardList->GetRewardsForTier(tier).GetRewardForRank(
        rank > 0 ? rank : std::numeric_limits<int>::max());
    Wallet wallet(call, response);
    for (const RewardObject& item : reward.Rewards)
        wallet.Grant(item.Resource.Reference()->Uid, item.Amount);
    response.EventTrackingId = request.EventTrackingId;
    response.GuildPointsEarned = rank > 0 ? reward.GuildPoints : 0;
    response.GuildState = Snapshot<GuildState>(call);
}

void StartBattle(Call& call, const GuildRaidBossBattleStartRequest& request,
                 GuildRaidBossBattleStartResponse& response) {
    const auto raid = PresentRaid(call);
    // Whatever the field is called, the client sends the uid of the boss's progression in it.
    Require(raid && raid->GuildRaidBossProgressionReference.Reference()->Uid == request.EventTrackingId,
            "FailedToFindRaidEvent");
    // Called for its check alone. Energy is spent last, so a start that is refused here costs
    // none.
    RequireGuild(call);
    Wallet(call, response).Spend(GuildEnergy, 1);
}

void EndBattle(Call& call, const GuildRaidBossBattleEndRequest& request, GuildRaidBossBattleEndResponse&) {
    OpenedWith<GuildRaidBossBattleStartRequest>(call);
    const Guild* const guild = GuildOf(call, call.AccountId);
    const auto result = guild ? StorageOf(call, *guild).ActiveRaidBoss : nullptr;
    // If the raid has ended or the caller has left his guild during the battle, the damage is
    // dropped without an error. Here the id is compared with the raid's tracking id, unlike at the
    // start.
    if (!result || result->EventTrackingId != request.EventTrackingId) return;
    int tier = request.StartingTierIndex;
    // The entries belong to consecutive tiers: 300 and 500 from tier 2 on hit tiers 2 and 3. The
    // order matters, since a hit on a tier above the guild's current one is ignored.
    for (const int damage : request.DamageDealtPerTier)
        DealRaidDamage(call, damage, tier++);
}

}  // namespace

void DealRaidDamage(Call& call, int damage, std::optional<int> tier) {
    const Guild& guild = RequireGuild(call);
    const auto raid = PresentRaid(call);
    Require(raid != nullptr, "FailedToFindState");
    // A raid is present, so StorageOf has left an active boss here, and the pointer isn't null.
    RaidBossResult& result = *StorageOf(call, guild).ActiveRaidBoss;
    const auto progression = raid->GuildRaidBossProgressionReference.GetData(call.Design());
    const int hit = tier.value_or(result.CurrentTierZeroBased);
    const auto health = GetTierHealth(*progression, hit, call.Design());
    // This also ends the recursion: when nothing is left of the damage, or when there is no health
    // for a further tier.
    if (!health || damage <= 0 || hit < 0 || hit > result.CurrentTierZeroBased) return;
    const bool isUp = hit == result.CurrentTierZeroBased;
    // Must be worked out before the hit is credited below, or the hit would count against itself.
    // A tier that is already defeated needs nothing more.
    const int left = isUp ? *health - GetTotalDamageDoneToCurrentTier(result) : 0;

    // Fills the list up to the tier hit, so that the index below exists.
    while (std::ssize(result.ContributionsPerTier) <= hit)
        result.ContributionsPerTier.push_back(std::make_shared<RaidBossTierContributions>());
    auto& own = result.ContributionsPerTier[hit]->AccountIdToDamageContribution.GetOrAdd(call.AccountId);
    const auto contribution = std::make_shared<RaidDamageContribution>();
    // One hit credits at most the tier's full health, even if less was needed. With 1000 health
    // and 800 done, a hit of 500 credits 500 here, and the 300 beyond the missing 200 go on to the
    // next tier.
    contribution->DamageDone = (own ? own->DamageDone : 0) + std::min(damage, *health);
    contribution->TimestampMs = call.Now;
    own = contribution;
    result.LastDamageDoneSinceStartDurationMs = raid->Actual.Elapsed();
    // A hit that exactly matches what is left defeats the tier. For an earlier tier left is 0, so
    // its whole damage passes on.
    if (damage < left) return;

    if (isUp) {
        // The message carries the number of the tier just defeated, and the increment comes after
        // it is read. It must happen before the recursive call, which aims at the current tier.
        const LooseMap payload{{"sa", call.AccountId}, {"t", std::int64_t{result.CurrentTierZeroBased++}}};
        PostSystemMessage(call, guild.Channel(), "Havrel.guild.raidTierDefeated",
                          FromJsonValue<GameServerMap>(payload));
    }
    DealRaidDamage(call, damage - left);
}

void AddRaidCommands(Commands& commands) {
    commands.Add(GetStorage);
    commands.Add(ClaimRaidTier);
    commands.Web.Add<GetGuildOnlineStorages>(GetPublishedStorages);
    commands.Battles.Add(StartBattle);
    commands.Battles.Add(EndBattle);
}

}  // namespace StandIn
