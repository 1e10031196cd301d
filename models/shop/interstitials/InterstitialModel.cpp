/*
 * Decides whether one interstitial may be shown, from its trigger, its requirements, how often and
 * when it was shown, and whether its offers can be bought. It also supplies the times for its
 * countdown. The base class works from the event and its sale tokens; the variant for character
 * upgrades asks the offer shop instead.
 */
#include "models/shop/interstitials/InterstitialModel.h"

#include <algorithm>

#include "core/errors/Errors.h"
#include "data/InterstitialState.h"
#include "data/time/TimeUtil.h"
#include "models/shop/ShopModel.h"
#include "models/shop/ShopModels.h"

namespace Havrel {
namespace {

/// Nobody hurries for an end that is further away.
constexpr std::int64_t LongestCountdown = 365 * TimeUtil::DaysToMsLong;

}  // namespace

// The trigger is read from _data, which is declared before it and so is already set; the parameter
// has been moved from by then. The event itself must not be null.
InterstitialModel::InterstitialModel(std::shared_ptr<const InterstitialEvent> data,
                                     Ref<const ShopModels> shops)
    : _data(std::move(data)),
      _shops(std::move(shops)),
      _trigger{_data->NavigationTrigger, _data->ShopSubTrigger, _data->GameModeSubTrigger,
               _data->GameModeOutcomeSubTrigger} {
    ThrowIfNull(_data->Content, "Content");
}

void InterstitialModel::ApplyStateData(std::shared_ptr<InterstitialState> state) {
    ThrowIfNull(state, "state");
    // The values are copied and the new pointer is dropped, so later changes to that object don't
    // show here.
    if (_state) {
        *_state = *state;
    } else {
        _state = std::move(state);
    }
}

bool InterstitialModel::HasBeenShown() const noexcept { return _state && _state->NbImpressions > 0; }

// 0 stands for never shown. Every upgrade offer with a positive trigger timestamp then counts as
// new.
std::int64_t InterstitialModel::LastImpressionTimestamp() const noexcept {
    return _state ? _state->LastImpressionTimestamp : 0;
}

// The cooldown is given in hours and its end is included: with 24, it is over once 86,400,000 ms
// have passed.
bool InterstitialModel::HasCooledDown() const {
    return TimeUtil::GetElapsedMs(LastImpressionTimestamp()) >= _data->Cooldown * TimeUtil::HoursToMsLong;
}

bool InterstitialModel::IsDue() const {
    const int shown = _state ? _state->NbImpressions : 0;
    // A negative limit means no limit, and 0 means never. With 3, it is due after 2 impressions
    // but not after 3.
    return HasCooledDown() && (_data->Impressions < 0 || shown < _data->Impressions);
}

std::int64_t InterstitialModel::GetTimeRemaining() const {
    // The qualified call bypasses overrides, so it is the event's own duration that decides here.
    // An event without an end also gives 0.
    return InterstitialModel::GetMaxTime() == 0 ? 0 : _data->Actual.EndIn().value_or(0);
}

std::int64_t InterstitialModel::GetMaxTime() const {
    const std::int64_t duration = _data->Actual.Duration();
    // Exactly 365 days still counts down; anything longer gives 0.
    return duration > LongestCountdown ? 0 : duration;
}

const ShopModel& InterstitialModel::OfferShop() const { return *_shops->OfferShopModel; }

bool InterstitialModel::IsAnyProductAvailableForPurchase() const {
    const auto& tokens = Content().SaleTokens;
    return tokens.empty() || std::ranges::any_of(tokens, [this](const auto& token) {
               // A token that isn't among the available offers counts as not for sale. One
               // purchasable offer is enough.
               const auto* offer = OfferShop().AvailableOffers.FindObject(token.TokenId);
               return offer && OfferShop().IsAvailableForPurchase(*offer);
           });
}

// The event's impression limit isn't consulted. An offer has to be strictly newer than the last
// impression: after one at 1000, a trigger at 1000 is old and one at 1001 is new.
bool CharacterUpgradeInterstitialModel::IsDue() const {
    const auto isNew = [this](const auto& offer) {
        return offer->TriggerTimestamp() > LastImpressionTimestamp();
    };
    return HasCooledDown() || std::ranges::any_of(OfferShop().UpgradeOffers(), isNew);
}

bool CharacterUpgradeInterstitialModel::IsAnyProductAvailableForPurchase() const {
    return !OfferShop().GetPurchasableUpgradeOffers().empty();
}

std::int64_t CharacterUpgradeInterstitialModel::GetTimeRemaining() const {
    return OfferShop().GetCharacterUpgradeOfferShortestTimeRemaining();
}

std::int64_t CharacterUpgradeInterstitialModel::GetMaxTime() const {
    // The longest duration is given in hours, so 48 becomes 172,800,000 ms.
    return OfferShop().UpgradeOfferMaxDuration() * TimeUtil::HoursToMsLong;
}

}  // namespace Havrel
