/*
 * Trains, crafts and equips for whatever owns the slots, paying from one wallet. Levels, xp, tiers
 * and equipped flags are changed through references from the caller, so the same code serves
 * characters and strongholds. Crafting plans first and pays after: Gather walks the recipe tree
 * and notes what to take, then Craft spends it. EquipAll is built on Craft and Equip.
 */
#include "stand-in/roster/Workshop.h"

#include <algorithm>

#include "data/CostCurveType.h"
#include "data/EquipableItemResource.h"
#include "data/GearSet.h"
#include "data/GearSlot.h"
#include "data/IntCurve.h"
#include "data/StrongholdXpResource.h"
#include "data/XpResource.h"
#include "data/constants/GameConstants.h"
#include "data/database/IDatabaseService.h"
#include "models/resources/Credits.h"
#include "stand-in/world/Call.h"
#include "stand-in/world/Refusal.h"

namespace StandIn {

namespace {

// Tiers count from 1, so tier 1 uses set 0. Past the last set the span is empty, which the callers
// turn into a refusal. The equipped list is grown to fit but not shrunk, and new entries start as
// false.
std::span<const std::shared_ptr<const GearSlot>> PresentSlots(const Slots& slots) {
    if (slots.Tier > std::ssize(slots.Sets)) return {};
    const auto& present = slots.Sets[static_cast<std::size_t>(slots.Tier - 1)]->GearSlots;
    slots.Equipped.resize(std::max(slots.Equipped.size(), present.size()));
    return present;
}

}  // namespace

void Workshop::Pay(std::int64_t credits) {
    if (credits > 0) _wallet.Spend(CreditsUid, credits);
}

template <class XpItem>
void Workshop::Train(const Amounts& items, const CostCurves& prices, int& level, int& xp) {
    const auto& steps = prices[CostCurveType::TrainXp]->Curve;
    // The curve has one entry for each step between levels, so 9 entries end at level 10.
    const int cap = std::min(std::max(PlayerLevel(_call), GameConstants::MinTrainLevel),
                             static_cast<int>(steps.size()) + 1);
    Require(level < cap, "MaxLevelReached");
    for (const auto& [uid, count] : items) {
        const auto item = _call.Design().Get<XpItem>(uid);
        Require(item && count >= 0, "InvalidRequest");
        if (count == 0) continue;
        _wallet.Spend(uid, count);
        Pay(count * item->SoftCashCost);
        xp += static_cast<int>(count) * item->Points;
    }
    // With 250 xp at level 3 and steps of 100 and 120, the level becomes 5 and 30 xp stay. At the
    // cap the surplus is kept.
    for (; level < cap && xp >= steps[static_cast<std::size_t>(level - 1)]; ++level)
        xp -= steps[static_cast<std::size_t>(level - 1)];
}

// The template's body is in this source file, so another kind of xp item needs its own line here.
template void Workshop::Train<XpResource>(const Amounts&, const CostCurves&, int&, int&);
template void Workshop::Train<StrongholdXpResource>(const Amounts&, const CostCurves&, int&, int&);

std::shared_ptr<const EquipableItemResource> Workshop::ItemOf(std::string_view uid) const {
    auto item = _call.Design().Get<EquipableItemResource>(uid);
    Require(item != nullptr, "FailedToFindData");
    return item;
}

// The whole recursion shares taken, so stock claimed by one branch isn't counted again by another.
// If 3 are needed and 1 is in stock, that one is taken and the other 2 are planned from their own
// components. An item without components can't be made, hence the false at the end. A recipe must
// not contain itself.
bool Workshop::Gather(const EquipableItemResource& item, std::int64_t count, Amounts& taken) const {
    for (const auto& [uid, each] : item.CraftingComponents) {
        const std::int64_t needed = count * each;
        const std::int64_t used = std::min(needed, _wallet.Amount(uid) - taken.GetOrAdd(uid));
        taken.GetOrAdd(uid) += used;
        if (used < needed && !Gather(*ItemOf(uid), needed - used, taken)) return false;
    }
    return !item.CraftingComponents.empty();
}

// A trial run on materials alone; the credit fee is not considered.
bool Workshop::CanCraft(const EquipableItemResource& item) const {
    Amounts taken;
    return Gather(item, 1, taken);
}

// Stock plays no part: a fee of 100 with two components at 30 each gives 160.
std::int64_t Workshop::FeeFor(const EquipableItemResource& item) const {
    std::int64_t fee = item.SoftCashCraftingCost;
    for (const auto& [uid, each] : item.CraftingComponents)
        fee += each * FeeFor(*ItemOf(uid));
    return fee;
}

void Workshop::Craft(const EquipableItemResource& item) {
    Amounts taken;
    Require(Gather(item, 1, taken), "InsufficientResources");
    Pay(FeeFor(item));
    for (const auto& [uid, count] : taken) {
        // Gather also notes components of which it took none.
        if (count > 0) _wallet.Spend(uid, count);
    }
    _wallet.Grant(*item.Uid, 1);
}

std::string Workshop::Equip(const Slots& slots, int index) {
    const auto present = PresentSlots(slots);
    // A negative index becomes a huge unsigned number and fails the range test.
    const auto at = static_cast<std::size_t>(index);
    Require(at < present.size() && present[at]->GearItem && !slots.Equipped[at], "InvalidRequest");
    Require(slots.Level >= present[at]->RequiredLevel, "RequirementsNotMet");
    _wallet.Spend(present[at]->GearItem->Uid, 1);
    Pay(GetEquipSoftCashCost(slots.Prices, index, slots.Tier));
    slots.Equipped[at] = true;
    return present[at]->GearItem->Uid;
}

OrderedDictionary<int, std::string> Workshop::EquipAll(const Slots& slots) {
    OrderedDictionary<int, std::string> filled;
    const auto present = PresentSlots(slots);
    for (std::size_t at = 0; at < present.size(); ++at) {
        if (slots.Equipped[at] || !present[at]->GearItem || slots.Level < present[at]->RequiredLevel)
            continue;
        const auto item = ItemOf(present[at]->GearItem->Uid);
        if (_wallet.Amount(*item->Uid) < 1) {
            // Craft would refuse and end the whole run, so this slot is passed over instead.
            if (!CanCraft(*item)) continue;
            Craft(*item);
        }
        filled.Set(static_cast<int>(at), Equip(slots, static_cast<int>(at)));
    }
    Require(!filled.empty(), "InsufficientResources");
    return filled;
}

void Workshop::GoUpTier(const Slots& slots, int maxTier) {
    // PresentSlots has to come first: it grows the list, so that slots not yet noted count as
    // unfilled. An empty list would otherwise pass as complete.
    Require(!PresentSlots(slots).empty() && slots.Tier < maxTier &&
                std::ranges::count(slots.Equipped, false) == 0,
            "RequirementsNotMet");
    ++slots.Tier;
    slots.Equipped.assign(slots.Equipped.size(), false);
}

}  // namespace StandIn
