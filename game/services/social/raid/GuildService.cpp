/*
 * Connects the raids of the guild with the server: it asks for the boss storage, claims the
 * rewards of defeated tiers one after another and scores other guilds. The task of GetGuildStorage
 * carries no data; the storage arrives in HandleServerResponse, which the constructor hooks to the
 * dispatcher and which fills RaidModel. Requests are spaced by the time of the last one, but a
 * forced call, a change of guild or a finished battle lets the next one through.
 */
#include "game/services/social/raid/GuildService.h"

#include <algorithm>
#include <fmt/format.h>
#include <set>

#include "data/BattleEndResponse.h"
#include "data/ClaimRaidTierRewardRequest.h"
#include "data/ClaimRaidTierRewardResponse.h"
#include "data/GetGuildStorageRequest.h"
#include "data/GetGuildStorageResponse.h"
#include "data/GuildBossStorage.h"
#include "data/GuildState.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/raids/RaidProgress.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/tasks/Forget.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// Null when the guild has none that can be read, as one that has never fought.
std::shared_ptr<const GuildBossStorage> ReadBossStorage(
    const WebServices::GuildOnlineCollectionData& published) {
    const auto storage = std::ranges::find(published.storages, GuildService::BossStorageKey,
                                           &WebServices::GuildOnlineStorageData::key);
    const LooseValue* const content =
        storage == published.storages.end() ? nullptr : storage->content.Find("content");
    if (!content) return nullptr;
    try {
        // The content is a JSON text held within a loose value, so the text is taken out first and
        // the storage is then read from it.
        return TirroSerializerInterop::ReadJson<std::shared_ptr<const GuildBossStorage>>(
            OvrinNet::FromJsonValue<std::string>(*content));
    } catch (const Exception& failure) {
        // An unreadable storage costs only a warning, so UpdateScores can go on with the other
        // guilds.
        HvLogger::LogHvWarning(
            fmt::format("The boss storage of guild {} can't be read: {}", published.guildId, failure.what()));
        return nullptr;
    }
}

/// Cancelled when the popup goes without calling back, or never comes.
Task<> Shown(const Handler<GuildRaidClaimRewardModel, Handler<>>& show,
             const GuildRaidClaimRewardModel& reward) {
    const TaskCompletionSource<> closed;
    // The callback holds its own copy of the source, so it can still end the task after this
    // function has returned.
    show(reward, [closed] { closed.TrySetResult(); });
    return closed.Task();
}

}  // namespace

GuildService::GuildService(Ref<Context> root, Ref<FimbrelService> events, Ref<ServerDispatcher> dispatcher,
                           Ref<PlayerStateService> states, Ref<SocialManager> social)
    : _root(std::move(root)),
      _events(std::move(events)),
      _dispatcher(std::move(dispatcher)),
      _states(std::move(states)),
      _social(std::move(social)) {
    _dispatcher->OnResponse<GetGuildStorageResponse>() += Bind<&GuildService::HandleServerResponse>(this);
    // The last answer doesn't have what he has dealt.
    _dispatcher->OnResponse<BattleEndResponse>() +=
        {this, [this](const BattleEndResponse&) { _lastRun = 0; }};
    // Forced, as the time limit could otherwise swallow the refresh just after a tier has fallen.
    _social->GetModel<GuildModel>().OnTierDefeated += {this, [this] { Forget(GetGuildStorage(true)); }};
}

GuildService::RaidEvent GuildService::GetActiveRaidBossEvent() const {
    const auto present = _events->GetEvents<GuildRaidBossEvent>(Temporality::Present);
    // If several are present at once, the first one counts.
    return present.empty() ? nullptr : present.front();
}

GuildService::RaidEvent GuildService::GetNextRaidBossEvent() const {
    const auto future = _events->GetEvents<GuildRaidBossEvent>(Temporality::Future);
    // The service's order isn't relied on here. The minimum of an empty list is undefined, so that
    // case is handled first.
    return future.empty()
               ? nullptr
               : std::ranges::min(future, {}, [](const auto& event) { return event->Actual.BeginIn(); });
}

std::vector<GuildService::RaidEvent> GuildService::GetPastRaidBossEvents() const {
    return _events->GetEvents<GuildRaidBossEvent>(Temporality::Past);
}

int GuildService::GetMaximumGuildEnergy() const {
    const RaidEvent event = GetActiveRaidBossEvent();
    // No energy while the raid ramps down, although its event is still among the present ones.
    return event && !event->IsInRampDown() ? event->MaximumEnergy : 0;
}

std::optional<std::string> GuildService::GetRewardToClaim() const {
    const auto* const raid =
        _states->HasState<GuildState>() ? RaidModel.GetRaidToClaim(*_states->Get<GuildState>()) : nullptr;
    return raid ? std::optional(raid->Event->TrackingId) : std::nullopt;
}

Task<> GuildService::GetGuildStorage(bool forced) {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampSeconds();
    const auto& guild = _social->GetModel<GuildModel>().Guild();
    const std::int64_t guildId = guild ? guild->Id : 0;
    // Having no guild counts as 0, so leaving one is a move too: from guild 7 to none gives true
    // once, and false on the next call.
    const bool hasMoved = std::exchange(_guildOfLastRun, guildId) != guildId;
    // A call that is held back ends like one that has succeeded, so the caller can't tell that no
    // request was sent.
    if (!forced && !hasMoved && now - _lastRun < MinSecondsBetweenCalls) return CompletedTask();
    // Set before sending, so calls made while the answer is on its way are held back as well. A
    // request that fails counts too.
    _lastRun = now;
    // The model still holds the raids of the former guild, and this marks them as outdated until
    // the new data comes.
    if (hasMoved) RaidModel.Invalidate();
    GetGuildStorageRequest request;
    request.StorageKey = BossStorageKey;
    return _dispatcher->Send(request, {.RetryCount = RequestRetryCount});
}

Task<std::optional<int>> GuildService::GetHealthLeft(std::string eventTrackingId, int tier) {
    try {
        co_await GetGuildStorage(true);
    } catch (const Exception&) {
        // The dispatcher has reported it.
    }
    // Read only after the wait, as an answer replaces the active raid. After a failed request, the
    // last known raid is used.
    const auto& raid = RaidModel.ActiveRaidBoss();
    const bool isStillUp =
        raid && raid->Event->TrackingId == eventTrackingId && raid->Result->CurrentTierZeroBased == tier;
    // Nothing is returned when the raid is over or another tier has been reached, so the health of
    // a different tier is never passed off as this one's.
    co_return isStillUp ? raid->HealthLeft(*_root->GetBinding<IDatabaseService>()) : std::nullopt;
}

Task<> GuildService::ClaimRewards(Handler<GuildRaidClaimRewardModel, Handler<>> show) {
    // All calls share _claim, so a second call made while a claim is running leaves at once
    // instead of asking for the same tier.
    while (_claim.IsCompleted() && show.CanRun()) {
        // Asked again in each round, since ClaimReward stores the guild state of the reply, from
        // which the next tier is read.
        const auto raid = GetRewardToClaim();
        if (!raid) break;
        _claim = ClaimReward(*raid, show);
        // False means that there was no reply or nothing to hand out. Going on could ask for the
        // same tier again and again.
        if (!co_await _claim) break;
    }
}

// The arguments are taken by value, as the coroutine still needs them after a wait, when the
// caller's own may be gone.
Task<bool> GuildService::ClaimReward(std::string eventTrackingId,
                                     Handler<GuildRaidClaimRewardModel, Handler<>> show) {
    ClaimRaidTierRewardRequest request;
    request.EventTrackingId = std::move(eventTrackingId);
    const auto reply = (co_await _dispatcher->Send(request)).Data;
    if (!reply) co_return false;
    // Stored before the checks below, so the state is updated even when the reply brings no
    // resources.
    _states->Set(reply->GuildState);
    const auto* const raid = RaidModel.GetEventModelByTrackingId(reply->EventTrackingId);
    if (!raid || OrEmpty(reply->DeltaResources).empty()) co_return false;

    const auto spending = _root->GetBinding<Spending>();
    // The state in the reply already counts this claim: after tier 2, nextTier is 3, and the popup
    // is given 3 - 1 = 2.
    const int nextTier = GetNextTierToClaimForEvent(*reply->GuildState, reply->EventTrackingId);
    // Taken before the popup, as raid points into RaidModel and a storage answer during the wait
    // could leave it dangling. The popup gets a copy, and nothing after the wait uses the pointer.
    const auto boss = PseudoEnumConverter::ToPseudoEnum<PseudoEnums::RaidBoss>(
        raid->Event->GuildRaidBossProgressionReference.Reference());
    try {
        co_await Shown(show, {*raid, nextTier - 1, spending->ToRewards(*reply->DeltaResources)});
    } catch (const OperationCanceledException&) {
        // Nobody was there to show it.
    }
    // Applied once the popup has closed or been cancelled, so the reward is booked even if nobody
    // has seen it.
    const Receipt receipt = spending->ApplyReply(*reply, ClientContext::Guild);
    _root->GetBinding<ItemActionDi2Analytics>()->SendRaidBossDefeatedEvent(
        reply->EventTrackingId, receipt.Deltas,
        fmt::format("{}_{}", PseudoEnumConverter::GetName(boss), nextTier));
    co_return true;
}

Task<> GuildService::UpdateScores(GuildList guilds) {
    // The same guild may be there twice, as a suggestion and with an invitation.
    std::set<std::int64_t> guildIds;
    for (const auto& guild : guilds)
        guildIds.insert(guild->Id);
    // One call asks for the storages of all these guilds, and the answers are matched by id below.
    const auto storages = co_await _social->GetManager<GuildManager>().GetGuildOnlineStorages(
        {guildIds.begin(), guildIds.end()}, {std::string(BossStorageKey)});
    for (const auto& guild : guilds) {
        const auto published =
            std::ranges::find(storages, guild->Id, &WebServices::GuildOnlineCollectionData::guildId);
        const auto storage = published == storages.end() ? nullptr : ReadBossStorage(*published);
        // A guild without a readable storage keeps the score that it has.
        if (!storage) continue;
        // A model for this guild alone, so that RaidModel keeps the raids of the player's own
        // guild. SetData still writes to the shared player table, so the GuildPoints of these
        // members change as well.
        GuildRaidModel raids(*this);
        raids.SetData(*storage);
        guild->SetScore(raids.TotalGuildPoints());
    }
}

PlayerTable& GuildService::Players() const { return _social->Players; }

void GuildService::HandleServerResponse(const GetGuildStorageResponse& response) {
    // Comes before the validity check, as the deltas are read at the end in either case.
    const Receipt receipt = _root->GetBinding<Spending>()->ApplyReply(response, ClientContext::Guild);
    if (IsValid(response)) {
        // First, as those who hear of the model ask what there is to claim.
        _states->Set(response.GuildState);
        RaidModel.SetData(*response.GuildBossStorage);
        // Without a guild, only the model is updated. The score has to wait for SetData, which
        // sums up the points.
        if (const auto guild = _social->GetModel<GuildModel>().Guild())
            guild->SetScore(RaidModel.TotalGuildPoints());
    }
    // Only a gain of energy is reported: a currency missing from the deltas counts as 0, and a
    // loss is below that.
    if (GetValueOr(receipt.Deltas, PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::GuildEnergy), 0) >
        0)
        _root->GetBinding<ItemActionDi2Analytics>()->SendEnergyRefillEvent("guild", "guild_energy_refresh",
                                                                           receipt.Deltas);
}

}  // namespace Havrel
