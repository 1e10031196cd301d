/*
 * Checks the validation of live events and the rules computed from their data. Payloads are
 * written as JSON and built by EventOf, which gives an event ten days unless told otherwise. The
 * validation tests start from a valid payload, change one place in it and compare the whole text
 * of reasons. The rules tests call the event's own methods for rewards, tiers, costs and times.
 */
#include <gmock/gmock.h>
#include <string>
#include <string_view>
#include <utility>

#include "core/errors/Errors.h"
#include "data/live-events/DatabaseEvent.h"
#include "data/live-events/missions/GuildRaidBossEvent.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "data/live-events/objectives/MilestoneEvent.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/live-events/rewards/BattlePassEvent.h"
#include "data/live-events/rewards/CalendarFimbrelEvent.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "data/live-events/rewards/ResourceMultiplierEvent.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "support/text/Text.h"
#include "support/time/WallClock.h"
#include "tests/data/kit/EventOf.h"

namespace Havrel {
namespace {

using testing::HasSubstr;

/// "valid", or else the reasons.
template <class T>
std::string Verdict(const std::string& json) {
    // A valid event that still wrote a reason gives "valid" plus that text and so fails the
    // comparison. An invalid event without a reason gives an empty string, which some cases below
    // expect.
    std::string error;
    return EventOf<T>(json)->IsValid(error) ? "valid" + error : error;
}

/// Each case changes a valid payload, where it has "...": of two equal keys the later holds.
template <class T>
void ExpectVerdicts(std::string_view valid,
                    std::initializer_list<std::pair<const char*, const char*>> cases) {
    // The unchanged payload has to be valid first, or a failure below would not prove that the
    // change caused it. Here the comma goes with the placeholder; the cases keep it and put their
    // keys after it.
    EXPECT_EQ(Verdict<T>(ReplaceAll(valid, ", ...", "")), "valid");
    for (const auto& [change, verdict] : cases)
        EXPECT_EQ(Verdict<T>(ReplaceAll(valid, "...", change)), verdict) << change;
}

TEST(EventValidationTest, WantsTimeToBeLiveAndAllRequiredFields) {
    const auto tooShort = "Preview/Review sum is greater than/equal to event duration.";
    // Preview and review count in days unless "hours" is set. 4+6 days fill the ten days of the
    // event and leave no time to be live, while 40+60 hours fit into its 240. The largest 64-bit
    // values must be refused too, although their plain sum would overflow.
    ExpectVerdicts<MilestoneEvent>(
        R"({"task": {}, "description": "IDS", ...})",
        {
            {R"("preview": 4, "review": 6)", tooShort},
            {R"("preview": 9223372036854775807, "review": 9223372036854775807)", tooShort},
            {R"("preview": 40, "review": 60, "hours": true)", "valid"},
            {R"("task": null, "description": "")",
             "Required field Task in type Havrel.MilestoneEvent is null.\nRequired string field "
             "TaskLocalizationId in type Havrel.MilestoneEvent is null or empty.\n"},
        });
    // A required list must not be empty, and the next case shows that its entries are checked as
    // well.
    EXPECT_THAT(Verdict<MissionEvent>(R"({"token": {}, "missionrewards": []})"),
                HasSubstr("Required list field MissionContainers"));
    EXPECT_THAT(Verdict<MissionEvent>(R"({"token": {}, "missionrewards": [{}]})"),
                HasSubstr("Required field Mission in"));
    // The two kinds of quest differ: the default one needs a token, the override does not.
    EXPECT_THAT(Verdict<QuestDefaultEvent>("{}"), HasSubstr("Required field Token in"));
    EXPECT_EQ(Verdict<QuestOverrideEvent>("{}"), "valid");
}

TEST(EventValidationTest, NamesTheOfferAndTheSectionThatSpoilATab) {
    // The placeholder stands inside the offer "ore", so the changes below spoil the offer and,
    // through it, the section and the tab.
    const std::string tab =
        R"({"token": {"tokenid": "tab"}, "tab_type": "daily", "title": "IDS", "sections": [{"token": {"tokenid": "top"}, "title": "IDS",
        "saleobj": [{"token": {"tokenid": "ore"}, "stock": -1, "item": {"pool": "ores"}, "price": {"costs": [{"product": "pack"}]}, ...}]}]})";
    const std::pair<const char*, const char*> cases[] = {
        {R"("stock": 0)", "Stock is less than 0, but not marked as 'free'(-1).\n"},
        {R"("position": -1, "item": null)", "Resource object missing in sale.\nmust be greater than 0,\n"},
        {R"("item": {})", "Resource can't be null or blank.\n"},
        {R"("price": {})", "invalid Price object,\n"},
        {R"("price": {"costs": [{"isfree": true}, {}]})",
         "Free Recruitment is missing info.\ninvalid Price object,\n"},
        {R"("price": {"costs": [{"currency": "gems"}]})",
         "Cost can't be 0 if Currency type is not real money,\n\ninvalid Price object,\n"},
    };
    // Reasons run from the inside out: first what is wrong with the offer, then the offer's id,
    // then its section's. The second case has two faults and gets both reasons, so checking goes
    // on after the first.
    for (const auto& [change, reason] : cases)
        EXPECT_EQ(Verdict<ItemShopTabEvent>(ReplaceAll(tab, "...", change)),
                  std::string(reason) + "invalid SaleObject [ore].\n---\nInvalid Section [top]\n");

    // Without a token the offer has no id to name, and the brackets stay empty.
    EXPECT_EQ(Verdict<ItemShopTabEvent>(ReplaceAll(tab, "...", R"("token": null)")),
              "missing Token,\ninvalid SaleObject [].\n---\nInvalid Section [top]\n");

    std::string changeable = ReplaceAll(tab, ", ...", "");
    // Moves the placeholder out of the offer to just before the last brace, so that the changes
    // now hit the tab itself.
    changeable.insert(changeable.size() - 1, ", ...");
    ExpectVerdicts<ItemShopTabEvent>(
        changeable, {{R"("title": "")", "must have either Title or Icon id"},
                     {R"("token": {})", "missing Tab Token\n"},
                     {R"("refresh": {"timeinterval": 0})", ""},
                     {R"("refresh": {"timeinterval": 5, "cost": {}})", "Refresh BaseCost invalid.\n"}});
}

TEST(EventValidationTest, ChecksTheContentOfEachKind) {
    // A gacha needs a cost, and the reason differs once a currency is named. Two featured
    // characters are refused and three accepted. The last case replaces the groups by one without
    // characters and with a negative weight, and both are reported.
    ExpectVerdicts<GachaEvent>(
        R"({"gachaid": "g", "hardcashcost": 5, "groups": [{"groupweight": 1, "characterweight": 1, "characters": [{}]}], ...})",
        {
            {R"("hardcashcost": 0)", "Gacha has no cost.\n"},
            {R"("hardcashcost": 0, "gachacurrency": "coin")",
             "Gacha has a GachaCurrency set, but the cost is not properly set.\n"},
            {R"("featuredcharacters": ["a", "b"])", "Gacha must have exactly 0 or 3 Featured Characters\n"},
            {R"("featuredcharacters": ["a", "b", "c"])", "valid"},
            {R"("groups": [{"groupweight": 1, "characterweight": 1, "featuredweight": -1}])",
             "No GachaCharacterObject in GachaGroupObject.\nGachaGroupObject FeaturedWeight can't be less "
             "than 0.\n"},
        });
    // A list of costs for skipping tiers also needs a time to reset. The second change replaces
    // the whole pass, so its endless tier is checked in place of the cost.
    ExpectVerdicts<BattlePassEvent>(
        R"({"battlepassid": "b", "herobattlepass": {"cost": {"product": "pass"}}, ...})",
        {
            {R"("skiptiercostlist": [{"product": "skip"}])",
             "SkipTierTimeToReset value can't be 0 if SkipTierCostList.Count > 0.\n"},
            {R"("herobattlepass": {"endlesstierlist": [{"reputationrequired": -1}]})",
             "Reward can't be null or blank.\nReputation required can't be negative.\n"},
        });
    // Starting energy 4 exceeds the maximum of 3. The replaced rewards break three rules at once:
    // no entry has rank -1, rank 2 occurs twice, and there are no rewards.
    ExpectVerdicts<GuildRaidBossEvent>(
        R"({"raidBoss": "boss", "maxEnergy": 3, "energyRefreshRateInMinutes": 5,
        "rewardList": {"rewardsPerTier": [{"rewardsPerRank": [{"minimumRank": -1, "rewardList": [{"resource": "ore"}]}]}]}, ...})",
        {
            {R"("startingEnergy": 4, "raidBoss": "")",
             "Raid boss progression reference is null or empty\nStarting energy should be less or equal than "
             "the maximum energy\n"},
            {R"("rewardList": {"rewardsPerTier": [{"rewardsPerRank": [{"minimumRank": 2}, {"minimumRank": 2}]}]})",
             "Exactly one entry has to have a minimum rank of -1 (infinite)\nDuplicated minimum rank in the "
             "rewards list\nRewards cannot be empty\nThe rewards per tiers object is invalid\n"},
        });
    // Mission index 0 counts as given; a node trigger that leaves the index out is refused.
    ExpectVerdicts<FriendInviteEvent>(
        R"({"level": 1, "milestones": [{"completion": 1, "rewards": [{"resource": "ore"}]}], ...})",
        {
            {R"("level": 0)", "CompletionLevel must be non negative.\n"},
            {R"("triggers": [{"type": "node", "node": "docks", "nodeMissionIndex": 0}])", "valid"},
            {R"("triggers": [{"type": "node", "node": "docks"}])",
             "Triggres are invalid make sure type is Node, mission index is > 0 and Node value is set.\n"},
        });
    // An empty calendar is invalid without a reason, whereas an entry without a reward is named.
    ExpectVerdicts<CalendarFimbrelEvent>(
        R"({"token": {"tokenid": "c"}, "dailyRewards": [{"reward": {"resource": "ore"}}], ...})",
        {{R"("dailyRewards": [])", ""}, {R"("dailyRewards": [{}])", "Invalid Reward []\n"}});
    ExpectVerdicts<ResourceMultiplierEvent>(
        R"({"multiplier": 2, "resourcegroup": {"resources": ["ore"]}, ...})",
        {{R"("multiplier": 0)", ""}, {R"("resourcegroup": {})", ""}});
    ExpectVerdicts<DatabaseEvent>(R"({"hours": true, ...})",
                                  {{R"("databaseoverride": [{"originalkey": "a"}])",
                                    "Online Options's override key needs to be non-empty."}});
}

TEST(EventRulesTest, FindsTheRewardOfARankAndTheRampDownOfARaid) {
    const auto raid = EventOf<GuildRaidBossEvent>(
        R"({"rewardList": {"rewardsPerTier": [{}, {"rewardsPerRank": [{"minimumRank": 10}, {"minimumRank": -1}, {"minimumRank": 3}]}]}})",
        "", 0, 1'000'000);
    // Two tiers are listed, so 7 is past the end and gets the last of them; a negative tier
    // throws.
    const auto& tier = raid->RewardList->GetRewardsForTier(7);
    // The entry chosen is the one with the smallest minimum rank not below the rank asked for,
    // although the list is unsorted: 4 passes over 3 and gets 10. Rank 11 exceeds both and falls
    // to -1, the entry without a limit.
    for (const auto& [rank, entry] : {std::pair(1, 3), {3, 3}, {4, 10}, {11, -1}})
        EXPECT_EQ(tier.GetRewardForRank(rank).MinimumRank, entry) << rank;
    EXPECT_THROW(raid->RewardList->GetRewardsForTier(-1), IndexOutOfRangeException);

    // The event runs from 0 to 1,000,000, and 1000 remain at 399,000, so the ramp down starts at
    // 400,000. That moment belongs to it, the end of the event does not.
    SimulatedDate clock(399'000);
    EXPECT_EQ(raid->RampsDownIn(), 1000);
    EXPECT_FALSE(raid->IsInRampDown());
    clock.Set(400'000);
    EXPECT_TRUE(raid->IsInRampDown());
    clock.Set(1'000'000);
    EXPECT_FALSE(raid->IsInRampDown());
}

TEST(EventRulesTest, RepeatsTheEndlessTiersOfAPass) {
    // Copies the pass, because the event that holds it is gone after this statement.
    const auto pass =
        *EventOf<BattlePassEvent>(
             R"({"herobattlepass": {"tierlist": [{"reputationrequired": 100}, {"reputationrequired": 200}],
        "endlesstierlist": [{"reputationrequired": 50}, {"reputationrequired": 7}]}})")
             ->BasicBattlePass;
    EXPECT_EQ(pass.GetTotalTiersCount(), 202);
    // The points add up through the tier asked for, with the two endless tiers taking turns after
    // the two fixed ones: 100+200+50+7+50 = 407. Indexes stop at 201, one below the total count.
    EXPECT_EQ(pass.GetTotalPointsRequiredForTierIndex(4), 407);
    EXPECT_THROW(pass.GetTotalPointsRequiredForTierIndex(202), IndexOutOfRangeException);
    EXPECT_THROW(pass.GetTierOrEndlessTierAtIndex(-1), IndexOutOfRangeException);
}

TEST(EventRulesTest, ChargesAMissionItsOwnCostOrElseTheEvents) {
    const auto event = EventOf<MissionEvent>(
        R"({"entrycosttype": "energy", "entrycostenergy": "energy", "entrycostamount": 6,
        "missionrewards": [{"entrycostamount": 9}, {"entrycosttype": "currency", "entrycostcurrency": "keys", "entrycostamount": 1}]})");
    EXPECT_EQ(event->GetEntryCost(1), (EntryCost{"keys", 1}));
    // Mission 0 has an amount of 9 but no cost type, so the event's cost applies as a whole, with
    // its amount of 6. Indexes outside the list get the event's cost too instead of throwing.
    for (const int mission : {-1, 0, 2})
        EXPECT_EQ(event->GetEntryCost(mission), (EntryCost{"energy", 6})) << mission;
}

TEST(EventRulesTest, PaysARefreshInTheAuthorsOrder) {
    const auto tab = EventOf<ItemShopTabEvent>(
        R"({"refresh": {"priceMultiCap": 2, "cost": {"costs": [{"currency": "gems", "cost": 50}, {"currency": "gold", "cost": 900}]}}})");
    // Gems stand first in the costs and are taken: 50 times a factor capped at 2, negative as it
    // is to be deducted. In the next call 49 gems fall short of 50, so the choice moves on to
    // gold, at its plain price.
    EXPECT_THAT(tab->GetRefreshCost({{"gems", 50}, {"gold", 900}}, 3), testing::Pair("gems", -100));
    EXPECT_THAT(tab->GetRefreshCost({{"gems", 49}}, 0), testing::Pair("gold", -900));
}

}  // namespace
}  // namespace Havrel
