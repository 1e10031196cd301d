/*
 * Answers the requests that level, rank up, equip and run production in a player's strongholds.
 * Each request handler builds a Site first, which looks up the stronghold's data, joins it to the
 * caller's stored state and opens a Workshop on the same response. The handler then works on that
 * state in place, through the model or the references in Slots, pays through the Workshop and
 * fills the response from the result. AddStrongholdCommands hooks the handlers up, along with the
 * one that gives a new account its first stronghold.
 */
#include <algorithm>

#include "data/CostCurveType.h"
#include "data/CurrencyRessource.h"
#include "data/PvpConfig.h"
#include "data/StrongholdLevelUpRequest.h"
#include "data/StrongholdLevelUpResponse.h"
#include "data/StrongholdResourceGenerationActionRequest.h"
#include "data/StrongholdResourceGenerationActionResponse.h"
#include "data/StrongholdResourceGenerationTierInfo.h"
#include "data/StrongholdRosterState.h"
#include "data/StrongholdShardResource.h"
#include "data/StrongholdStarRankUpRequest.h"
#include "data/StrongholdStarRankUpResponse.h"
#include "data/StrongholdTechCraftRequest.h"
#include "data/StrongholdTechCraftResponse.h"
#include "data/StrongholdTechEquipAllRequest.h"
#include "data/StrongholdTechEquipAllResponse.h"
#include "data/StrongholdTechEquipRequest.h"
#include "data/StrongholdTechEquipResponse.h"
#include "data/StrongholdTechTierUpRequest.h"
#include "data/StrongholdTechTierUpResponse.h"
#include "data/StrongholdXpResource.h"
#include "data/TechItemResource.h"
#include "data/database/IDatabaseService.h"
#include "data/strongholds/StrongholdProgress.h"
#include "data/time/TimeUtil.h"
#include "models/strongholds/StrongholdModel.h"
#include "stand-in/roster/Roster.h"
#include "stand-in/roster/Workshop.h"
#include "stand-in/world/Call.h"
#include "stand-in/world/Commands.h"
#include "stand-in/world/Refusal.h"
#include "stand-in/world/World.h"

namespace StandIn {

namespace {

/// The stronghold that a command is about. Its model changes the caller's state.
struct Site {
    // An unknown uid is refused in DataOf, before the model or the wallet exists.
    Site(Call& call, const std::string& uid, StrongholdResponse& response)
        : Model(DataOf(call, uid), &call.Design()), Shop(call, response) {
        // A stronghold that the player does not own has no entry and the model gets null, so a
        // handler must test Unlocked before it uses the state. State makes that test.
        Model.ApplyStateData(
            call.Own<StrongholdRosterState>().StrongholdStates.TryGet(uid).value_or(nullptr));
        response.StrongholdUid = uid;
    }

    // Static because it runs in the initializer list, when no member is built yet.
    static std::shared_ptr<const StrongholdData> DataOf(const Call& call, const std::string& uid) {
        auto data = call.Design().Get<StrongholdData>(uid);
        Require(data != nullptr, "FailedToFindData");
        return data;
    }

    StrongholdState& State() const {
        Require(Model.Unlocked(), "FailedToFindState");
        return *Model.State();
    }

    // Level is copied at this moment, but tier and equipped slots are references into the state,
    // and Equip writes through them. The result must not outlive the Site, whose model holds what
    // it refers to.
    Slots Tech() const {
        return {Model.Data()->GearSets, *Model.Config().CostCurves, State().Level, State().TechTier,
                State().TechSlotsEquipped};
    }

    StrongholdModel Model;
    Workshop Shop;
};

void LevelUpStronghold(Call& call, const StrongholdLevelUpRequest& request,
                       StrongholdLevelUpResponse& response) {
    Site site(call, request.StrongholdUid, response);
    StrongholdState& state = site.State();
    // Train writes level and xp straight into the state, so the response can be filled only after
    // it.
    site.Shop.Train<StrongholdXpResource>(request.XpAmounts, *site.Model.Config().CostCurves, state.Level,
                                          state.XpForNextLevel);
    response.NewStrongholdLevel = state.Level;
    response.NewStrongholdXp = state.XpForNextLevel;
}

void StarRankUp(Call& call, const StrongholdStarRankUpRequest& request,
                StrongholdStarRankUpResponse& response) {
    Site site(call, request.StrongholdUid, response);
    StrongholdModel& stronghold = site.Model;
    Require(!stronghold.AtMaxStarRating(), "MaxLevelReached");
    const auto shards = call.Design().GetAll<StrongholdShardResource>();
    const auto shard = std::ranges::find(shards, request.StrongholdUid,
                                         [](const auto& each) { return each->Stronghold.Uid; });
    Require(shard != shards.end(), "FailedToFindData");

    // A locked stronghold opens at its rarity, an unlocked one gains a single star. With rarity 3,
    // a locked one goes from 0 to 3 and pays for that whole span; once open, the next request goes
    // from 3 to 4.
    const int from = stronghold.Unlocked() ? stronghold.StarRating() : 0;
    const int to = stronghold.Unlocked() ? from + 1 : stronghold.Rarity();
    site.Shop.GetWallet().Spend(*(*shard)->Uid, stronghold.GetShardsForStarRating(from, to));
    site.Shop.Pay(stronghold.GetStarRankUpSoftcashCost(from, to));
    stronghold.ApplyStarRankUp(to);
    // A stronghold that was locked may have no roster entry yet, so the model's state is stored
    // under its uid.
    call.Own<StrongholdRosterState>().StrongholdStates.Set(request.StrongholdUid, stronghold.State());
    response.NewStrongholdStarTier = to;
    response.Unlocked = true;
}

void CraftTech(Call& call, const StrongholdTechCraftRequest& request, StrongholdTechCraftResponse& response) {
    Site site(call, request.StrongholdUid, response);
    const auto item = call.Design().Get<TechItemResource>(request.TechUid);
    // The crafted item goes to the wallet and not into a slot, yet the stronghold named in the
    // request must be open.
    Require(item && site.Model.Unlocked(), "FailedToFindData");
    site.Shop.Craft(*item);
    response.TechUid = request.TechUid;
}

void EquipTech(Call& call, const StrongholdTechEquipRequest& request, StrongholdTechEquipResponse& response) {
    Site site(call, request.StrongholdUid, response);
    response.TechUid = site.Shop.Equip(site.Tech(), request.TechSlotIndex);
    response.TechSlotIndex = request.TechSlotIndex;
}

void EquipAllTech(Call& call, const StrongholdTechEquipAllRequest& request,
                  StrongholdTechEquipAllResponse& response) {
    Site site(call, request.StrongholdUid, response);
    response.Techid = site.Shop.EquipAll(site.Tech());
}

void GoUpTechTier(Call& call, const StrongholdTechTierUpRequest& request,
                  StrongholdTechTierUpResponse& response) {
    Site site(call, request.StrongholdUid, response);
    // GoUpTier raises this local copy, and the state keeps its tier until ApplyTechTierUp gets the
    // new one: from 2, tier becomes 3 while the state still says 2. Equipped is the state's own
    // list and is cleared directly.
    int tier = site.State().TechTier;
    const Slots slots = site.Tech();
    Workshop::GoUpTier({slots.Sets, slots.Prices, slots.Level, tier, slots.Equipped},
                       MaxTechTier(site.Model.Config()));
    site.Model.ApplyTechTierUp(tier);
    response.NewStrongholdTechTier = tier;
}

// One request serves three cases, chosen by the state: without an end time a run is started, a run
// with nothing to collect is sped up for gems, and otherwise the collectable amount is granted.
void ActOnProduction(Call& call, const StrongholdResourceGenerationActionRequest& request,
                     StrongholdResourceGenerationActionResponse& response) {
    Site site(call, request.StrongholdUid, response);
    StrongholdState& state = site.State();
    const auto& tier = *site.Model.Config().StrongholdResourceGenerationInfos->at(
        static_cast<std::size_t>(state.TechTier - 1));
    // Converted before dividing, as whole-number division would turn 25 percent into 0 and not
    // 0.25.
    const float step = static_cast<float>(tier.PartialCollectPercentage) / 100;
    const StrongholdProduction production(tier, state, call.Now);

    if (state.ResourceGenerationEndTimestamp == 0) {
        site.Shop.Pay(tier.ProductionStartCost);
        state.ResourceGenerationEndTimestamp = call.Now + production.TotalDurationMs();
        state.NextCollectRatio = step;
    } else if (!production.IsCollectable()) {
        // Paying moves only the end time; collecting takes another request.
        site.Shop.GetWallet().Spend(Gems, production.GetSpeedUpCost());
        state.ResourceGenerationEndTimestamp = call.Now;
    } else {
        Require(site.Model.PvpCurrency() != nullptr, "FailedToFindData");
        // A negative amount counts as 0, so it can't lower the collected total.
        const int amount = std::max(production.GetCollectableResourceAmount(), 0);
        site.Shop.GetWallet().Grant(*site.Model.PvpCurrency()->Uid, amount);
        state.ResourceCollectedAmount += amount;
        // The next share is due one step past the time elapsed, but no later than the end of the
        // run. With a step of 0.25, collecting at 0.5 sets 0.75, and collecting at 0.9 sets 1.
        state.NextCollectRatio =
            std::min(static_cast<float>(production.GetGenerationElapsedTimeRatio()) + step, 1.f);
        if (production.GetTimeRemaining() == 0) {
            // An end time of 0 is what the first branch reads as idle. The totals go with it, or
            // the next run would begin with this one's amounts.
            state.ResourceGenerationEndTimestamp = state.ResourceCollectedAmount =
                state.ResourceStolenAmount = 0;
            state.NextCollectRatio = step;
        }
    }
    response.ResourceGenerationEndTimestamp = state.ResourceGenerationEndTimestamp;
    response.ResourceCollectedAmount = state.ResourceCollectedAmount;
    response.ResourceStolenAmount = state.ResourceStolenAmount;
    response.NextCollectRatio = state.NextCollectRatio;
}

// Gives the first released stronghold in the order of the design data, free of charge, and stops
// there. Without content or a released stronghold, nothing is given.
void GiveFirstStronghold(Call& call) {
    if (!call.World.Content) return;
    for (const auto& data : call.Design().GetAll<StrongholdData>()) {
        if (!data->IsInRelease) continue;
        call.Own<StrongholdRosterState>().StrongholdStates.Set(
            *data->Uid, StrongholdModel(data, &call.Design()).CreateNewState());
        return;
    }
}

}  // namespace

void AddStrongholdCommands(Commands& commands) {
    commands.OnNewAccount.push_back(GiveFirstStronghold);
    commands.Add(LevelUpStronghold);
    commands.Add(StarRankUp);
    commands.Add(CraftTech);
    commands.Add(EquipTech);
    commands.Add(EquipAllTech);
    commands.Add(GoUpTechTier);
    commands.Add(ActOnProduction);
}

}  // namespace StandIn
