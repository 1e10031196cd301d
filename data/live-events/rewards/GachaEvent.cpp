/*
 * Checks the content of a gacha event and of its groups. Each rule is evaluated whatever the
 * others gave, so one pass collects the messages of every broken rule.
 */
#include "data/live-events/rewards/GachaEvent.h"

#include "data/live-events/payloads/Verify.h"

namespace Havrel {

bool GachaGroupObject::IsValid(std::string& error) const {
    bool isValid = Verify(!Characters.empty(), "No GachaCharacterObject in GachaGroupObject.\n", error);
    // Each Verify stands on its own line with &= rather than in a chain of &&, which would stop at
    // the first failure.
    isValid &= Verify(GroupWeight > 0, "GachaGroupObject GroupWeight can't be less or equal to 0.\n", error);
    isValid &=
        Verify(CharacterWeight > 0, "GachaGroupObject CharacterWeight can't be less or equal to 0.\n", error);
    // Unlike the other two weights, this one may be 0.
    isValid &= Verify(FeaturedWeight >= 0, "GachaGroupObject FeaturedWeight can't be less than 0.\n", error);
    return isValid;
}

bool GachaEvent::IsContentValid(std::string& error) const {
    const bool hasCurrency = GachaCurrency.Reference().has_value();
    bool isValid = Verify(!GachaID.empty(), "Gacha needs a non-empty ID.\n", error);
    isValid &= Verify(!GachaGroups.empty(), "No GachaGroups in GachaEvent.\n", error);
    isValid &= ValidateAll(GachaGroups, error);
    // A currency needs a price above 0 in that currency. Without one, the hard cash cost below
    // must be above 0: no currency and a HardCashCost of 0 fails, while a currency with a cost of
    // 5 passes even at 0 hard cash.
    isValid &= Verify(!hasCurrency || GachaCurrencyCost > 0,
                      "Gacha has a GachaCurrency set, but the cost is not properly set.\n", error);
    isValid &= Verify(hasCurrency || HardCashCost > 0, "Gacha has no cost.\n", error);
    // All or none: one, two or four featured characters are refused.
    isValid &= Verify(FeaturedCharacters.empty() || FeaturedCharacters.size() == 3,
                      "Gacha must have exactly 0 or 3 Featured Characters\n", error);
    isValid &= Verify(!FirstTimeMultiSummonGuaranteed || FirstTimeMultiSummonGuaranteedRarity > 0,
                      "A rarity must be set for the First Time Multi Summon Guaranteed\n", error);
    return isValid;
}

}  // namespace Havrel
