/*
 * Builds up the benefits of a stronghold in one record of totals. Callers begin with the starting
 * values and apply the tiers in ascending order, because each benefit overwrites its fields
 * instead of adding to them. A bundle of benefits is unpacked and its parts are applied one by
 * one.
 */
#include "data/strongholds/TierBenefits.h"

#include "data/EquipmentBenefit.h"
#include "data/HeroAndVilainBenefits.h"
#include "data/MinionSkillBenefit.h"
#include "data/MinionsBenefit.h"
#include "data/MultiBenefits.h"
#include "data/StrongholdPassiveLevelBenefit.h"
#include "data/StrongholdTierUpBenefits.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

// The kinds are tried in turn and the first match ends the chain. A kind not listed here leaves
// the totals as they were.
void ApplySingle(StrongholdTierUpBenefits& totals, const StrongholdBenefit& benefit) {
    if (const auto* minions = RecordCast<MinionsBenefit>(&benefit)) {
        totals.MinionNumber = minions->MinionNumber;
    } else if (const auto* equipment = RecordCast<EquipmentBenefit>(&benefit)) {
        totals.EquipmentNumber = equipment->EquipmentNumber;
    } else if (const auto* skill = RecordCast<MinionSkillBenefit>(&benefit)) {
        totals.MinionPowerMoveLevel = skill->PowerMoveLevel;
        totals.MinionPassiveLevel = skill->PassiveLevel;
    } else if (const auto* passive = RecordCast<StrongholdPassiveLevelBenefit>(&benefit)) {
        totals.StrongholdPassiveLevel = passive->Level;
    } else if (const auto* extra = RecordCast<HeroAndVilainBenefits>(&benefit)) {
        totals.ExtraMinions = extra->ExtraMinions;
        totals.ExtraEquipments = extra->ExtraEquipments;
    }
}

}  // namespace

StrongholdTierUpBenefits StartingBenefits() {
    StrongholdTierUpBenefits benefits;
    benefits.MinionNumber = benefits.EquipmentNumber = 1;
    benefits.MinionPowerMoveLevel = benefits.MinionPassiveLevel = 1;
    benefits.StrongholdPassiveLevel = 1;
    benefits.ExtraMinions = benefits.ExtraEquipments = 1;
    return benefits;
}

// Within a bundle the last entry for a field wins: minion numbers 3 and then 5 leave 5, not 8.
// Only one level is unpacked, since ApplySingle has no case for a bundle inside a bundle.
void ApplyBenefit(StrongholdTierUpBenefits& totals, const StrongholdBenefit& benefit) {
    const auto* several = RecordCast<MultiBenefits>(&benefit);
    if (!several) return ApplySingle(totals, benefit);
    for (const auto& single : several->Benefits)
        ApplySingle(totals, *single);
}

}  // namespace Havrel
