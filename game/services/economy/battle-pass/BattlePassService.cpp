/*
 * Works out where the player stands in the current battle pass and carries out what he does with
 * it: claiming and skipping tiers, buying a pass, completing the trial. Each action takes a
 * `Standing`, refuses without a request what that rules out, and otherwise goes through
 * `Spending::Send`, whose callback applies the reply. The pass state lives in `EventsState` within
 * the `PlayerStateService`, and `StandingChanged` announces a new one. Beside the actions,
 * `TryBeginSeason` follows the live events and replaces the state of a past season.
 */
#include "game/services/economy/battle-pass/BattlePassService.h"

#include <cstdint>
#include <fmt/format.h>
#include <string>

#include "data/BattlePassBuyBattlePassRequest.h"
#include "data/BattlePassBuyBattlePassResponse.h"
#include "data/BattlePassClaimRewardRequest.h"
#include "data/BattlePassCompleteTrialRequest.h"
#include "data/BattlePassSkipTierRequest.h"
#include "data/BattlePassState.h"
#include "data/BattlePassTierState.h"
#include "data/EventsState.h"
#include "data/ResourceState.h"
#include "data/analytics/ClientContext.h"
#include "data/database/UidOf.h"
#include "data/live-events/BattlePasses.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "game/services/tracking/providers/AnalyticsManager.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

using enum Receipt::Outcome;

const std::string& CurrencyOf(const ShopCostObject& cost) {
    return UidOf(cost.CurrencyRessource.Reference());
}

// Without a basic pass in the state, no tier counts as skipped.
int SkipsOf(const BattlePassEventState& state) {
    return state.BasicBattlePass ? state.BasicBattlePass->SkipTierCount : 0;
}

}  // namespace

BattlePassService::BattlePassService(Ref<Context> root, Ref<FimbrelService> liveEvents,
                                     Ref<PlayerStateService> states, Ref<Spending> spending,
                                     Ref<UpsellService> upsells)
    : _root(std::move(root)),
      _liveEvents(std::move(liveEvents)),
      _states(std::move(states)),
      _spending(std::move(spending)),
      _upsells(std::move(upsells)) {
    _liveEvents->Follow(Bind<&BattlePassService::TryBeginSeason>(this));
}

// The running events alone don't settle it: the player's `EventsState` goes in too, so the answer
// can change without any event starting or ending.
std::shared_ptr<const BattlePassEvent> BattlePassService::GetActiveBattlePassEvent() const {
    return BattlePassUtil::GetActiveBattlePassEvent(
        _liveEvents->GetEvents<BattlePassEvent>(Temporality::Present), *_states->Get<EventsState>());
}

bool BattlePassService::IsOpen() const {
    return CheckFeature(*_root, PseudoEnums::Feature::BattlePass) && HasActiveBattlePass();
}

// Put together afresh at each call, so it is a snapshot of that moment. Without a season or a
// stored state there is none, which the actions turn into `Refused`.
std::optional<BattlePassStanding> BattlePassService::Standing() const {
    const auto season = GetActiveBattlePassEvent();
    const auto state = _states->Get<EventsState>()->BattlePassEventState;
    if (!season || !state) return std::nullopt;
    const auto points = _root->GetBinding<ResourceModel>()->GetResourceAmount(BattlePassUtil::PointsUid);
    // Between a trial's end and the server's answer, the next season is as good as begun.
    const bool isOfSeason = state->BattlePassId == season->BattlePassId;
    // The state begun here is only lent to the caller. `TryBeginSeason` or a server reply stores
    // one.
    return BattlePassStanding{season, isOfSeason ? state : BattlePassUtil::BeginSeason(*season, points),
                              points};
}

/// While the game is open nobody tells of a new season. The server begins it with the same points.
void BattlePassService::TryBeginSeason() {
    // The live events may change before the player's states are there; then there is nothing to
    // replace yet.
    if (!_states->HasState<EventsState>() || !_states->HasState<ResourceState>()) return;
    const auto season = GetActiveBattlePassEvent();
    const auto& state = _states->Get<EventsState>()->BattlePassEventState;
    // The same id means that the season is already under way, and beginning it again would throw
    // away its claimed tiers. A missing state isn't made up here either.
    if (!season || !state || state->BattlePassId == season->BattlePassId) return;
    const auto resources = _states->Get<ResourceState>();
    Store(
        BattlePassUtil::BeginSeason(*season, GetValueOr(resources->Resources, BattlePassUtil::PointsUid, 0)));
}

int BattlePassService::GetTierClaimableCount() const {
    const auto standing = Standing();
    return standing ? standing->GetTierClaimableCount() : 0;
}

Task<Receipt> BattlePassService::ClaimTier(int tierIndex, PseudoEnums::Faction faction) {
    const auto standing = Standing();
    if (!standing || !standing->IsTierClaimable(tierIndex)) co_return Receipt{Refused};

    BattlePassClaimRewardRequest request;
    request.FactionUid = PseudoEnumConverter::GetUid(faction);
    request.TierIndex = tierIndex;
    // Holds on to the standing from before the request, as another season may be running when the
    // reply comes. The tracking then still names the season of the claim.
    const auto apply = [this, standing](const auto& reply) { return ApplyClaim(reply, *standing); };
    co_return co_await _spending->Send(request, apply);
}

Receipt BattlePassService::ApplyClaim(const BattlePassClaimRewardResponse& reply,
                                      const BattlePassStanding& before) {
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::BattlePass, reply.RosterState);
    const int tier = reply.TierIndex;
    const auto events = _states->Get<EventsState>();
    const auto& state = events->BattlePassEventState;
    // The rewards are booked by now, so the receipt is returned even where no tier can be marked.
    if (!before.IsTierReached(tier) || !state || !state->BasicBattlePass) return receipt;

    auto& tierStates = state->BasicBattlePass->TierStates;
    // The list may be shorter than the tier's index: with two entries and tier 4, three are added,
    // at 2, 3 and 4.
    while (tier >= std::ssize(tierStates))
        tierStates.push_back(std::make_shared<BattlePassTierState>());
    UpdateBattlePassTierState(*events, tier, reply.BattlePassTierState);
    // The tier was changed in place, without `Store`, so the change has to be announced here.
    StandingChanged();

    const std::string name = "BP_" + before.Season->BattlePassId;
    // Tiers are indexed from 0 but reported from 1: index 0 is sent as tier 1.
    _root->GetBinding<ItemActionDi2Analytics>()->SendClaimRewardsBattlePass(
        fmt::format("{}_{}", name, tier + 1), before.Tier(tier).IsFree ? "free" : "premium", receipt.Deltas);
    _root->GetBinding<GameProgressDi2Analytics>()->SendBattlePassClaimTierEvent(name, tier + 1);
    return receipt;
}

Task<Receipt> BattlePassService::SkipTier(int tierIndex) {
    const auto standing = Standing();
    const ShopCostObject* const cost = standing ? BattlePassUtil::GetSkipCost(*standing->Season) : nullptr;
    const int tiers = cost ? standing->TiersToSkip(tierIndex) : 0;
    // Without a standing or a price `tiers` is 0, so this test has to come before `CanPay`, which
    // dereferences `cost`. The price is checked for all tiers up to the wanted one together.
    if (tiers == 0 || !CanPay(*cost, tiers)) co_return Receipt{Refused};

    BattlePassSkipTierRequest request;
    request.TierIndex = tierIndex;
    co_return co_await _spending->Send(
        request, [this, standing](const auto& reply) { return ApplySkip(reply, *standing); });
}

Receipt BattlePassService::ApplySkip(const BattlePassSkipTierResponse& reply,
                                     const BattlePassStanding& before) {
    Receipt receipt = _spending->ApplyReply(reply, ClientContext::BattlePass, reply.RosterState);
    Store(reply.BattlePassEventState);

    // Asked again after `Store`, so the event names the tier that the skip has led to, not the one
    // before it.
    const auto after = Standing();
    const std::string details =
        after ? fmt::format("{}_{}", after->Season->BattlePassId, after->CurrentTier()) : "";
    _root->GetBinding<ItemActionDi2Analytics>()->SendSpendHcSkipTierBattlePassEvent(
        ToLower(ReplaceAll(details, " ", "_")), receipt.Deltas);

    const ShopCostObject& cost = *BattlePassUtil::GetSkipCost(*before.Season);
    // The old count is still there, because `Store` puts a new object in place of the old instead
    // of changing it. Counts of 2 before and 5 after make 3 skipped tiers.
    const int skipped = SkipsOf(*reply.BattlePassEventState) - SkipsOf(*before.State);
    // Takes the price out of the receipt, after the tracking has had the full deltas. At a cost of
    // 150, three skips turn -450 into 0; if the tiers also gave 100 of that currency, -350 becomes
    // 100.
    if (std::int64_t* const change = receipt.Deltas.Find(CurrencyOf(cost)))
        *change += std::int64_t{cost.Cost} * skipped;
    return receipt;
}

Task<Receipt> BattlePassService::BuyBattlePass(bool isPremium) {
    const auto standing = Standing();
    const ShopCostObject* const cost =
        standing ? BattlePassUtil::GetBattlePassCost(*standing->Season, isPremium) : nullptr;
    // `cost` is null without a standing as well, so it has to be tested before `standing` is used.
    if (!cost || !standing->CanBuy(isPremium) || !CanPay(*cost, 1)) co_return Receipt{Refused};

    BattlePassBuyBattlePassRequest request;
    request.BuyPremium = isPremium;
    request.FactionUid =
        PseudoEnumConverter::GetUid(isPremium ? PseudoEnums::Faction::Neutral : PseudoEnums::Faction::Hero);
    co_return co_await _spending->Send(request, [this](const BattlePassBuyBattlePassResponse& reply) {
        const Receipt receipt = _spending->ApplyReply(reply, ClientContext::BattlePass);
        Store(reply.BattlePassEventState);
        return receipt;
    });
}

Task<Receipt> BattlePassService::CompleteTrial() {
    const auto standing = Standing();
    if (!standing || !standing->IsLocalTrialPassCompleted()) co_return Receipt{Refused};

    // Set ahead of the answer, since `GetActiveBattlePassEvent` gets this state: `Standing` can
    // show the next season while the request is still on its way.
    _states->Get<EventsState>()->HasCompletedTrialBattlePass = true;
    const auto completion = _spending->Send(BattlePassCompleteTrialRequest(),
                                            [this](const auto& reply) { return ApplyCompletion(reply); });
    // Tracked before the answer is awaited, so it is reported whatever the server says.
    _root->GetBinding<AnalyticsManager>()->TrackRecruitPassCompleted();

    const Receipt receipt = co_await completion;
    // Takes back the early mark, so that the trial can be completed in another try.
    if (receipt.Result == Receipt::Outcome::Failed)
        _states->Get<EventsState>()->HasCompletedTrialBattlePass = false;
    co_return receipt;
}

Receipt BattlePassService::ApplyCompletion(const BattlePassCompleteTrialResponse& reply) {
    // The next season counts from nothing, which the server doesn't say.
    BattlePassCompleteTrialResponse withPoints = reply;
    withPoints.NewResourceAmounts = AmountsByUid{{std::string(BattlePassUtil::PointsUid), 0}};
    const Receipt receipt = _spending->ApplyReply(withPoints, ClientContext::BattlePass);
    // Has to be true before `Store` announces the change, as whoever listens may ask for the
    // standing at once.
    _states->Get<EventsState>()->HasCompletedTrialBattlePass = true;
    Store(reply.BattlePassEventState);
    return receipt;
}

// Replaces the state object as a whole, so standings taken earlier keep theirs. The announcement
// comes last, when `Standing` already reads the new state.
void BattlePassService::Store(std::shared_ptr<BattlePassEventState> state) {
    const auto events = _states->Get<EventsState>();
    events->BattlePassEventState = std::move(state);
    _states->Set(events);
    StandingChanged();
}

// What names no currency is for the server to judge.
bool BattlePassService::CanPay(const ShopCostObject& cost, int times) const {
    // The cost is widened before it is multiplied, so a high price times many tiers doesn't
    // overflow an `int`.
    return CurrencyOf(cost).empty() ||
           _upsells->CheckHasEnough(CurrencyOf(cost), std::int64_t{cost.Cost} * times,
                                    ClientContext::BattlePass);
}

}  // namespace Havrel
