/*
 * Checks the content of a battle pass and finds its tiers by index. Validation goes from the event
 * to its pass to the tiers, adding messages to one string; the parts are joined with &=, which
 * evaluates both sides, so one failure doesn't hide the messages of the next part. The lookups
 * treat regular and endless tiers as one track, and the sum of points is built on them.
 */
#include "data/live-events/rewards/BattlePassEvent.h"

#include "core/errors/Errors.h"
#include "data/live-events/payloads/Verify.h"
#include "data/rewards/Reward.h"
#include "support/collections/ElementAt.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

constexpr int MaxEndlessTierAmount = 200;

}  // namespace

bool BattlePassTierObject::IsValid(std::string& error) const {
    // The && keeps a missing reward from being dereferenced. A missing bonus reward, in contrast,
    // is fine.
    bool isValid =
        Verify(Reward.has_value(), "Reward can't be null or blank.\n", error) && Reward->IsValid(error);
    isValid &= !BonusReward || BonusReward->IsValid(error);
    isValid &= Verify(PointsRequired >= 0, "Reputation required can't be negative.\n", error);
    return isValid;
}

int BattlePassObject::GetTotalTiersCount() const noexcept {
    // With 50 regular and 3 endless tiers this is 50 + 200 = 250. The length of the endless list
    // doesn't matter, only that it isn't empty.
    return static_cast<int>(TierList.size()) + (HasEndlessTierList() ? MaxEndlessTierAmount : 0);
}

const BattlePassTierObject& BattlePassObject::GetTierOrEndlessTierAtIndex(int tierIndex) const {
    const auto beyond = tierIndex - std::ssize(TierList);
    if (beyond < 0 || !HasEndlessTierList()) return ElementAt(TierList, tierIndex);
    // With 50 regular and 3 endless tiers, index 54 is 4 beyond, and 4 % 3 = 1 gives the second
    // endless tier. The test above keeps an empty list, and so a modulo by zero, away from here.
    return ElementAt(EndlessTierList, beyond % std::ssize(EndlessTierList));
}

std::int64_t BattlePassObject::GetTotalPointsRequiredForTierIndex(int tierIndex) const {
    if (tierIndex < 0 || tierIndex >= GetTotalTiersCount()) throw IndexOutOfRangeException();
    // Summed as a double, so that huge requirements can't overflow a signed integer on the way.
    // With regular tiers of 100 and 100 and one endless tier of 50, index 3 gives 100 + 100 + 50 +
    // 50 = 300.
    double points = 0;
    for (int index = 0; index <= tierIndex; ++index)
        points += static_cast<double>(GetTierOrEndlessTierAtIndex(index).PointsRequired);
    return SaturatingCast<std::int64_t>(points);
}

bool BattlePassObject::IsValid(std::string& error) const {
    // A missing cost fails the pass without a message of its own.
    bool isValid = Cost && Cost->IsValid(error);
    isValid &= ValidateAll(TierList, error);
    isValid &= ValidateAll(EndlessTierList, error);
    return isValid;
}

bool BattlePassEvent::IsContentValid(std::string& error) const {
    bool isValid = Verify(!BattlePassId.empty(), "Battle Pass needs a non-empty ID.\n", error);
    isValid &= BasicBattlePass && BasicBattlePass->IsValid(error);
    isValid &= ValidateAll(SkipTierCostList, error);
    isValid &= Verify(SkipTierCostList.empty() || SkipTierTimeToReset != 0,
                      "SkipTierTimeToReset value can't be 0 if SkipTierCostList.Count > 0.\n", error);
    return isValid;
}

}  // namespace Havrel
