/*
 * Picks the step of the price ladder that the player is on and checks whether the gems suffice for
 * it. The step comes from the last state applied and the current time, and is worked out on each
 * call rather than stored.
 */
#include "models/shop/UpsellModel.h"

#include <algorithm>

#include "data/ResourceData.h"
#include "data/ResourceState.h"
#include "data/UpsellConversion.h"
#include "data/UpsellData.h"
#include "data/UpsellState.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/resources/ResourceAmounts.h"
#include "data/time/TimeUtil.h"
#include "support/collections/ElementAt.h"
#include "support/collections/Empty.h"

namespace Havrel {

const std::string& UpsellModel::UpsellDataUid() const { return UidOf(*_data); }

std::string UpsellModel::GetCurrencyNeededString() const {
    return OrEmpty(_resourceGain->FriendlyName) + "_needed";
}

const UpsellConversion& UpsellModel::GetCurrentConversion() const {
    // A reset that has passed counts at once, without waiting for a new state. A state without a
    // reset time keeps its step.
    const bool isReset = !_state || (_state->NextResetTimestamp &&
                                     *_state->NextResetTimestamp < TimeUtil::GetUtcUnixTimestampMs());
    // A negative count is taken as 0. The type matches std::ssize, since std::min needs two of one
    // type.
    const std::ptrdiff_t step = isReset ? 0 : std::max(_state->TimesPurchased, 0);
    // Past the end the last step holds: with 3 conversions, 5 purchases give index 2.
    return *ElementAt(_data->UpsellConversions, std::min(step, std::ssize(_data->UpsellConversions) - 1));
}

bool UpsellModel::CanPurchaseConversion(const ResourceState& resources, const UpsellConversion& conversion) {
    return HasEnoughResource(resources, PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems),
                             conversion.HardCurrencyCost);
}

}  // namespace Havrel
