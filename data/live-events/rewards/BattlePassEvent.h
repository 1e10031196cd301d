/*
 * Holds the data of a battle pass event as nested records: the event has a basic pass, the pass
 * has tiers, and tiers have rewards. Each record lists its members with their payload keys in a
 * static `Fields`, and that one list drives reading, writing, comparing and the check for required
 * fields. IsValid and IsContentValid are a separate step that judges the values once they have
 * been read.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/BattlePassSpotlightRedirectType.h"
#include "data/database/FimbrelDataReference.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RewardObject.h"
#include "data/live-events/shop/ShopPriceObject.h"

namespace Havrel {

// One step of the track. PointsRequired is what this step alone takes; the pass adds the steps up.
struct BattlePassTierObject {
    // An optional, so that an absent reward can be told from a default one; IsValid refuses a tier
    // without it.
    std::optional<RewardObject> Reward;
    std::optional<RewardObject> BonusReward;
    bool IsFree = false;
    std::int64_t PointsRequired = 0;

    bool IsValid(std::string& error) const;

    // `self` is deduced, so the same list serves a const record that is written and a mutable one
    // that is read.
    static void Fields(auto& self, auto&& field) {
        field("reward", self.Reward);
        field("bonusreward", self.BonusReward);
        field("isfree", self.IsFree);
        // The key differs from the member's name. Keys are what the payloads carry, so a member
        // can be renamed freely, but a changed key would no longer find its value.
        field("reputationrequired", self.PointsRequired);
    }
};

/// The track of a pass: its regular tiers, then, if it has endless ones, 200 more that repeat those.
struct BattlePassObject {
    std::optional<ShopCostObject> Cost;
    std::string BasicPassMultiplier;
    std::vector<BattlePassTierObject> TierList;
    std::vector<RewardObject> BasicPassRewards;
    // Not an extra stretch of its own length: it is gone through again and again, and being empty
    // is what turns endless tiers off.
    std::vector<BattlePassTierObject> EndlessTierList;

    bool HasEndlessTierList() const noexcept { return !EndlessTierList.empty(); }
    int GetTotalTiersCount() const noexcept;
    // Both fail for a tier that it doesn't have.
    const BattlePassTierObject& GetTierOrEndlessTierAtIndex(int tierIndex) const;
    /// For that tier and all before it.
    std::int64_t GetTotalPointsRequiredForTierIndex(int tierIndex) const;
    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("cost", self.Cost);
        field("purchasemultiplier", self.BasicPassMultiplier);
        field("tierlist", self.TierList);
        field("basicpassrewards", self.BasicPassRewards);
        field("endlesstierlist", self.EndlessTierList);
    }
};

/// A season's battle pass.
struct BattlePassEvent : HvFimbrelEvent {
    std::string BattlePassId;
    std::string TitleLocKey;
    int SeasonNumber = 0;
    bool isTrial = false;
    CharacterDataReference CharacterSpotlightReference;
    // Without its key this stays at the enumerator of value 0, as the braces make it.
    BattlePassSpotlightRedirectType SpotlightRedirectionType{};
    std::string SpotlightGachaId;
    std::optional<ShopCostObject> PremiumPassCost;
    int PremiumPassTierSkips = 0;
    std::vector<RewardObject> PremiumPassRewards;
    std::string PremiumPassMultiplier;
    // Needed for valid content, though optional here: IsContentValid fails without it. Its payload
    // key is `herobattlepass`.
    std::optional<BattlePassObject> BasicBattlePass;
    std::vector<ShopCostObject> SkipTierCostList;
    // May stay 0 only while SkipTierCostList is empty.
    int SkipTierTimeToReset = 0;
    std::string BattlePassCdnImageLink;
    std::string BattlePassUpSellCdnImageLink;

    bool IsContentValid(std::string& error) const override;

    static void Fields(auto& self, auto&& field) {
        field("battlepassid", self.BattlePassId);
        field("titlelockey", self.TitleLocKey);
        field("seasonnumber", self.SeasonNumber);
        field("istrial", self.isTrial);
        field("characterspotlight", self.CharacterSpotlightReference);
        field("characterspotlightredirect", self.SpotlightRedirectionType);
        field("spotlightgachaid", self.SpotlightGachaId);
        field("premiumpasscost", self.PremiumPassCost);
        field("premiumpasstierskips", self.PremiumPassTierSkips);
        field("premiumpassrewards", self.PremiumPassRewards);
        field("premiumpassmultiplier", self.PremiumPassMultiplier);
        field("herobattlepass", self.BasicBattlePass);
        field("skiptiercostlist", self.SkipTierCostList);
        field("skiptiertimetoreset", self.SkipTierTimeToReset);
        field("battlepasscdnimagelink", self.BattlePassCdnImageLink);
        field("battlepassupsellcdnimagelink", self.BattlePassUpSellCdnImageLink);
        // This `Fields` hides that of the base, so the base's has to be called by name, or its
        // members would be neither read nor written. `field` is passed on as an lvalue, so the
        // same visitor goes on with them.
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
