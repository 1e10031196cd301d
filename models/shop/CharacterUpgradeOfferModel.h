#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/CharacterUpgradeOfferState.h"
#include "data/time/TimeUtil.h"

namespace Havrel {

struct ResourceData;

/// What the player is offered, for a while, to raise a character that has just been recruited.
struct CharacterUpgradeOfferModel {
    std::string CharacterUid;
    std::shared_ptr<const CharacterUpgradeOfferState> State;
    std::vector<std::pair<std::shared_ptr<const ResourceData>, int>> Resources;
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

}  // namespace Havrel
