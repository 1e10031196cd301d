#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/CharacterUpgradeOfferState.h"
#include "data/time/TimeUtil.h"

namespace Havrel {

class IDatabaseService;
struct CharacterData;
struct CharacterUpgradeOfferEvent;
struct CharacterUpgradeOfferObject;
struct ResourceData;

using UpgradeOfferResources = std::vector<std::pair<std::shared_ptr<const ResourceData>, int>>;

/// What the player is offered, for a while, to raise a character that has just been recruited.
struct CharacterUpgradeOfferModel {
    std::string CharacterUid;
    std::shared_ptr<const CharacterUpgradeOfferState> State;
    UpgradeOfferResources Resources;
    int PurchaseLimit = 0;
    std::int64_t CountDownTimeMs = 0;

    std::int64_t TriggerTimestamp() const noexcept { return State->TriggerTimestamp; }
    int PurchaseLeft() const noexcept {
        return PurchaseLimit > State->PurchaseCount ? PurchaseLimit - State->PurchaseCount : 0;
    }
    bool IsPurchasable() const {
        return PurchaseLeft() > 0 && TimeUtil::GetElapsedMs(TriggerTimestamp()) < CountDownTimeMs;
    }
};

/// Null when the event has none for that rarity.
const CharacterUpgradeOfferObject* GetUpgradePreset(const CharacterUpgradeOfferEvent& upgradeEvent,
                                                    const CharacterData& character);

/// The preset's rewards, then the gear of the character's first tiers. None without a preset.
UpgradeOfferResources GetCharacterUpgradeOfferResources(const std::string& characterUid,
                                                        const CharacterUpgradeOfferEvent& upgradeEvent,
                                                        const IDatabaseService& database);

/// An offer of these. Null for a character that is unknown or has no preset.
std::shared_ptr<CharacterUpgradeOfferModel> CreateCharacterUpgradeOfferModel(
    const std::string& characterUid, const CharacterUpgradeOfferEvent& upgradeEvent,
    std::shared_ptr<const CharacterUpgradeOfferState> state, const IDatabaseService& database);

}  // namespace Havrel
