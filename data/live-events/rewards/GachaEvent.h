/*
 * Holds the data of a gacha event: its costs, its free pull, and the weighted groups of characters
 * it draws from. The event contains groups and the groups contain characters, each record listing
 * its members and payload keys in `Fields`. SerializationParser fills them through those lists,
 * after which IsContentValid checks the event and, through it, every group.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/database/FimbrelDataReference.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/payloads/Required.h"

namespace Havrel {

// SerializationParser converts between these values and positions in a key list, so the order
// counts: Red is 0 and Turquoise is 7. A colour put in the middle would shift all those after it
// unless the keys shift too.
enum class GachaColor { Red, Blue, Purple, Yellow, Green, Black, Pink, Turquoise };

struct GachaCharacterObject {
    CharacterDataReference CharacterParameter;
    // Belongs to the entry in this group. The event also has a FeaturedCharacters list, and
    // validation doesn't compare the two.
    bool IsFeatured = false;

    static void Fields(auto& self, auto&& field) {
        field("character", self.CharacterParameter);
        field("isfeatured", self.IsFeatured);
    }
};

/// A summon first draws a group by its weight, then a character of it by theirs.
struct GachaGroupObject {
    std::string TitleLocKey;
    // Must be above 0, as must CharacterWeight, so a group that leaves either at its default of 0
    // is invalid.
    int GroupWeight = 0;
    int CharacterWeight = 0;
    int FeaturedWeight = 0;
    std::vector<GachaCharacterObject> Characters;

    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("title", self.TitleLocKey);
        field("groupweight", self.GroupWeight);
        field("characterweight", self.CharacterWeight);
        field("featuredweight", self.FeaturedWeight);
        field("characters", self.Characters);
    }
};

/// Summons with the same id count towards one guarantee.
struct GachaGuaranteedSummonObject {
    // An optional because RequiredFieldCheck accepts the Required mark only on optionals; it
    // reports both an absent id and an empty one.
    std::optional<std::string> GuaranteedSummonId;
    int SummonAmount = 0;

    static void Fields(auto& self, auto&& field) {
        // Reading and writing ignore the mark, so a payload without the id still loads. Only
        // ValidateRequiredFieldsRecursive acts on it.
        field("guaranteedsummonid", self.GuaranteedSummonId, Required{"GuaranteedSummonId"});
        field("amount", self.SummonAmount);
    }
};

/// A banner of the summons. Its free pull comes back each day, so many milliseconds after midnight.
struct GachaEvent : HvFimbrelEvent {
    std::string GachaID;
    std::string TitleLocKey;
    std::string SubtitleLocKey;
    std::string CdnLink;
    bool DisplayGachaTimer = false;
    // The type is qualified because the member has the same name, which inside this struct means
    // the member.
    Havrel::GachaColor GachaColor{};
    int HardCashCost = 0;
    CurrencyDataReference GachaCurrency;
    // Has to be above 0 once GachaCurrency refers to something; without a currency, validation
    // ignores it.
    int GachaCurrencyCost = 0;
    bool HasFreePull = false;
    // For example, 28,800,000 is 8 × 60 × 60 × 1000, so the pull comes back at 08:00.
    std::int64_t FreePullResetTime = 0;
    std::vector<CharacterDataReference> FeaturedCharacters;
    std::vector<GachaGroupObject> GachaGroups;
    std::optional<GachaGuaranteedSummonObject> GuaranteedSummonObject;
    bool FirstTimeMultiSummonGuaranteed = false;
    // Has to be above 0 when the flag above is set, so setting the flag alone makes the event
    // invalid.
    int FirstTimeMultiSummonGuaranteedRarity = 0;
    bool IsUsedForStretchGoal = false;

    bool IsContentValid(std::string& error) const override;

    static void Fields(auto& self, auto&& field) {
        field("gachaid", self.GachaID);
        field("title", self.TitleLocKey);
        field("subtitle", self.SubtitleLocKey);
        field("cdn", self.CdnLink);
        field("displaygachatimer", self.DisplayGachaTimer);
        field("color", self.GachaColor);
        field("hardcashcost", self.HardCashCost);
        field("gachacurrency", self.GachaCurrency);
        field("gachacurrencycost", self.GachaCurrencyCost);
        field("hasfreepull", self.HasFreePull);
        field("freepullresettime", self.FreePullResetTime);
        field("featuredcharacters", self.FeaturedCharacters);
        field("groups", self.GachaGroups);
        field("guaranteedsummon", self.GuaranteedSummonObject);
        field("firsttimemultisummon", self.FirstTimeMultiSummonGuaranteed);
        field("firsttimemultisummonrarity", self.FirstTimeMultiSummonGuaranteedRarity);
        field("isusedforstretchgoal", self.IsUsedForStretchGoal);
        // Hands the same visitor to the base, whose own `Fields` is hidden by this one.
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
