/*
 * Builds enumerations whose members stand for design records, each from a single list of member
 * and uid pairs. A list is a macro that takes another macro, MEMBER, and HV_PSEUDO_ENUM expands it
 * three times: into the enumerators, their names and their uids. All three come from the same rows
 * in the same order, so a member's number is also its index in both arrays. PseudoEnumConverter
 * relies on this both ways: it indexes the arrays by the value, and casts the position of a found
 * uid back to the enumeration.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "core/Namespaces.h"

// Design records that code has to name: each member stands for the record with the uid beside it.

namespace Havrel {

// Declarations are enough here, since Described only gives these types the alias Data. Code that
// reads a record, such as ToPseudoEnum with its data->Uid, needs the full type.
struct CharacterFactionData;
struct CurrencyRessource;
struct ElementResource;
struct EnergyResource;
struct FeatureData;
struct GearItemRarityData;
struct GuildRaidBossProgressionData;
struct LocationData;
struct MilestoneResource;
struct ShopTabType;

namespace PseudoEnums {

// The position of a row gives the number: EnergyRefill_Campaign is 0, GachaCapsulePiece_Basic is 1
// and SC_PvP, the thirteenth, is 12. Each row but the last has to end in a backslash, or the macro
// would stop there.
#define HV_CURRENCY_TYPE(MEMBER)                  \
    MEMBER(EnergyRefill_Campaign, "dwptitjg")     \
    MEMBER(GachaCapsulePiece_Basic, "k2v5jqgn")   \
    MEMBER(GachaCapsulePiece_Hero, "oe80yomr")    \
    MEMBER(GachaCapsulePiece_Premium, "a8kl8vib") \
    MEMBER(GachaCapsulePiece_Villain, "hud99ufl") \
    MEMBER(GuildEnergy, "pmk4ik3j")               \
    MEMBER(HC_Gems, "seb2yhnl")                   \
    MEMBER(RecruitmentPoints, "k7goxqx9")         \
    MEMBER(SC_BasicToken, "gb7yy4n3")             \
    MEMBER(SC_Credits, "p9imr4dk")                \
    MEMBER(SC_EliteToken, "ipmi2s86")             \
    MEMBER(SC_Guild, "9wawmgcs")                  \
    MEMBER(SC_PvP, "yqey2laz")

// A uid may occur only once within a list: the converter takes the first match, so a second member
// with the same uid would never be the result of a conversion.
#define HV_ELEMENT_TYPE(MEMBER)        \
    MEMBER(CAU_Special_R1, "c1uakalq") \
    MEMBER(CAU_Special_R2, "jlq6eezq") \
    MEMBER(CAU_Special_R3, "4whxab76") \
    MEMBER(CAU_Special_R4, "3mqvf516") \
    MEMBER(CAU_Synergy_R1, "dulx9xni")

#define HV_ENERGY(MEMBER)               \
    MEMBER(Energy_Campaign, "8fc3bdyj") \
    MEMBER(Energy_PvP, "bt169q7q")      \
    MEMBER(Energy_Scanner, "v8px5o62")

// The first row has a special part: PseudoEnumConverter::Convert gives Enum{}, the member numbered
// 0, for an empty uid. Here that is Hero, so putting another row first would change what a missing
// faction turns into.
#define HV_FACTION(MEMBER)      \
    MEMBER(Hero, "rbf93l73")    \
    MEMBER(Neutral, "ymhomeu3") \
    MEMBER(Villain, "uuc6u4ka")

// A row inserted in the middle raises the number of each member after it. Names and uids move
// along, so conversions still agree, but a number kept from before would then mean another
// feature. A row added at the end leaves the existing numbers alone.
#define HV_FEATURE(MEMBER)                         \
    MEMBER(AutoWin, "vubceph3")                    \
    MEMBER(BattlePass, "8j8hk0d7")                 \
    MEMBER(BattlePass_Quest, "094lusd8")           \
    MEMBER(BattleSpeed, "fc210jv5")                \
    MEMBER(Campaign, "1k6gagf0")                   \
    MEMBER(ChallengeEvent, "ygjnj76l")             \
    MEMBER(CharacterEvent, "xqmv35r9")             \
    MEMBER(CharacterUpgradeEvent, "xjo03r82")      \
    MEMBER(ChoiceMission, "g5smw9tk")              \
    MEMBER(ChoiceMissionDifficultyV3, "1i2t7l17")  \
    MEMBER(DailyLoginBonus, "ygyt3aht")            \
    MEMBER(DailyQuestLogin, "1auuxpv2")            \
    MEMBER(Daily_Quest, "4e6jpjp5")                \
    MEMBER(EventHub, "bg4paodb")                   \
    MEMBER(FTUE, "k953rrj4")                       \
    MEMBER(Gacha, "njafuyov")                      \
    MEMBER(Guild, "31m5nwfv")                      \
    MEMBER(GuildShop, "5l6pxlmq")                  \
    MEMBER(HomeButtonSwipeIos, "e7ajnh51")         \
    MEMBER(IntroCinematic, "g02ozv7e")             \
    MEMBER(Inventory, "4aiieui9")                  \
    MEMBER(InviteFriend, "0s4dk3zm")               \
    MEMBER(LevelUp, "0yiamasp")                    \
    MEMBER(Lifetime_Quest, "uyb0jp57")             \
    MEMBER(LivingWorld, "c30djygv")                \
    MEMBER(LocationSelector, "ps707oll")           \
    MEMBER(Locator, "c3so5mz7")                    \
    MEMBER(Mail, "p77h3czf")                       \
    MEMBER(MilestoneEvent, "ehqabep6")             \
    MEMBER(PlayerProfileEditor, "zunkdtz4")        \
    MEMBER(PlayerProfileFrames, "bqxlvxrs")        \
    MEMBER(PreloadIntroCinematic, "mg3qlxa6")      \
    MEMBER(Profile, "fmscq6f8")                    \
    MEMBER(Pvp, "chl5h90u")                        \
    MEMBER(PvpSeason, "48pcz3dj")                  \
    MEMBER(Quest, "rqrk0v6c")                      \
    MEMBER(Raids, "wgqznzw4")                      \
    MEMBER(RateApp, "r6ylp3u8")                    \
    MEMBER(Roster, "ywit4pfn")                     \
    MEMBER(ScannerCapacityProgression, "tdvg21p7") \
    MEMBER(Shop, "ijebj5ry")                       \
    MEMBER(VoiceOvers, "i5w7g6cs")                 \
    MEMBER(OmbrickPromoCodes, "z2ba75mz")          \
    MEMBER(Weekly_Quest, "1n9eaj83")

// The numbers follow this order and not the rank of the rarities: Epic is 1 and Legendary 2, but
// Rare is 3 and Uncommon 4. Comparing members with < therefore doesn't tell which is rarer.
#define HV_GEAR_ITEM_RARITY(MEMBER) \
    MEMBER(Common, "7eh4lpuz")      \
    MEMBER(Epic, "q55vyp9t")        \
    MEMBER(Legendary, "hhp88c5w")   \
    MEMBER(Rare, "mfc581a2")        \
    MEMBER(Uncommon, "v76uy58k")

// For example, converting the uid beside Verrowick finds it at position 2 of Uids, and casting 2
// back gives Location::Verrowick.
#define HV_LOCATION(MEMBER)       \
    MEMBER(Meridune, "6515imw8")  \
    MEMBER(Kessarine, "k88nw1hn") \
    MEMBER(Verrowick, "rxrioiup") \
    MEMBER(Aldrevant, "v6948yrl") \
    MEMBER(Pelagorn, "tx599o6o")

// The middle row also holds a number: with it XP_Player is 2, without it XP_Player would be 1.
#define HV_MILESTONE(MEMBER)                      \
    MEMBER(BattlePass_Points, "huuui1ln")         \
    MEMBER(OLD_VillainRep_DO_NOT_USE, "knbq64do") \
    MEMBER(XP_Player, "pvin2i28")

#define HV_RAID_BOSS(MEMBER)      \
    MEMBER(Korvash, "mx6bin8p")   \
    MEMBER(Morvokh, "z1wus4ew")   \
    MEMBER(Wyssandra, "p6z4b6fp") \
    MEMBER(Mirethra, "cx4iu534")  \
    MEMBER(Tessmor, "t4kym4dd")   \
    MEMBER(Drumaxis, "ufoja7w4")

#define HV_SHOP_TAB(MEMBER)        \
    MEMBER(Event, "suu3s61d")      \
    MEMBER(Featured, "gu33az77")   \
    MEMBER(Gems, "f5u3ecqr")       \
    MEMBER(Guild, "9ab8hgqr")      \
    MEMBER(ItemDaily, "czl2l5hv")  \
    MEMBER(OfferDaily, "nqqprpxi") \
    MEMBER(Offers, "sxqeelk4")     \
    MEMBER(PvP, "4ua7soqk")        \
    MEMBER(Upgrades, "rw0gsgov")   \
    MEMBER(Weekly, "7jq3jwdb")

/// What an enumeration stands for: the type of its records, and their uids in the order of its members.
template <class Enum>
struct Described;

// These three each pick what they need from a row and end in a comma, so that the rows join into
// one list. The comma left after the last row is allowed both in an enumeration and in an array
// initialiser.
#define HV_MEMBER(name, uid) name,
// The name is the spelling of the member itself, so renaming a member also changes the text that
// GetName returns.
#define HV_NAME(name, uid) std::string_view(#name),
#define HV_UID(name, uid) std::string_view(uid),
// Invalid is -1, which keeps it out of both arrays and lets the first row start at 0. The
// converter casts values to unsigned before its range check, so -1 becomes 4294967295, fails the
// check and yields an empty uid and the name "Invalid".
#define HV_PSEUDO_ENUM(Name, DataType, MEMBERS)                          \
    enum class Name : std::int32_t { Invalid = -1, MEMBERS(HV_MEMBER) }; \
    template <>                                                          \
    struct Described<Name> {                                             \
        using Data = DataType;                                           \
        static constexpr std::string_view Names[] = {MEMBERS(HV_NAME)};  \
        static constexpr std::string_view Uids[] = {MEMBERS(HV_UID)};    \
    };
// Several lists share member names, such as Guild in Feature and in ShopTab. They don't clash
// because the enumerations are scoped.
HV_PSEUDO_ENUM(CurrencyType, CurrencyRessource, HV_CURRENCY_TYPE)
HV_PSEUDO_ENUM(ElementType, ElementResource, HV_ELEMENT_TYPE)
HV_PSEUDO_ENUM(Energy, EnergyResource, HV_ENERGY)
HV_PSEUDO_ENUM(Faction, CharacterFactionData, HV_FACTION)
HV_PSEUDO_ENUM(Feature, FeatureData, HV_FEATURE)
HV_PSEUDO_ENUM(GearItemRarity, GearItemRarityData, HV_GEAR_ITEM_RARITY)
HV_PSEUDO_ENUM(Location, LocationData, HV_LOCATION)
HV_PSEUDO_ENUM(Milestone, MilestoneResource, HV_MILESTONE)
HV_PSEUDO_ENUM(RaidBoss, GuildRaidBossProgressionData, HV_RAID_BOSS)
HV_PSEUDO_ENUM(ShopTab, ShopTabType, HV_SHOP_TAB)

#undef HV_PSEUDO_ENUM
#undef HV_NAME
#undef HV_UID
#undef HV_MEMBER
#undef HV_CURRENCY_TYPE
#undef HV_ELEMENT_TYPE
#undef HV_ENERGY
#undef HV_FACTION
#undef HV_FEATURE
#undef HV_GEAR_ITEM_RARITY
#undef HV_LOCATION
#undef HV_MILESTONE
#undef HV_RAID_BOSS
#undef HV_SHOP_TAB

}  // namespace PseudoEnums
}  // namespace Havrel
