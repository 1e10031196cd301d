/*
 * Keeps the labels, content kinds, conditions and hints for the keys of the live event records,
 * and finds them by record type and key. The forms stand in one table that is built on first use
 * and isn't changed afterwards, and a form can name another as its base. Find starts with the form
 * of the given record and goes from base to base until one lists the key; if none does, the answer
 * holds the key alone. Conditions are answered by Enabled, Visible and Required, which read flags
 * from one state and can leave a question open.
 */
#include "data/live-events/payloads/FieldHelper.h"

#include <algorithm>

#include "data/live-events/DatabaseEvent.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/HubFimbrelEvent.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/RewardObject.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/live-events/missions/LivingWorldLocationEvents.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/live-events/missions/MissionObject.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/live-events/rewards/CalendarFimbrelEvent.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "data/live-events/screens/MainHubEvent.h"
#include "data/live-events/screens/RateAppEvent.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "data/live-events/shop/ShopButtonEvent.h"
#include "data/live-events/shop/ShopPriceObject.h"
#include "data/live-events/shop/ShopSaleObject.h"
#include "data/live-events/shop/ShopTabEvent.h"

namespace Havrel {
namespace {

using enum FieldContent;
using enum OnRelativeMatch;

// For fields whose state stands by itself, such as "tokenid", in contrast to what When builds,
// which depends on a second field. As the entries share this constant, a change here reaches all
// of them. The plain name Required is the enumerator here, brought in by the using-declaration
// above. It isn't the Required that the record headers put around a member's name.
constexpr RelativeField RequiredField{"", "", Required};

// Ties a field to the value of another one. In the form of MissionEvent, "entrycostcurrency" gets
// VisibleRequired when "entrycosttype" is "currency". The amount is described from the other side:
// it gets HiddenNotRequired when the type is "none". In the forms below, the key is always one
// that the same form lists, so a renamed key has to be changed in these conditions as well. The
// value is text even for a flag, as in "true" for "firsttimemultisummon".
constexpr RelativeField When(std::string_view key, std::string_view value, OnRelativeMatch state) {
    return {key, value, state};
}

// One row of the table: a record type, the type whose form continues it, and the entries for its
// own keys. The types are held by pointer because a type_info can't be copied. What typeid refers
// to lasts until the program ends, so the pointers stay valid as long as the table does.
struct RecordForm {
    const std::type_info* Record;
    // Not null even without a base: it then points to the type_info of void. Find can therefore
    // dereference it without a check.
    const std::type_info* Base;
    // Find takes the first entry with a matching key, so a second one for the same key in this
    // list would go unseen. Apart from that, the order has no effect on the search.
    std::vector<FieldForm> Fields;
};

/// What it doesn't say of a field, the form of the base may.
template <class Record, class Base = void>
RecordForm FormOf(std::vector<FieldForm> fields = {}) {
    // The base is what the row states, not what the compiler knows of the class, so a record that
    // inherits keys has to name its base here for their labels to be found. With the default,
    // typeid(void) is valid and simply matches no row. For a class, typeid needs the complete
    // type, which is why the headers of the records are included above. The list is a parameter by
    // value and can be moved on.
    return {&typeid(Record), &typeid(Base), std::move(fields)};
}

// The table is a local static, so it is built during the first call, once even if several threads
// arrive together, and doesn't depend on the order in which other globals start up. Later calls
// return the same const vector. Find relies on that when it compares an iterator from one call
// with the end from another.
const std::vector<RecordForm>& AllForms() {
    // An entry gives key, label, content kind, condition and hint in this order and may stop
    // early; a hint without a condition needs Plain and {} before it. Keys have to match those in
    // the record's Fields method letter by letter, "tresholds" and "chapterTitle" included. A
    // record that adds no keys, such as ItemShopTabEvent, still needs its row, since that is where
    // Find learns the base. Without it, "sections" would never reach the label in the form of
    // BaseShopTabEvent.
    static const std::vector<RecordForm> forms{
        FormOf<HvFimbrelEvent>({
            {"preview", "Preview duration"},
            {"review", "Review duration"},
            {"hours", "Duration is hours."},
        }),
        FormOf<HubFimbrelEvent, HvFimbrelEvent>({
            {"requirements",
             "Requirements",
             Plain,
             {},
             "Event will be hidden if the player does not meet requirements."},
            {"eventName", "Name Localization Key"},
            {"eventDescription", "Description Localization Key"},
            {"tagDescription", "Tag Localization Key"},
            {"eventReward", "Reward Localization Key"},
            {"eventImage", "Event Image", TextureLink},
            {"badgeImage", "Badge Image", TextureLink},
            {"priority", "Display Priority", Plain, {}, "Events are displayed in descending priority."},
        }),
        FormOf<FimbrelTokenObject>({
            {"tokenid", "Unique Token Id", Plain, RequiredField},
        }),
        FormOf<RewardObject>({
            {"resource", "Resource", AssetReference},
            {"amount", "Amount"},
            {"pool", "Pool Reference", AssetReference},
        }),
        FormOf<RewardBonusObject>({
            {"multiplier", "Multiplier Percentage"},
            {"requirements", "Requirements"},
        }),
        FormOf<IntegerObject>({
            {"integer", "Integer Value"},
        }),
        FormOf<RequirementObject>({
            {"type", "Type"},
            {"inverse", "Inverse"},
            {"link", "Link"},
            {"level", "Level"},
            {"levelComparison", "Comparison"},
            {"resource", "Resource", AssetReference},
            {"amount", "Amount"},
            {"milestoneComparison", "Comparison"},
            {"node", "Node", AssetReference},
            {"nodeMissionIndex", "Specific Mission Index"},
            {"event", "Event", AssetReference},
            {"eventMissionIndex", "Specific Mission Index"},
            {"tutorialid", "Completed Tutorial", AssetReference},
            {"characterid", "Character", AssetReference},
            {"numCharacters", "Num Characters"},
            {"ignorecount", "Ignore Count"},
            {"characterComparison", "Comparison"},
            {"subRequirements", "Sub Requirements"},
        }),
        FormOf<CharacterSubRequirementObject>({
            {"specificCharacter", "Specific Character (optional)", AssetReference},
            {"subRequirementGroup", "Group"},
        }),
        FormOf<BaseShopTabEvent, HvFimbrelEvent>({
            {"token", "Shop Tab Token", Plain, RequiredField},
            {"tab_type", "Tab Type", AssetReference, RequiredField},
            {"isdefault", "Is Default Tab"},
            {"refresh", "Refresh Timer"},
            {"requirements", "Requirements"},
            {"sections", "Sections"},
            {"title", "Title Localization Key"},
            {"iconid", "Icon Id"},
            {"fxid", "FX Id"},
            {"priority", "Priority"},
        }),
        FormOf<ItemShopTabEvent, BaseShopTabEvent>(),
        FormOf<OfferShopTabEvent, BaseShopTabEvent>(),
        FormOf<ShopOverrideTabEvent, BaseShopTabEvent>(),
        FormOf<ShopButtonEvent, HvFimbrelEvent>({
            {"eventobject", "Event Object"},
        }),
        FormOf<ShopButtonEventObject>({
            {"text", "Text Message"},
            {"timer", "Timer"},
            {"cdnimage", "CDN Image"},
            {"fxid", "FX Id"},
        }),
        FormOf<ShopSectionObject>({
            {"token", "Token Id", Plain, RequiredField},
            {"type", "Section Type", Plain, RequiredField},
            {"requirements", "Requirements"},
            {"saleobj", "Sale Objects"},
            {"bundleobj", "Bundle Objects"},
            {"title", "Title Localization Key"},
            {"isinfoavailable", "Is Info Available"},
            {"fxid", "FX Id"},
            {"isstackedoffers", "Is Special Offers Stacked"},
            {"isfeatured", "Is Featured Carousel"},
            {"isautoscroll", "Is Carousel AutoScroll"},
            {"autoscrolltime", "Carousel AutoScroll Time"},
        }),
        FormOf<BaseShopSaleObject>({
            {"token", "Token Id", Plain, RequiredField},
            {"type", "Offer Type"},
            {"discountobject", "Discount"},
            {"price", "Price Priority", Plain, RequiredField},
            {"stock", "Stock", Plain, RequiredField},
            {"requirements", "Requirements"},
            {"saledependencies", "Sale Dependencies"},
            {"titleloc", "Title Loc Id"},
            {"subtitleloc", "Subtitle Loc Id"},
            {"specialloc", "Special Loc Id"},
            {"position", "Position"},
            {"size", "Size"},
            {"cdn", "Custom Image (URL)", TextureLink},
            {"hide", "Hide In Shop"},
        }),
        FormOf<ShopSaleObject, BaseShopSaleObject>({
            {"item", "Item"},
        }),
        FormOf<ShopBundleObject, BaseShopSaleObject>({
            {"items", "Resource Items"},
            {"iconcount", "IconCount"},
            {"rarity", "Rarity", AssetReference},
            {"lwnotification", "LivingWorldNotification"},
        }),
        FormOf<LivingWorldNotificationObject>({
            {"icon", "Icon", TextureLink},
            {"priority", "Priority"},
            {"timeLeft", "TimeLeft"},
        }),
        FormOf<ShopPriceObject>({
            {"costs", "Costs"},
            {"confirmPurchase", "Confirm Purchase"},
        }),
        FormOf<ShopCostObject>({
            {"cost", "Cost"},
            {"currency", "Currency", AssetReference},
            {"product", "ProductKey"},
            {"trackingcategory", "Tracking Category"},
            {"trackingsubcategory", "Tracking Sub Category"},
            {"trackingpackname", "Tracking Pack Name"},
            {"isfree", "Is Free?"},
            {"rechargeinminutes", "Recharge in minutes (if free)"},
            {"maximumcharges", "Maximum charges (if free)"},
        }),
        FormOf<ShopDiscountObject>({
            {"percentage", "Discount Percentage"},
            {"localization", "Discount Localization Key"},
            {"tag", "Tag"},
            {"stickertype", "Sticker Type"},
        }),
        FormOf<ShopRefreshTimerObject>({
            {"timeinterval", "Time Interval In Minutes"},
            {"cost", "Base cost"},
            {"priceMultiCap", "Price Multiplier Cap"},
        }),
        FormOf<LivingWorldFullLocationEvent, HvFimbrelEvent>({
            {"location", "Location", AssetReference},
        }),
        FormOf<LivingWorldPartialLocationEvent, HvFimbrelEvent>({
            {"eventobject", "Event Object"},
        }),
        FormOf<LivingWorldPartialLocationEventObject>({
            {"event", "Event Id", AssetReference},
            {"isminicampaign", "Is Mini Campaign"},
            {"nodes", "Nodes"},
        }),
        FormOf<LivingWorldNodeObject>({
            {"node", "Node Id", AssetReference},
            {"prerequisite", "Prerequisite"},
            {"missions", "Missions"},
        }),
        FormOf<MissionObject>({
            {"mission", "Mission", AssetReference},
            {"missionName", "Mission Name Localization Key"},
            {"requirements", "Requirements"},
            {"character", "Character",
             AssetReference},  // These two labels are crossed, and authors know them so.
            {"narrativeStart", "Narrative Sequence End", AssetReference},
            {"narrativeEnd", "Narrative Sequence Start", AssetReference},
            {"rewardBonus", "Reward Bonus"},
        }),
        FormOf<MissionEvent, HubFimbrelEvent>({
            {"token", "Unique Token ID"},
            {"eventtype", "Mission Event Type"},
            {"missionrewards", "Missions and Reward Overrides"},
            {"entrycosttype", "Entry Cost Type"},
            {"entrycostcurrency", "Entry Cost Currency", AssetReference,
             When("entrycosttype", "currency", VisibleRequired)},
            {"entrycostenergy", "Entry Cost Energy", AssetReference,
             When("entrycosttype", "energy", VisibleRequired)},
            {"entrycostamount", "Entry Cost Amount", Plain, When("entrycosttype", "none", HiddenNotRequired)},
            {"tokensgiven", "Number of tokens given"},
            {"autowin", "Allow Autowin"},
            {"isreplayable", "Is Replayable"},
            {"recommendations", "Recommendations"},
            {"chapterTitle", "Chapter Title"},
            {"chapterDescription", "Chapter Description"},
        }),
        FormOf<MissionContainerObject>({
            {"mission", "Mission"},
            {"entrycosttype", "Entry Cost Type"},
            {"entrycostcurrency", "Entry Cost Currency", AssetReference,
             When("entrycosttype", "currency", VisibleRequired)},
            {"entrycostenergy", "Entry Cost Energy", AssetReference,
             When("entrycosttype", "energy", VisibleRequired)},
            {"entrycostamount", "Entry Cost Amount", Plain, When("entrycosttype", "none", HiddenNotRequired)},
            {"rewardbonus", "Reward Bonus"},
        }),
        FormOf<GuildRaidBossEvent, HvFimbrelEvent>({
            {"raidBoss", "Raid Boss", AssetReference},
            {"rewardList", "Reward list"},
            {"maxEnergy", "Maximum Energy"},
            {"startingEnergy", "Starting Energy"},
            {"energyRefreshRateInMinutes", "Energy Refresh Rate (Mins)"},
        }),
        FormOf<GuildRaidRewardListObject>({
            {"rewardsPerTier", "Rewards per tier"},
        }),
        FormOf<GuildRaidTierRewardObject>({
            {"rewardsPerRank", "Rewards per rank"},
        }),
        FormOf<GuildRaidRewardObject>({
            {"rewardList", "Reward List"},
            {"guildPoints", "Guild Points"},
            {"minimumRank", "Minimum rank (-1 is infinite)"},
        }),
        FormOf<GachaEvent, HvFimbrelEvent>({
            {"gachaid", "Gacha ID"},
            {"title", "Title Localization Key"},
            {"subtitle", "Subtitle Localization Key"},
            {"cdn", "Gacha CDN Image", TextureLink},
            {"displaygachatimer", "Display Gacha Timer"},
            {"color", "Gacha Color"},
            {"hardcashcost", "Hard Cash Cost"},
            {"gachacurrency", "Gacha Currency", AssetReference},
            {"gachacurrencycost", "Gacha Currency Cost"},
            {"hasfreepull", "Has Free Pull"},
            {"freepullresettime", "Free Pull Reset Time (milliseconds) (Ex: 8:00 am = 28800000)"},
            {"featuredcharacters",
             "Featured Characters",
             AssetReference,
             {},
             "Only for the Visual (3 Main characters in the Carousel), from left to right"},
            {"groups", "Groups"},
            {"guaranteedsummon", "Guaranteed Summon Object"},
            {"firsttimemultisummon", "First Time MultiSummon Guaranteed"},
            {"firsttimemultisummonrarity", "First Time MultiSummon Guaranteed Rarity", Plain,
             When("firsttimemultisummon", "true", VisibleRequired)},
            {"isusedforstretchgoal", "Is Used For Stretch Goal - Progression Bar"},
        }),
        FormOf<GachaGroupObject>({
            {"title", "Title Localization Key"},
            {"groupweight", "groupweight"},
            {"characterweight", "Base character weight"},
            {"featuredweight", "Featured character weight"},
            {"characters", "List of characters in gacha group"},
        }),
        FormOf<GachaCharacterObject>({
            {"character", "Character", AssetReference},
            {"isfeatured", "Is Featured"},
        }),
        FormOf<GachaGuaranteedSummonObject>({
            {"guaranteedsummonid", "Guaranteed Summon ID", Plain, {}, "Used for grouping Gachas together"},
            {"amount", "Summon Amount"},
        }),
        FormOf<BattlePassEvent, HvFimbrelEvent>({
            {"battlepassid", "Battle Pass ID"},
            {"titlelockey", "Title Localization Key"},
            {"seasonnumber", "Season Number"},
            {"istrial", "Is Trial Battle Pass"},
            {"characterspotlight", "Character Spotlight", AssetReference},
            {"characterspotlightredirect", "Character Spotlight Redirect"},
            {"spotlightgachaid", "Spotlight Gacha Id", Plain,
             When("characterspotlightredirect", "gacha", EnabledRequired)},
            {"premiumpasscost", "Premium Pass Cost"},
            {"premiumpasstierskips", "Premium Pass Tier Skips"},
            {"premiumpassrewards", "Premium Pass Rewards"},
            {"premiumpassmultiplier", "Premium Pass Value Multiplier"},
            {"herobattlepass", "Basic Battle Pass"},
            {"skiptiercostlist", "Skip Tier Cost List"},
            {"skiptiertimetoreset", "Skip Tier Time to Reset (In Hours)"},
            {"battlepasscdnimagelink", "Battle Pass Cdn Image Link"},
            {"battlepassupsellcdnimagelink", "Battle Pass UpSell Cdn Image Link"},
        }),
        FormOf<BattlePassObject>({
            {"cost", "Cost"},
            {"purchasemultiplier", "Basic Pass Value Multiplier"},
            {"tierlist", "Tier List"},
            {"basicpassrewards", "Basic Pass Rewards"},
            {"endlesstierlist", "Endless Tier List (loops on these rewards for up to 200 tiers)"},
        }),
        FormOf<BattlePassTierObject>({
            {"reward", "Reward"},
            {"bonusreward", "Bonus Reward"},
            {"isfree", "Is Free"},
            {"reputationrequired", "Points Required"},
        }),
        FormOf<CalendarFimbrelEvent, HvFimbrelEvent>({
            {"token", "Token"},
            {"name", "Title Localization Key"},
            {"calendarImage", "Calendar Image", TextureLink},
            {"requirements", "Requirements"},
            {"prerequisite", "Prerequisite"},
            {"priority", "Priority"},
            {"dailyRewards", "DailyRewards"},
        }),
        FormOf<CalendarDayObject>({
            {"reward", "Reward"},
            {"special", "Special"},
        }),
        FormOf<BaseQuestEvent, HvFimbrelEvent>({
            {"type", "Quest Reset Timing"},
            {"task", "Task"},
            {"description", "Description Localization Id"},
            {"tresholds", "Thresholds"},
            {"requirements", "Requirements"},
        }),
        FormOf<QuestDefaultEvent, BaseQuestEvent>({
            {"token", "Default Quest Unique Token"},
        }),
        FormOf<QuestOverrideEvent, BaseQuestEvent>({
            {"token", "Override Quest Unique Token"},
        }),
        FormOf<TaskObject>({
            {"action", "Action Type"},
            {"scoringrules", "Scoring Rules"},
        }),
        FormOf<ObjectiveThresholdObject>({
            {"treshold", "Max Value"},
        }),
        FormOf<MilestoneEvent, HubFimbrelEvent>({
            {"task", "Task"},
            {"description", "Task Localization Id"},
            {"tresholds", "Thresholds"},
        }),
        FormOf<ObjectiveScoringRuleObject>({
            {"points", "Points"},
            {"parametertype", "Target Type"},
        }),
        FormOf<FriendInviteEvent, HubFimbrelEvent>({
            {"triggers",
             "Reminder triggers",
             Plain,
             {},
             "List of triggers to show popup after battle, only node requirement are valid."},
            {"milestones", "Completion Milestones"},
            {"level", "Completion Level"},
        }),
        FormOf<FriendInviteMilestoneObject>({
            {"completion", "Completion Count"},
            {"rewards", "Milestone Rewards"},
        }),
        FormOf<InterstitialEvent, HvFimbrelEvent>({
            {"content", "Content", Plain, RequiredField},
            {"displayname", "DisplayName", Plain, {}, "Display name used for analytics."},
            {"impressions",
             "Impressions",
             Plain,
             {},
             "Number of times the interstitial will be seen by this player."},
            {"cooldown", "Cooldown", Plain, {}, "Hours before the player will see this interstitial again."},
            {"priority", "Priority"},
            {"trigger", "Navigation Trigger"},
            {"shopsubtrigger", "Shop SubTrigger", Plain, When("trigger", "shop", VisibleRequired)},
            {"gamemodesubtrigger", "GameMode SubTrigger", Plain,
             When("trigger", "gamemode", VisibleRequired)},
            {"gamemodeoutcomesubtrigger", "GameMode Outcome SubTrigger", Plain,
             When("trigger", "gamemode", VisibleRequired)},
            {"requirements", "Requirements"},
        }),
        FormOf<InterstitialContentObject>({
            {"interstitialtype", "Interstitial Type", Plain, RequiredField},
            {"actiontype", "Action Type", Plain, RequiredField},
            {"redirectionpath", "Redirection Path", Plain, When("actiontype", "go", VisibleRequired)},
            {"sale", "Sale Token"},
            {"discount",
             "Discount",
             Plain,
             {},
             "If this is left empty interstitial will use the SaleObject's Discount, if any."},
            {"title", "Title Localization Key"},
            {"subtitle", "SubTitle Localization Key"},
            {"description", "Description Localization Key"},
            {"keyimage", "Key Image", TextureLink},
            {"backgroundimage", "Background Image", TextureLink},
            {"backgroundpatternimage", "Background Pattern Image", TextureLink},
        }),
        FormOf<MainHubEvent, HvFimbrelEvent>({
            {"offers",
             "Offer Buttons",
             Plain,
             {},
             "Offers to be displayed at the bottom left corner of the main hub, from the the lowest to the "
             "highest, excluding the ever-present daily offers button at the very bottom."},
            {"character", "Featured Character", AssetReference, RequiredField},
            {"characterbannertext", "Featured Character Banner Localization Key", Plain, RequiredField},
            {"characterarrow", "Display Featured Character Up Arrow"},
            {"eventImage",
             "Event Small Image",
             TextureLink,
             {},
             "Either the small or large image should be set, but not both. If both are set, the small image "
             "will be used."},
            {"evenbigimage",
             "Event Large Image",
             TextureLink,
             {},
             "Either the small or large image should be set, but not both. If both are set, the small image "
             "will be used."},
            {"eventsbannertext", "Events Banner Localization Key"},
            {"mailboxbannertext", "Mailbox Banner Localization Key"},
            {"challengesbannertext", "Challenges Banner Localization Key"},
            {"questsbannertext", "Quests Banner Localization Key"},
            {"battlepassbannertext", "BattlePass Banner Localization Key"},
            {"guildsbannertext", "Guilds Banner Localization Key"},
            {"pvpbannertext", "Pvp Banner Localization Key"},
        }),
        FormOf<MainHubOfferObject>({
            {"text", "Text Localization Key", Plain, RequiredField},
            {"icon", "Offer Icon", AssetReference, RequiredField},
            {"background", "Offer Background", AssetReference, RequiredField},
            {"event", "Interstitial Event", EventTrackingId, RequiredField},
        }),
        FormOf<CharacterUpgradeOfferEvent, HvFimbrelEvent>({
            {"title", "Title Loc Key"},
            {"description", "Description Loc Key"},
            {"countdowntimer", "Countdown time (hours)"},
            {"characterimagepath", "Image Path"},
            {"fourstarpreset", "4 Star Preset"},
            {"fivestarpreset", "5 Star Preset"},
            {"saletoken", "Sale Token (used to link with interstitial)"},
        }),
        FormOf<CharacterUpgradeOfferObject>({
            {"genericrewards", "Generic Rewards"},
            {"geartiertarget", "Gear Tier Target"},
            {"value multiplier", "Value Multiplier"},
            {"cost", "Cost"},
            {"purchaseLimit", "Purchase Limit"},
        }),
        FormOf<RateAppEvent, HvFimbrelEvent>({
            {"reminderDays", "Number of days to wait before reminding user"},
            {"feedbackrewards", "Feedback Rewards"},
            {"triggers", "Trigger"},
        }),
        FormOf<RateAppTriggerObject>({
            {"node", "Node", AssetReference},
            {"nodeMissionIndex", "Specific Mission Index"},
            {"canTriggerAny", "Can trigger on any battle complete"},
            {"useInapp",
             "When true, instead of redirecting to the store page we show an in-app rating on iOS"},
            {"androidSupported", "Whether this trigger applies to the Android platform"},
            {"iosSupported", "Whether this trigger applies to the iOS platform"},
        }),
        FormOf<ResourceMultiplierEvent, HubFimbrelEvent>({
            {"resourcegroup", "Resource Group", Plain, RequiredField},
            {"distributionchannels", "Distribution Channels", Plain, RequiredField},
            {"multiplier", "Multiplier", Plain, RequiredField},
        }),
        FormOf<ResourceGroupObject>({
            {"resources", "Resources", AssetReference},
        }),
        FormOf<DatabaseEvent, HvFimbrelEvent>(),
        FormOf<DatabaseOverrideObject>({
            {"originalkey", "Original Key"},
            {"overridekey", "Override Key"},
        }),
    };
    return forms;
}

// Answers one question about a state with true, false or nothing. Each question looks only at its
// own two flags, so one state can carry the answers to several. With flags of 1 for yes and 2 for
// no, numbers chosen just for this example, a state of 5 gives true, 6 gives false, and 4 gives
// nothing, because neither flag is in it.
std::optional<bool> Told(OnRelativeMatch state, OnRelativeMatch yes, OnRelativeMatch no) {
    const auto has = [state](OnRelativeMatch flag) {
        // The casts give the & plain integers to work on, as a scoped enum has no such operator of
        // its own. One shared bit is enough for a match, so a flag passed in here should stand for
        // a single answer and not for a combination.
        return (static_cast<int>(state) & static_cast<int>(flag)) != 0;
    };
    // Tested first, so yes wins in a state that has both flags.
    if (has(yes)) return true;
    // The false has to be wrapped: the two branches need a common type, and a plain bool has none
    // with nullopt.
    return has(no) ? std::optional(false) : std::nullopt;
}

}  // namespace

// An empty result means that the condition says nothing on the matter, which isn't the same as
// false. Take care with a bare `if` on these three results: an optional counts as true there as
// soon as it holds a value, even when that value is false. Compare with true or false, or use
// value_or with the default that fits.
std::optional<bool> RelativeField::Enabled() const {
    // The enumerators are qualified because inside the members of RelativeField the plain names
    // Enabled, Visible and Required find the methods first, despite the using-declarations above.
    return Told(State, OnRelativeMatch::Enabled, OnRelativeMatch::Disabled);
}
std::optional<bool> RelativeField::Visible() const {
    // Reads another pair of flags than Enabled does, so a state can settle whether a field is
    // shown and still leave open whether it can be edited.
    return Told(State, OnRelativeMatch::Visible, OnRelativeMatch::Hidden);
}
// This is only what the form says. A record marks its mandatory members separately: MissionEvent
// wraps "token" in Required, while its form here gives that key just a label. Whoever makes a
// field mandatory has two places to look at.
std::optional<bool> RelativeField::Required() const {
    return Told(State, OnRelativeMatch::Required, OnRelativeMatch::NotRequired);
}

// For QuestDefaultEvent, "token" is found in its own form, "task" one step up in that of
// BaseQuestEvent, and "hours" another step up in that of HvFimbrelEvent. The search only goes
// upwards: asked for BaseQuestEvent, "token" ends with the key alone, because just the derived
// forms list it. The nearest entry is returned whole, as a copy. Nothing is filled in from a base,
// so an entry that repeats a base's key has to restate its kind, condition and hint.
FieldForm FieldHelper::Find(const std::type_info& record, std::string_view key) {
    // Compares the type_info objects and not their addresses, since the language doesn't promise a
    // single object for each type.
    const auto form =
        std::ranges::find_if(AllForms(), [&](const auto& each) { return *each.Record == record; });
    // Ends the search, both for a record without a row and after the last base, as void has none.
    // An unknown key is therefore no error: the caller gets a form that has the key but no label
    // from the table.
    if (form == AllForms().end()) return {key};
    // The match is exact and minds upper and lower case, so "eventname" wouldn't find "eventName".
    const auto field = std::ranges::find(form->Fields, key, &FieldForm::Key);
    // Each call goes one base further, and the longest chain in the table has three rows, such as
    // ItemShopTabEvent, BaseShopTabEvent and HvFimbrelEvent, before void ends it. A row that led
    // back to itself through its bases would keep this going without end for a key that none of
    // them lists.
    return field != form->Fields.end() ? *field : Find(*form->Base, key);
}

}  // namespace Havrel
