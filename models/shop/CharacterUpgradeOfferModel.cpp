/*
 * Builds the upgrade offer for one character from a live event. The character's rarity selects a
 * preset, the preset and the character's gear give the list of resources, and the model combines
 * these with the player's state and the time limit. Without a character or a preset there is no
 * offer: the list comes back empty and the model null.
 */
#include "models/shop/CharacterUpgradeOfferModel.h"

#include <ranges>

#include "data/CharacterData.h"
#include "data/GearSet.h"
#include "data/GearSlot.h"
#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"

namespace Havrel {

// Rarity 5 takes the five-star preset and every other rarity the four-star one, so a 3 does too.
// The pointer leads into the event and must not outlive it.
const CharacterUpgradeOfferObject* GetUpgradePreset(const CharacterUpgradeOfferEvent& upgradeEvent,
                                                    const CharacterData& character) {
    const auto& preset = character.Rarity == 5 ? upgradeEvent.FiveStarPreset : upgradeEvent.FourStarPreset;
    return preset ? &*preset : nullptr;
}

UpgradeOfferResources GetCharacterUpgradeOfferResources(const std::string& characterUid,
                                                        const CharacterUpgradeOfferEvent& upgradeEvent,
                                                        const IDatabaseService& database) {
    UpgradeOfferResources resources;
    const auto character = database.Get<CharacterData>(characterUid);
    const CharacterUpgradeOfferObject* const preset =
        character ? GetUpgradePreset(upgradeEvent, *character) : nullptr;
    if (!preset) return resources;

    const auto add = [&](std::string_view uid, int amount) {
        // A uid that the database doesn't know is left out. Entries aren't merged: an item worn in
        // two slots appears twice, each time with amount 1.
        if (auto resource = database.Get<ResourceData>(uid))
            resources.emplace_back(std::move(resource), amount);
    };
    for (const RewardObject& reward : preset->GenericRewards)
        add(UidOf(reward.Resource.Reference()), reward.Amount);
    // The negative target must become 0 before the cast, or it would turn into a huge unsigned
    // number. A target of 12 with 10 gear sets gives 10, which keeps first() within the span.
    const auto tiers =
        std::min(character->GearSets.size(), static_cast<std::size_t>(std::max(preset->GearTierTarget, 0)));
    for (const auto& gearSet : std::span(character->GearSets).first(tiers)) {
        for (const auto& slot : gearSet->GearSlots) {
            if (slot->GearItem) add(slot->GearItem->Uid, 1);
        }
    }
    return resources;
}

// The state must not be null, because the model reads it for the trigger time and the purchases
// left.
std::shared_ptr<CharacterUpgradeOfferModel> CreateCharacterUpgradeOfferModel(
    const std::string& characterUid, const CharacterUpgradeOfferEvent& upgradeEvent,
    std::shared_ptr<const CharacterUpgradeOfferState> state, const IDatabaseService& database) {
    const auto character = database.Get<CharacterData>(characterUid);
    const CharacterUpgradeOfferObject* const preset =
        character ? GetUpgradePreset(upgradeEvent, *character) : nullptr;
    if (!preset) return nullptr;
    const auto offer = std::make_shared<CharacterUpgradeOfferModel>();
    offer->CharacterUid = characterUid;
    offer->State = std::move(state);
    offer->Resources = GetCharacterUpgradeOfferResources(characterUid, upgradeEvent, database);
    offer->PurchaseLimit = preset->PurchaseLimit;
    // The event counts in hours and the model in milliseconds: 24 hours become 86,400,000.
    offer->CountDownTimeMs = upgradeEvent.CountdownTime * TimeUtil::HoursToMsLong;
    return offer;
}

}  // namespace Havrel
