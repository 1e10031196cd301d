/*
 * Works out what a pull costs and whether it is free, from the banner's settings, the player's
 * resources and the time of the last free pull. Both price functions go through PriceOf, which
 * picks the currency; GetGachaPrice then lays the free pull over it. The functions keep no state,
 * so the caller passes in the current time and the player's data.
 */
#include "models/summons/GachaRules.h"

#include "data/CurrencyRessource.h"
#include "data/GachaState.h"
#include "data/ResourceState.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/time/TimeUtil.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "support/text/Numbers.h"

namespace Havrel::GachaUtil {
namespace {

using PseudoEnums::CurrencyType;

std::int64_t HeldCurrency(const GachaEvent& banner, const ResourceState& resources) {
    const auto& currency = banner.GachaCurrency.Reference();
    return currency ? GetValueOr(resources.Resources, currency->Uid, 0) : 0;
}

// 0 stands for a free pull that was never taken.
std::int64_t LastFreePull(const GachaEvent& banner, const GachaState& state) {
    return GetValueOr(state.FreeGachaPullsTimestamps, banner.GachaID, 0);
}

GachaPrice PriceOf(const GachaEvent& banner, int pulls, const ResourceState& resources,
                   const IDatabaseService& database) {
    // Multiplied as double, so that a large product is not cut off by int before SaturatingCast
    // sees it.
    const auto times = [pulls](int each) { return SaturatingCast<int>(static_cast<double>(each) * pulls); };
    const int inPieces = times(banner.GachaCurrencyCost);
    // At 10 pieces a pull, ten pulls need 100. With 99 held the price falls to gems, but a banner
    // without a gem price still quotes the 100 pieces.
    if (banner.GachaCurrency.Reference() &&
        (banner.HardCashCost <= 0 || HeldCurrency(banner, resources) >= inPieces))
        return {banner.GachaCurrency.GetData(database), inPieces};
    return {PseudoEnumConverter::GetData(CurrencyType::HC_Gems, database), times(banner.HardCashCost)};
}

}  // namespace

GachaCostPayload GetGachaCost(const GachaEvent& banner, const ResourceState& resources,
                              const IDatabaseService& database) {
    const GachaPrice single = PriceOf(banner, 1, resources, database);
    const GachaPrice multi = PriceOf(banner, MultiSummonValue, resources, database);
    return {single.Currency, single.Amount, multi.Currency, multi.Amount};
}

GachaPrice GetGachaPrice(const GachaEvent& banner, int pulls, const GachaState& state,
                         const ResourceState& resources, const IDatabaseService& database, std::int64_t now) {
    // A count other than 1 is priced as a multi summon.
    GachaPrice price = PriceOf(banner, pulls == 1 ? 1 : MultiSummonValue, resources, database);
    price.IsFreePull = pulls == 1 && CanUseFreePull(banner, state, now);
    // The currency stays set, so a free pull still names one.
    if (price.IsFreePull) price.Amount = 0;
    return price;
}

bool CanUseFreePull(const GachaEvent& banner, const GachaState& state, std::int64_t now) {
    return banner.HasFreePull &&
           (LastFreePull(banner, state) == 0 || now >= GetExpectedResetTimestamp(banner, state));
}

std::int64_t GetExpectedResetTimestamp(const GachaEvent& banner, const GachaState& state) {
    return GetResetAfter(banner, LastFreePull(banner, state));
}

std::int64_t GetResetAfter(const GachaEvent& banner, std::int64_t timestamp) {
    // Cuts the moment down to the start of its day and adds the reset time. Counted in hours with
    // a reset at 4: moment 26 gives 24 + 4 = 28, still ahead, so 28 is the answer. Moment 30 also
    // gives 28, which has passed, so it is 52. A moment exactly on the reset goes to the next day.
    const std::int64_t thatDay = timestamp - timestamp % TimeUtil::DaysToMsLong + banner.FreePullResetTime;
    return timestamp < thatDay ? thatDay : thatDay + TimeUtil::DaysToMsLong;
}

bool UsesBasicCurrency(const GachaEvent& banner) {
    const auto& currency = banner.GachaCurrency.Reference();
    return currency && currency->Uid == PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Basic);
}

std::int64_t GetGachaPullAvailable(const GachaEvent& banner, const ResourceState& resources) {
    // A cost of 0 would divide by zero, so it counts as no pulls. A remainder that doesn't pay for
    // a whole pull is dropped.
    return banner.GachaCurrencyCost > 0 ? HeldCurrency(banner, resources) / banner.GachaCurrencyCost : 0;
}

}  // namespace Havrel::GachaUtil
