/*
 * Keeps the caller's battle pass: moves it to the active season, pays tiers, sells tier skips and
 * passes, and ends the trial. The commands work on what `StandingOf` returns, which brings the
 * pass up to date and then joins the season, the stored state and the points owned. That state is
 * shared with the caller's document, so changes made through the standing are changes to the
 * document. Skips and purchases check their conditions first, then take the price, and only then
 * change the pass.
 */
#include <algorithm>

#include "data/BattlePassBuyBattlePassRequest.h"
#include "data/BattlePassBuyBattlePassResponse.h"
#include "data/BattlePassClaimRewardRequest.h"
#include "data/BattlePassClaimRewardResponse.h"
#include "data/BattlePassCompleteTrialRequest.h"
#include "data/BattlePassCompleteTrialResponse.h"
#include "data/BattlePassEventState.h"
#include "data/BattlePassSkipTierRequest.h"
#include "data/BattlePassSkipTierResponse.h"
#include "data/BattlePassState.h"
#include "data/BattlePassTierState.h"
#include "data/BattlePassUpdateEvent.h"
#include "data/EventsState.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/Objectives.h"
#include "stand-in/platform/Mail.h"
#include "stand-in/world/Commands.h"

namespace StandIn {
namespace {

using namespace BattlePassUtil;

// A reference into the caller's resources, so that `CompleteTrial` can set the points through it.
std::int64_t& PointsOwned(Call& call) { return call.Own<ResourceState>().Resources.GetOrAdd(PointsUid); }

std::shared_ptr<const BattlePassEvent> ActiveSeason(Call& call) {
    return GetActiveBattlePassEvent(LiveEvents<BattlePassEvent>(call), call.Own<EventsState>());
}

/// What the caller has reached in a season that is over, and hasn't claimed.
void SendUnclaimedTiers(Call& call, const std::shared_ptr<BattlePassEventState>& state) {
    const auto past = LiveEvents<BattlePassEvent>(call, Temporality::Past);
    const auto season = std::ranges::find(past, state->BattlePassId, &BattlePassEvent::BattlePassId);
    // Nothing is sent for a season that is no longer among the past events.
    if (season == past.end()) return;
    const BattlePassStanding pass{*season, state, PointsOwned(call)};
    OrderedDictionary<std::string, std::int64_t> rewards;
    for (int tier = 0; pass.IsTierReached(tier); ++tier) {
        const auto& reward = pass.Tier(tier).Reward;
        // Tiers that give the same resource are added up, so 50 and 100 of one become a single
        // entry of 150. A tier without a reward, or whose resource has no reference, is left out.
        if (reward && reward->Resource.Reference() && pass.IsTierClaimable(tier))
            rewards.GetOrAdd(reward->Resource.Reference()->Uid) += reward->Amount;
    }
    SendGifts(call, call.AccountId,
              {{"type", ResourceMail},
               {"messageType", "IDS_MAIL_TYPE_GIFT"},
               {"title", "IDS_MAIL_PASS_TITLE"},
               {"message", "IDS_MAIL_PASS_DESC"}},
              rewards);
}

/// Refuses the command when no season runs.
BattlePassStanding StandingOf(Call& call) {
    // Has to come first, as it may replace the stored state that is read below. It does nothing
    // when no season runs, so the refusal is made here.
    BringPassUpToDate(call);
    const auto season = ActiveSeason(call);
    Require(season != nullptr, "BattlePassNoActiveEvent");
    return {season, call.Own<EventsState>().BattlePassEventState, PointsOwned(call)};
}

// `errorType` is for a price that is missing or names no currency of the game. Too few resources
// are refused by the wallet, with its own default error. A cost of 30 taken 3 times spends 90.
void Pay(Wallet& wallet, const ShopCostObject* cost, std::int64_t times, const std::string& errorType) {
    Require(cost && cost->CurrencyRessource.Reference(), errorType);
    wallet.Spend(cost->CurrencyRessource.Reference()->Uid, cost->Cost * times);
}

// Expects a tier that the caller has found claimable, and doesn't check it again. A tier without a
// reward is marked as claimed all the same.
void ClaimTier(const BattlePassStanding& pass, int tier, Wallet& wallet) {
    pass.State->BasicBattlePass->TierStates[tier]->TierStateType = BattlePassTierStateType::Claimed;
    if (const auto& reward = pass.Tier(tier).Reward) wallet.Grant(std::span(&*reward, 1));
}

/// Adds the points that are missing for that tier.
void Reach(const BattlePassStanding& pass, int tier) {
    // If the tier needs 500 points and the pass has 420, this adds 80. With 600 it adds nothing,
    // as the lower bound of 0 keeps points from being taken away.
    pass.State->BasicBattlePass->ExtraPoints +=
        std::max<std::int64_t>(0, pass.PointsFor(tier) - pass.Points());
}

void ClaimPassReward(Call& call, const BattlePassClaimRewardRequest& request,
                     BattlePassClaimRewardResponse& response) {
    const BattlePassStanding pass = StandingOf(call);
    Require(pass.IsTierClaimable(request.TierIndex), "BattlePassTierNotClaimable");
    Wallet wallet(call, response);
    ClaimTier(pass, request.TierIndex, wallet);
    response.FactionUid = request.FactionUid;
    response.TierIndex = request.TierIndex;
    response.BattlePassTierState = pass.State->BasicBattlePass->TierStates[request.TierIndex];
    // Taken after the grant, because shards in a reward can recruit a character.
    response.RosterState = Snapshot<RosterState>(call);
}

void Skip(Call& call, const BattlePassSkipTierRequest& request, BattlePassSkipTierResponse& response) {
    const BattlePassStanding pass = StandingOf(call);
    // Read before `Reach` adds points, so that the loop below begins where the caller stood before
    // the skip.
    const int first = pass.CurrentTier();
    const int tiers = pass.TiersToSkip(request.TierIndex);
    Require(tiers > 0, "BattlePassTierNotClaimable");
    Wallet wallet(call, response);
    Pay(wallet, GetSkipCost(*pass.Season), tiers, "BattlePassNoSkipTierCosts");

    // Before the loop, which pays only the tiers that are claimable with the points added here.
    Reach(pass, request.TierIndex);
    pass.State->BasicBattlePass->SkipTierCount += tiers;
    pass.State->BasicBattlePass->SkipTierTimestamp = call.Now;
    for (int tier = first; tier <= request.TierIndex; ++tier) {
        if (pass.IsTierClaimable(tier)) ClaimTier(pass, tier, wallet);
    }
    response.BattlePassEventState = pass.State;
    response.RosterState = Snapshot<RosterState>(call);
}

void Buy(Call& call, const BattlePassBuyBattlePassRequest& request,
         BattlePassBuyBattlePassResponse& response) {
    const BattlePassStanding pass = StandingOf(call);
    Require(pass.CanBuy(request.BuyPremium), "InvalidState");
    Wallet wallet(call, response);
    Pay(wallet, GetBattlePassCost(*pass.Season, request.BuyPremium), 1, "BattlePassNoBuyCost");

    ++pass.State->NbPurchasedBattlePasses;
    if (request.BuyPremium) {
        pass.State->IsPremiumBought = true;
        wallet.Grant(pass.Season->PremiumPassRewards);
        // On top of the points that are there: those for the tier under way count for the one it leads to.
        const int tier = pass.CurrentTier();
        // The skips end at the last tier: with 50 tiers and 10 skips, tier 12 leads to 22, but
        // tier 45 to 50.
        const int reached = std::min(tier + pass.Season->PremiumPassTierSkips, pass.TierCount());
        // Adds the distance between two tiers instead of setting a total. If the tier behind needs
        // 1000 points and the new one 2000, a caller with 1040 gets 1000 more and keeps his 40.
        pass.State->BasicBattlePass->ExtraPoints += pass.PointsFor(reached - 1) - pass.PointsFor(tier - 1);
    } else {
        pass.State->BasicBattlePass->IsBought = true;
        wallet.Grant(pass.Track().BasicPassRewards);
    }
    response.BattlePassEventState = pass.State;
}

void CompleteTrial(Call& call, const BattlePassCompleteTrialRequest&,
                   BattlePassCompleteTrialResponse& response) {
    Require(StandingOf(call).IsLocalTrialPassCompleted(), "InvalidState");
    EventsState& events = call.Own<EventsState>();
    // Set before the pass is brought up to date, since the active season is chosen with this state
    // at hand. The points are cleared before it too, because the next season begins with those the
    // caller owns.
    events.HasCompletedTrialBattlePass = true;
    PointsOwned(call) = 0;
    BringPassUpToDate(call);
    // Without a season to follow, the stored state is still that of the trial, and the response
    // carries none.
    if (ActiveSeason(call)) response.BattlePassEventState = events.BattlePassEventState;
}

}  // namespace

void BringPassUpToDate(Call& call) {
    const auto season = ActiveSeason(call);
    auto& stored = call.Own<EventsState>().BattlePassEventState;
    // A caller whose state is of the active season is left alone, so this can run before every
    // command. With no active season the old state stays, and its unclaimed tiers are sent once
    // another begins.
    if (!season || (stored && stored->BattlePassId == season->BattlePassId)) return;

    BattlePassUpdateEvent update;
    if (stored) update.PreviousPassName = stored->BattlePassId;
    update.NextPassName = season->BattlePassId;
    call.Push(call.AccountId, update);

    // Before `stored` is replaced below, as the unclaimed tiers are read from the old state.
    if (stored) SendUnclaimedTiers(call, stored);
    stored = BeginSeason(*season, PointsOwned(call));
}

void AddBattlePassCommands(Commands& commands) {
    commands.BeforePlayerState.push_back(BringPassUpToDate);
    commands.Add(ClaimPassReward);
    commands.Add(Skip);
    commands.Add(Buy);
    commands.Add(CompleteTrial);
}

}  // namespace StandIn
