/*
 * Moves resources in and out of the caller's ResourceState and tells the response of each change.
 * Grants, spending and refills all end in Change, so amounts, deltas and objectives keep in step.
 * Rewards are drawn by the call's chance before they are granted. An energy also has a maximum and
 * a time stamp from which its refill counts: Spend starts it and Refill moves it on.
 */
#include "stand-in/game/Wallet.h"

#include <algorithm>

#include "data/BaseResponse.h"
#include "data/BasicRewardData.h"
#include "data/BasicRewardSpecification.h"
#include "data/CharacterShardResource.h"
#include "data/CoeffQuantity.h"
#include "data/DropInfo.h"
#include "data/DropRewardSpecification.h"
#include "data/EnergyResource.h"
#include "data/FixedQuantity.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldScannerCapacityIncrease.h"
#include "data/MissionRewardData.h"
#include "data/NodeRequirement.h"
#include "data/ObjectiveResponse.h"
#include "data/PlayerLevelConfig.h"
#include "data/PvpConfig.h"
#include "data/ResourceRewardProperty.h"
#include "data/ResourceState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/RewardObject.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/time/TimeUtil.h"
#include "models/battle-pass/BattlePassUtil.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "stand-in/campaign/Progress.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/objectives/Objectives.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/world/Refusal.h"
#include "support/collections/Empty.h"

namespace StandIn {
namespace {

using PseudoEnums::Energy;

/// None for what is no energy.
std::optional<std::int64_t> MaximumOf(Call& call, std::string_view uid) {
    const IDatabaseService& design = call.Design();
    if (uid == PseudoEnumConverter::GetUid(Energy::Energy_Campaign)) {
        return GetMaxCampaignEnergyForLevel(*design.GetConfig<PlayerLevelConfig>(), PlayerLevel(call));
    }
    if (uid == PseudoEnumConverter::GetUid(Energy::Energy_PvP))
        return design.GetConfig<PvpConfig>()->MaxPvpEnergy;
    if (uid != PseudoEnumConverter::GetUid(Energy::Energy_Scanner)) return std::nullopt;
    // There is no base capacity: steps of 10 and 5 with just the first one's mission completed
    // give 10.
    std::int64_t capacity = 0;
    for (const auto& step : OrEmpty(design.GetConfig<LivingWorldConfig>()->ScannerCapacityIncreases)) {
        if (HasCompleted(call, step->NodeRequirement->NodeUid, step->NodeRequirement->MissionIndex))
            capacity += step->ScannerCapacityIncrease;
    }
    return capacity;
}

int Draw(const BaseQuantity& quantity, Random& chance) {
    if (const auto* fixed = RecordCast<FixedQuantity>(&quantity)) return fixed->Quantity;
    const auto* range = RecordCast<CoeffQuantity>(&quantity);
    Require(range != nullptr, "FailedToFindRewards");
    // The + 1 lets Max itself come up: 3 to 5 takes Next(3), which adds 0, 1 or 2.
    return range->Min + chance.Next(range->Max - range->Min + 1);
}

}  // namespace

// The level isn't stored but worked out from the experience, which counts as 0 for an account that
// has none.
int PlayerLevel(Call& call) {
    const auto xp = GetValueOr(call.Own<ResourceState>().Resources,
                               PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player), 0);
    return GetPlayerLevel(*call.Design().GetConfig<PlayerLevelConfig>(), static_cast<int>(xp));
}

Wallet::Wallet(Call& call, BaseResponse& response) : _call(call), _response(response) {
    // Made only when missing, so a second wallet on the same response adds to what the first has
    // told.
    if (!_response.DeltaResources) _response.DeltaResources.emplace();
    if (!_response.NewResourceAmounts) _response.NewResourceAmounts.emplace();
}

std::int64_t Wallet::Amount(std::string_view uid) const {
    return GetValueOr(_call.Own<ResourceState>().Resources, uid, 0);
}

void Wallet::Change(std::string_view uid, std::int64_t delta) {
    // Before what is earned: it counts for the season that runs.
    if (uid == BattlePassUtil::PointsUid) BringPassUpToDate(_call);
    // Also when it stays the same, for the answer that told of it may be lost.
    _response.NewResourceAmounts->Set(uid, _call.Own<ResourceState>().Resources.GetOrAdd(uid) += delta);
    if (delta == 0) return;
    // Deltas add up over the calls while the new amount is replaced: spending 5 and then gaining 2
    // tells of -3 and the final amount.
    _response.DeltaResources->GetOrAdd(uid) += delta;
    if (auto* const reply = dynamic_cast<ObjectiveResponse*>(&_response))
        ReportResource(_call, *reply, uid, delta);
}

void Wallet::Grant(std::string_view uid, std::int64_t amount) {
    // Keeps a grant from taking something away, past the checks in Spend.
    Require(amount >= 0, "InvalidResources");
    Change(uid, amount);
}

// Grants all that the reward yields, but returns just the part from first-time drops. A reward of
// a kind not named here grants nothing.
Wallet::Amounts Wallet::Grant(const BaseRewardData& reward, bool isFirstTime, double multiplier) {
    Amounts firstTime;
    const auto give = [&](const BaseRewardSpecification& what, const BaseQuantity& quantity,
                          bool isOnce = false) {
        // Drawn once for all resources of the entry, and cut to a whole number: 5 times 1.5 gives
        // 7.
        const auto amount = static_cast<std::int64_t>(Draw(quantity, _call.Chance()) * multiplier);
        for (const auto& property : what.Properties) {
            const auto resource = RecordCast<ResourceRewardProperty>(property);
            if (!resource) continue;
            Grant(resource->Resource.Uid, amount);
            if (isOnce) firstTime.GetOrAdd(resource->Resource.Uid) += amount;
        }
    };
    if (const auto* basic = RecordCast<BasicRewardData>(&reward)) {
        for (const auto& entry : basic->BasicRewardList)
            give(*entry, *entry->Quantity);
    } else if (const auto* mission = RecordCast<MissionRewardData>(&reward)) {
        for (const auto& entry : mission->MissionDropList) {
            for (const DropInfo* drop :
                 {entry->AllTime.get(), isFirstTime ? entry->FirstTime.get() : nullptr}) {
                // Each drop has a roll of its own from 0 to 99, so a probability of 100 always
                // passes and 0 never does.
                if (drop && _call.Chance().Next(100) < drop->Probability)
                    give(*entry, *drop->Quantity, drop == entry->FirstTime.get());
            }
        }
    }
    return firstTime;
}

void Wallet::Grant(std::span<const RewardObject> rewards, int times) {
    for (const RewardObject& reward : rewards) {
        const auto resource = reward.Resource.GetData(_call.Design());
        Require(resource != nullptr, "FailedToFindRewards");
        // Widened before it is multiplied, so a large amount times many doesn't overflow an int.
        Grant(*resource->Uid, std::int64_t{reward.Amount} * times);
        // Shards also bring the character itself; for one already recruited nothing more changes.
        if (const auto shards = RecordCast<CharacterShardResource>(resource))
            Recruit(_call, _response, shards->Character.Uid);
    }
}

void Wallet::Spend(std::string_view uid, std::int64_t amount, const std::string& errorType) {
    Require(amount >= 0, "InvalidResources");
    Require(Amount(uid) >= amount, errorType);
    // Must look before Change lowers the amount. From a full 10 the refill starts counting now;
    // from 7 of 10 it is already under way, and a new stamp would lose the time gathered.
    if (const auto maximum = MaximumOf(_call, uid); maximum && Amount(uid) >= *maximum) {
        _call.Own<ResourceState>().EnergyRefillTimestamps.Set(uid, _call.Now);
    }
    Change(uid, -amount);
}

void Wallet::Refill(std::string_view energyUid) {
    const auto maximum = MaximumOf(_call, energyUid);
    Require(maximum.has_value(), "InvalidResources");
    const std::int64_t period =
        _call.Design().Get<EnergyResource>(energyUid)->RefillTimeInSeconds * TimeUtil::SecondsToMsLong;
    std::int64_t& since = _call.Own<ResourceState>().EnergyRefillTimestamps.GetOrAdd(energyUid);
    // Zero when the player holds more than the maximum, so a refill takes nothing away.
    const std::int64_t room = std::max<std::int64_t>(0, *maximum - Amount(energyUid));
    const std::int64_t gained = std::clamp<std::int64_t>((_call.Now - since) / period, 0, room);
    // With a period of 300 seconds and 700 gone, 2 are gained and the stamp moves on by 600, which
    // keeps the other 100 for the next one. When the energy is full, time doesn't gather, so the
    // stamp becomes now.
    since = gained == room ? _call.Now : since + gained * period;
    Change(energyUid, gained);
}

}  // namespace StandIn
