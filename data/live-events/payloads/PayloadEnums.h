/*
 * Gives each enumeration below a compile-time table of texts in which a key's position stands for
 * the member's number. The tables are overloads of one function, told apart by the type of the
 * parameter; the argument's value plays no part. `ReadMember` searches such a table for a text and
 * returns the position, and `WriteMember` goes from the position back to the text. Inserting,
 * removing or moving a key therefore shifts the meaning of those behind it and has to go along
 * with the enumeration.
 */
#pragma once

#include <array>
#include <string_view>

#include "data/BattlePassSpotlightRedirectType.h"
#include "data/CharacterRequirementType.h"
#include "data/ColorType.h"
#include "data/DiscountTagType.h"
#include "data/DistributionChannel.h"
#include "data/EntryCostResourceType.h"
#include "data/FeatureType.h"
#include "data/GameModeOutcomeSubTrigger.h"
#include "data/GameModeSubTrigger.h"
#include "data/InterstitialActionType.h"
#include "data/InterstitialType.h"
#include "data/LivingWorldNodeType.h"
#include "data/MissionDifficulty.h"
#include "data/MissionEventType.h"
#include "data/NavigationTrigger.h"
#include "data/NullableBoolean.h"
#include "data/ObjectiveActionType.h"
#include "data/ObjectiveParameterType.h"
#include "data/ObjectiveResourceType.h"
#include "data/ObjectiveUsePerformType.h"
#include "data/QuestType.h"
#include "data/RequirementComparison.h"
#include "data/RequirementLink.h"
#include "data/RequirementType.h"
#include "data/SaleType.h"
#include "data/ShopSubTrigger.h"
#include "data/StickerType.h"
#include "data/TileType.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/live-events/shop/ShopSaleObject.h"

namespace Havrel {

// How payloads spell the members of enumerations, in their order. One with an empty key can't stand in any.

constexpr auto Keys(auto... keys) { return std::array{std::string_view(keys)...}; }

// Runs from large to small, so `large` is position 0 and `small` is 2.
constexpr auto KeysOf(OfferSize) { return Keys("large", "medium", "small"); }
// Has its own order, unlike `ColorType`: `red` is 0 here and 3 there, so a position from one table
// means another colour in the other.
constexpr auto KeysOf(GachaColor) {
    return Keys("red", "blue", "purple", "yellow", "green", "black", "pink", "turquoise");
}
constexpr auto KeysOf(BattlePassSpotlightRedirectType) { return Keys("roster", "gacha"); }
constexpr auto KeysOf(CharacterRequirementType) {
    return Keys("starRating", "gearTier", "color", "groupBonus", "role", "tags", "faction", "group",
                "origin");
}
// `none` comes last, at 5. Position 0 is a real colour, `blue`, so a zeroed value does not mean
// "no colour".
constexpr auto KeysOf(ColorType) { return Keys("blue", "green", "purple", "red", "yellow", "none"); }
constexpr auto KeysOf(DiscountTagType) { return Keys("none", "sale", "bestvalue", "new"); }
constexpr auto KeysOf(DistributionChannel) {
    return Keys("campaignnodefirsttime", "campaignnoderepeat", "choicenode");
}
constexpr auto KeysOf(EntryCostResourceType) { return Keys("none", "currency", "energy"); }
constexpr auto KeysOf(FeatureType) { return Keys("none", "pve", "pvp", "guild", "challenge"); }
// In this list, as in the others that have it, `any` comes first and takes position 0.
constexpr auto KeysOf(GameModeOutcomeSubTrigger) {
    return Keys("any", "battlenotstarted", "battlestarted", "win", "loss");
}
// `guild` is 2 and `pvp` is 3, the reverse of their positions in `FeatureType`.
constexpr auto KeysOf(GameModeSubTrigger) {
    return Keys("any", "campaign", "guild", "pvp", "characterevent", "challengeevent");
}
constexpr auto KeysOf(InterstitialActionType) { return Keys("close", "go", "purchase"); }
constexpr auto KeysOf(InterstitialType) { return Keys("generic", "character", "sale", "characterUpgrade"); }
// `invalid` is a key like the others: reading it gives position 0 and raises no error.
constexpr auto KeysOf(LivingWorldNodeType) {
    return Keys("invalid", "campaign", "reputation", "choice", "event", "stronghold");
}
// Here `invalid` is last, at 2, and position 0 is `normal`.
constexpr auto KeysOf(MissionDifficulty) { return Keys("normal", "hard", "invalid"); }
constexpr auto KeysOf(MissionEventType) { return Keys("characterevent", "challengeevent"); }
constexpr auto KeysOf(NavigationTrigger) {
    return Keys("any", "startup", "roster", "shop", "gamemode", "quests", "eventhub", "mailbox",
                "playerprofile");
}
// Positions don't follow the numbers of a `bool`: `true` is 1, but `false` is 2 and 0 is `none`.
constexpr auto KeysOf(NullableBoolean) { return Keys("none", "true", "false"); }
// Nineteen keys, positions 0 to 18. Some also occur in `ObjectiveParameterType` at other
// positions: `useperform` is 5 here and 9 there.
constexpr auto KeysOf(ObjectiveActionType) {
    return Keys("battle", "win", "defeat", "createspecialtile", "autowin", "useperform", "purchase", "equip",
                "craft", "improve", "connect", "complete", "campaignprogress", "collectstars", "gainresource",
                "unlockcharacter", "reachplayerlevel", "spendresource", "raidbossdamage");
}
constexpr auto KeysOf(ObjectiveParameterType) {
    return Keys("feature", "location", "missiondifficulty", "missiontype", "character", "characterownable",
                "faction", "battlecharacterfaction", "boss", "useperform", "purchase", "resourcetype",
                "specialtile", "characterlocation", "charactercolor", "charactertype", "charactertags",
                "characterrarity", "groupbonus", "characterrole", "gearitemrarity", "element", "metatope",
                "gachareward", "gachashard", "level", "startier", "geartier", "powermoveupgrade", "questtype",
                "shoptabtype");
}
// The two energies stand apart, `campaignenergy` at 8 and `pvpenergy` at 12, so grouping them
// would renumber the keys between.
constexpr auto KeysOf(ObjectiveResourceType) {
    return Keys("none", "credits", "pvpcredits", "guildcredits", "battlepasspoints", "villainreputation",
                "metatopes", "elements", "campaignenergy", "charactershards", "gems", "gachashards",
                "pvpenergy");
}
constexpr auto KeysOf(ObjectiveUsePerformType) { return Keys("none", "powermove", "synergy", "battleitem"); }
constexpr auto KeysOf(QuestType) {
    return Keys("none", "daily", "weekly", "lifetime", "battlepass", "milestone");
}
// The search compares whole texts, so `<` at 1 doesn't hide `<=` at 3.
constexpr auto KeysOf(RequirementComparison) { return Keys("=", "<", ">", "<=", ">="); }
constexpr auto KeysOf(RequirementLink) { return Keys("and", "or"); }
// The empty key holds position 9, so that `Recruit Battle Pass` stays at 10. Case counts, as the
// search is exact: `characterEvent` is found here, `characterevent` is not.
constexpr auto KeysOf(RequirementType) {
    return Keys("level", "milestone", "previous", "node", "specificCharacter", "character", "characterEvent",
                "Tutorial", "location", "", "Recruit Battle Pass");
}
constexpr auto KeysOf(SaleType) {
    return Keys("none", "gear", "shards", "battleitem", "elements", "recruitment", "specialoffer");
}
constexpr auto KeysOf(ShopSubTrigger) { return Keys("any", "afterpurchase", "nopurchase"); }
// The keys are words. A payload with the number 10 is looked up as the text "10" and matches
// neither.
constexpr auto KeysOf(StickerType) { return Keys("ten", "sixteen"); }
// `none` has to be spelled out to get position 0, since `ReadMember` rejects an empty text.
constexpr auto KeysOf(TileType) {
    return Keys("none", "base", "horizontal", "vertical", "cross", "color", "square", "mirethra", "intel",
                "dummy", "morvokh");
}

}  // namespace Havrel
