/*
 * Derives the scanner's state, charges and refill time from the player's resources.
 * `UpdateCharges` has to run before `GetTimeUntilFull`, which counts with the stored capacity and
 * charges and takes only the refill's start from its argument.
 */
#include "models/campaign/ScannerModel.h"

#include <chrono>
#include <string_view>

#include "data/EnergyResource.h"
#include "data/ResourceState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/resources/ResourceAmounts.h"
#include "data/time/TimeUtil.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"

namespace Havrel {
namespace {

constexpr std::string_view ChargeUid = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Scanner);

}  // namespace

void ScannerModel::UpdateUnlockRequirement(int sectorIndex, std::optional<int> missionIndex) noexcept {
    _sectorRequired = sectorIndex;
    _missionRequired = missionIndex;
}

int ScannerModel::GetCurrentCharges(const ResourceState& resources) {
    return static_cast<int>(GetResourceAmount(resources, ChargeUid));
}

void ScannerModel::UpdateCharges(const ResourceState& resources, int maxCapacity) {
    _maxCapacity = maxCapacity;
    _charges = GetCurrentCharges(resources);
    // Capacity is judged first: without it the scanner is locked even if charges are left.
    if (maxCapacity < 1) {
        _state = ScannerState::Locked;
    } else {
        _state = HasCharges() ? ScannerState::Ready : ScannerState::CooldownIdle;
    }
}

TimeSpan ScannerModel::GetTimeUntilFull(const ResourceState& resources) const {
    const auto charge = GetNeededData<EnergyResource>(ToReference(ChargeUid), *_database);
    // With a capacity of 5, 2 charges and 600 seconds per charge, the full refill takes 3 * 600 =
    // 1800 seconds; 90 seconds after its start, 1710 remain.
    const auto refill = std::chrono::seconds(charge->RefillTimeInSeconds) * (_maxCapacity - _charges);
    const auto start = GetValueOr(resources.EnergyRefillTimestamps, ChargeUid, 0);
    return refill - std::chrono::milliseconds(TimeUtil::GetElapsedMs(start));
}

}  // namespace Havrel
