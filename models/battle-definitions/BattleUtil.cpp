/*
 * Works out the player's faction from the details of a battle, as a value or as its uid, with a
 * single place that decides when to swap sides.
 */
#include "models/battle-definitions/BattleUtil.h"

#include "data/BattleDetailsBase.h"
#include "data/PvpBattleDetails.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

using PseudoEnums::Faction;

Faction GetFactionFromBattleDetails(const BattleDetailsBase& details) {
    const auto faction = PseudoEnumConverter::ToPseudoEnum<Faction>(details.FactionUid);
    // Outside matches between players the details already name the player's own faction.
    if (!Is<PvpBattleDetails>(details)) return faction;
    switch (faction) {
        case Faction::Hero:
            return Faction::Villain;
        case Faction::Villain:
            return Faction::Hero;
        // A faction without an opposite stays as it is, even in a match between players.
        default:
            return faction;
    }
}

std::string_view GetFactionUidFromBattleDetails(const BattleDetailsBase& details) {
    return PseudoEnumConverter::GetUid(GetFactionFromBattleDetails(details));
}

}  // namespace Havrel
