/*
 * Turns a player's action on a stronghold into one server request. A command first checks its
 * conditions locally and, when they fail, answers with a Refused receipt and sends nothing.
 * Otherwise it builds a request with the stronghold's uid and hands it to Send, together with a
 * small function for the reply. Send lets Spending book the reply, finds the stronghold in the
 * roster by the uid in the reply, runs that function on it and publishes its state. The model
 * passed in by the caller is only read, and only before the request goes out.
 */
#include "game/services/economy/strongholds/StrongholdService.h"

#include <fmt/format.h>

#include "data/StrongholdLevelUpRequest.h"
#include "data/StrongholdLevelUpResponse.h"
#include "data/StrongholdResourceGenerationActionRequest.h"
#include "data/StrongholdResourceGenerationActionResponse.h"
#include "data/StrongholdRosterState.h"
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
#include "data/TechItemResource.h"
#include "data/logging/HvLogger.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "models/resources/Credits.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/roster/Training.h"
#include "models/state/PlayerStateService.h"
#include "models/strongholds/StrongholdModel.h"
#include "models/strongholds/StrongholdRosterModel.h"

namespace Havrel {

namespace {

Task<Receipt> Refusal() { co_return Receipt{Receipt::Outcome::Refused}; }

template <class Request>
Request RequestFor(const StrongholdModel& stronghold) {
    Request request;
    request.StrongholdUid = stronghold.Uid();
    return request;
}

// Marks a slot as equipped after a reply. The number is checked against the slots the model has
// now; one outside them is logged and changes nothing. State() must not be null here, which Send
// makes sure of.
void FillSlot(const StrongholdModel& stronghold, int slot) {
    const std::size_t count = stronghold.GetTechSlots().size();
    if (slot < 0 || static_cast<std::size_t>(slot) >= count)
        return HvLogger::LogError(fmt::format("{} has no tech slot {}.", stronghold.FriendlyName(), slot));
    auto& flags = stronghold.State()->TechSlotsEquipped;
    // The stored list may be shorter than the number of slots, and max keeps it from being cut.
    // With 4 slots, 1 stored flag and slot 2, it grows to 4 entries, the new ones false, and then
    // entry 2 becomes true.
    flags.resize(std::max(flags.size(), count));
    flags[static_cast<std::size_t>(slot)] = true;
}

}  // namespace

StrongholdService::StrongholdService(Ref<Context> root, Ref<ResourceModel> resources, Ref<Spending> spending,
                                     Ref<UpsellService> upsells)
    : _root(std::move(root)),
      _resources(std::move(resources)),
      _spending(std::move(spending)),
      _upsells(std::move(upsells)) {}

// More than a query: when credits are short, CheckHasEnough tells the player on the screen, and it
// answers false to the second half of a double click. The commands therefore call it after the
// conditions that show nothing.
bool StrongholdService::CanPay(std::int64_t credits) const {
    return _upsells->CheckHasEnough(CreditsUid, credits, ClientContext::Roster);
}

template <class Request>
Task<Receipt> StrongholdService::Send(Request request,
                                      void (*apply)(StrongholdModel&, const ResponseTo<Request>&)) {
    const auto applyReply = [this, apply](const ResponseTo<Request>& reply) {
        // Booked before the lookup, so a uid that the roster doesn't know skips only the
        // stronghold's part and the receipt still reaches the caller.
        const Receipt receipt = _spending->ApplyReply(reply, ClientContext::Roster);
        if (StrongholdModel* const stronghold =
                _root->GetBinding<StrongholdRosterModel>()->GetElement(reply.StrongholdUid)) {
            // The functions passed to Send may write through State() without testing it, so an
            // empty state is created first.
            if (!stronghold->State()) stronghold->ApplyStateData(stronghold->CreateNewState());
            apply(*stronghold, reply);
            // Comes after apply because it passes on the state as it stands now.
            Publish(*stronghold);
        }
        return receipt;
    };
    return _spending->Send(request, applyReply);
}

void StrongholdService::Publish(const StrongholdModel& stronghold) const {
    const auto states = _root->GetBinding<PlayerStateService>();
    const auto all = states->Get<StrongholdRosterState>();
    // Replaces this stronghold's entry alone; the same roster state object is then set again with
    // the other entries unchanged.
    all->StrongholdStates.Set(stronghold.Uid(), stronghold.State());
    states->Set(all);
}

// A locked stronghold is priced for the whole way from 0 to its rarity: with rarity 3, the cost
// from 0 to 3. An unlocked one with 3 stars pays only for the step from 3 to 4.
int StrongholdService::GetStarRankUpCost(Stronghold stronghold) {
    return stronghold.Unlocked()
               ? stronghold.GetStarRankUpSoftcashCost(stronghold.StarRating(), stronghold.StarRating() + 1)
               : stronghold.GetStarRankUpSoftcashCost(0, stronghold.Rarity());
}

Task<Receipt> StrongholdService::LevelUp(Stronghold stronghold, int level) {
    // One plan yields both the price to check and the items to send, so the two can't disagree
    // about the target level.
    const TrainingPlan plan = PlanTraining(*_resources, stronghold, level);
    if (!CanPay(plan.Price)) return Refusal();

    auto request = RequestFor<StrongholdLevelUpRequest>(stronghold);
    request.XpAmounts = plan.Items;
    // The plus turns the lambda into the plain function pointer that Send takes. That works only
    // without captures, so whatever the function needs must come from the reply, as the new level
    // and XP do here.
    return Send(
        std::move(request), +[](StrongholdModel& named, const StrongholdLevelUpResponse& reply) {
            named.ApplyLevelUp(reply.NewStrongholdLevel, reply.NewStrongholdXp);
        });
}

Task<Receipt> StrongholdService::StarRankUp(Stronghold stronghold) {
    // Either flag is enough to go on. The price is looked at last, so a stronghold that can
    // neither gain a star nor be unlocked raises no popup about credits.
    if ((!stronghold.CanStarRankUp() && !stronghold.IsUnlockable()) || !CanPay(GetStarRankUpCost(stronghold)))
        return Refusal();

    return Send(
        RequestFor<StrongholdStarRankUpRequest>(stronghold),
        +[](StrongholdModel& named, const StrongholdStarRankUpResponse& reply) {
            named.ApplyStarRankUp(reply.NewStrongholdStarTier);
        });
}

Task<Receipt> StrongholdService::Craft(Stronghold stronghold, std::string_view itemUid) {
    const auto item = _resources->GetMainEquipableItemModel(EquipmentKind::Tech, itemUid);
    // The null test has to stand first, as the two after it read from the item.
    if (!item || !item->IsItemCraftable() || !CanPay(item->GetCraftingCost())) return Refusal();

    auto request = RequestFor<StrongholdTechCraftRequest>(stronghold);
    request.TechUid = itemUid;
    // Crafting changes nothing in the stronghold itself, so the function is empty; Send still
    // books the reply and publishes the state.
    return Send(
        std::move(request), +[](StrongholdModel&, const StrongholdTechCraftResponse&) {});
}

Task<Receipt> StrongholdService::Equip(Stronghold stronghold, int slotIndex) {
    const auto item = stronghold.GetTechSlotItem(slotIndex);
    // The player must own at least one of the slot's item as well as the credits to equip it.
    if (!item || _resources->GetResourceAmount(OrEmpty(item->Uid)) < 1 ||
        !CanPay(stronghold.GetEquipSoftCashCost(slotIndex)))
        return Refusal();

    auto request = RequestFor<StrongholdTechEquipRequest>(stronghold);
    request.TechSlotIndex = slotIndex;
    return Send(
        std::move(request), +[](StrongholdModel& named, const StrongholdTechEquipResponse& reply) {
            FillSlot(named, reply.TechSlotIndex);
        });
}

Task<Receipt> StrongholdService::EquipAll(Stronghold stronghold) {
    std::int64_t cost = 0;
    // ReadyForEquipAll fills in cost, and || evaluates from left to right, so CanPay sees the
    // final sum. Swapped, it would test a price of 0.
    if (!stronghold.ReadyForEquipAll(*_resources, cost) || !CanPay(cost)) return Refusal();

    return Send(
        RequestFor<StrongholdTechEquipAllRequest>(stronghold),
        +[](StrongholdModel& named, const StrongholdTechEquipAllResponse& reply) {
            // The keys are slot numbers. One that is out of range is logged by FillSlot and the
            // rest are still filled.
            for (const auto& [slot, itemUid] : reply.Techid)
                FillSlot(named, slot);
        });
}

Task<Receipt> StrongholdService::GoUpTechTier(Stronghold stronghold) {
    // No price is checked for this step; readiness alone decides.
    if (!stronghold.IsReadyForNextTechTier()) return Refusal();

    return Send(
        RequestFor<StrongholdTechTierUpRequest>(stronghold),
        +[](StrongholdModel& named, const StrongholdTechTierUpResponse& reply) {
            named.ApplyTechTierUp(reply.NewStrongholdTechTier);
            // The new tier starts with empty slots: the list keeps its length, and its flags all
            // go back to false.
            named.State()->TechSlotsEquipped.assign(named.TechSlotsEquipped().size(), false);
        });
}

Task<Receipt> StrongholdService::ActOnProduction(Stronghold stronghold) {
    constexpr std::string_view Gems = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems);
    const StrongholdProduction production = stronghold.Production();
    // An end time of 0 means that nothing is running, so the credits for a start are needed. With
    // a run under way, a collectable one costs nothing, and only one that isn't collectable is
    // checked against the gems for speeding up.
    const bool mayAct =
        stronghold.ResourceGenerationEnd() == 0
            ? CanPay(stronghold.StartGenerationCost())
            : production.IsCollectable() ||
                  _upsells->CheckHasEnough(Gems, production.GetSpeedUpCost(), ClientContext::Roster);
    if (!mayAct) return Refusal();

    const auto apply = [](StrongholdModel& named, const StrongholdResourceGenerationActionResponse& reply) {
        StrongholdState& state = *named.State();
        state.ResourceGenerationEndTimestamp = reply.ResourceGenerationEndTimestamp;
        state.ResourceCollectedAmount = reply.ResourceCollectedAmount;
        state.ResourceStolenAmount = reply.ResourceStolenAmount;
        state.NextCollectRatio = reply.NextCollectRatio;
    };
    return Send(RequestFor<StrongholdResourceGenerationActionRequest>(stronghold), +apply);
}

}  // namespace Havrel
