/*
 * Checks how the requirements of live events are read, tested against a player, matched to
 * characters and put into words. JSON goes through the live event parser into RequirementObjects,
 * which ToRequirement turns into typed records; the service, the matching and the text functions
 * work on these. The service holds pointers to the fixture's models, so what a test changes in one
 * of them counts in the next call.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

#include "data/BattleItemResource.h"
#include "data/CampaignNodeData.h"
#include "data/CharacterEventRequirement.h"
#include "data/CharacterRequirement.h"
#include "data/ColorType.h"
#include "data/EventData.h"
#include "data/LivingWorldLocationData.h"
#include "data/LocationRequirement.h"
#include "data/MilestoneRequirement.h"
#include "data/MissionDifficulty.h"
#include "data/MissionState.h"
#include "data/NodeRequirement.h"
#include "data/PublicPlayerState.h"
#include "data/RecruitBattlePassRequirement.h"
#include "data/SpecificBattleItemRequirement.h"
#include "data/TutorialRequirement.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/live-events/payloads/SerializationParser.h"
#include "data/requirements/RequirementObjectExtensions.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/events/EventsModel.h"
#include "models/notifications/NotificationModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/requirements/CharacterMatching.h"
#include "models/requirements/LiveRequirements.h"
#include "models/requirements/RequirementService.h"
#include "models/requirements/RequirementTexts.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"
#include "serialization/loose/LooseJson.h"
#include "serialization/records/RecordCast.h"
#include "tests/data/kit/EventOf.h"
#include "tests/data/kit/FixedTexts.h"
#include "tests/data/kit/Make.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

// Fields left out of the JSON take the parser's defaults, and the cases rely on it: an entry
// without a type is a level requirement here, but a star rating inside a character requirement.
std::vector<RequirementObject> Objects(std::string_view json) {
    return SerializationParser::Deserialize<std::vector<RequirementObject>>(ParseJson(json));
}

// A comma stands before the second argument, so it must hold at least one field, while empty
// conditions give an empty list. Doubled braces are fmt's escape for plain ones.
std::shared_ptr<const CharacterRequirement> Characters(std::string_view conditions,
                                                       std::string_view more = R"("numCharacters": 1)") {
    const auto objects =
        Objects(fmt::format(R"([{{"type": "character", "subRequirements": [{}], {}}}])", conditions, more));
    return RecordCast<CharacterRequirement>(ToRequirement(objects.front()));
}

// Each uid is a single letter, so comparing the joined text checks the order as well as the
// members.
std::string Names(const CharacterList& characters) {
    std::string names;
    for (const auto& character : characters)
        names += character->Uid();
    return names;
}

/// Of a to e, b and d are blue, a has five stars, d has gear of tier 2, and e isn't recruited.
class RequirementServiceTest : public testing::Test {
protected:
    RequirementServiceTest() {
        Player.AddHero("a").Rarity = 5;
        Player.AddHero("b").Color = ColorType::Blue;
        Player.AddHero("c");
        Player.AddHero("d").Color = ColorType::Blue;
        Player.AddHero("e");
        for (const char* uid : {"a", "b", "c", "d", "e"}) {
            auto& state = Player.Recruit(uid);
            // The hero e does get a state, but one marked as not recruited.
            state.Recruited = *uid != 'e';
            state.GearTier = *uid == 'd' ? 2 : 1;
        }
        Player.Start();
        // The index counts from 0, so 4 puts the player at level 5, which the cases compare with.
        Profile.ApplyStateData(Make<PublicPlayerState>([](auto& state) { state.LastClaimedLevelIndex = 4; }));
    }

    CharacterList Team(std::string_view names) {
        CharacterList team;
        for (const char name : names)
            team.push_back(Player.Roster.GetCharacter({&name, 1}));
        return team;
    }

    // Members are built in this order and destroyed in reverse. Player comes first and Service
    // last so that what their pointers refer to outlives the holder.
    SmallPlayer Player;
    EventsModel Events;
    TutorialModel Tutorial{&Player.Database};
    LivingWorldModel World{&Player.Database};
    PlayerStateService States;
    PlayerInfoModel Profile{&Player.Database, &Player.Resources};
    RequirementService Service{&Events, &Player.Resources, &Player.Roster, &Tutorial,       &Player.Armory,
                               &World,  &States,           &Profile,       &Player.Database};
};

TEST_F(RequirementServiceTest, FoldsAListFromTheLeft) {
    Player.Held->Resources = {{"fame", 10}};
    // Entries are joined one by one without precedence. At level 5, "5 or 6 and 6" gives (true or
    // false) and false = false, where binding "and" first would give true. The link of the first
    // entry joins nothing: a lone "or" with level 6 stays false.
    const std::pair<const char*, bool> cases[] = {
        {R"([])", true},
        {R"([{"level": 5}])", true},
        {R"([{"level": 5, "levelComparison": "<"}])", false},
        {R"([{"level": 5, "inverse": true}])", false},
        {R"([{"level": 6, "link": "or"}])", false},
        {R"([{"level": 5}, {"level": 6, "link": "or"}, {"level": 6}])", false},
        {R"([{"level": 5}, {"level": 6}, {"level": 5, "link": "or"}])", true},
        {R"([{"type": "milestone", "resource": "fame", "amount": 9, "milestoneComparison": ">"}])", true},
        {R"([{"type": "specificCharacter", "characterid": "a"}])", true},
        {R"([{"type": "specificCharacter", "characterid": "e"}])", false},
        {R"([{"type": "node", "node": "nowhere"}])", false},
        {R"([{"type": "Tutorial", "tutorialid": "basics"}])", false},
        {R"([{"type": "location", "inverse": true}])", false},  // live events can't state it
        {R"([{"type": "node", "inverse": true}])", false},      // it names no node
    };
    for (const auto& [json, isMet] : cases)
        EXPECT_EQ(Service.AreRequirementsMet(Objects(json)), isMet) << json;
}

TEST_F(RequirementServiceTest, JoinsTheCharactersOfEachConditionToThoseBefore) {
    const std::string blue = R"({"type": "color", "color": "blue"})";
    // Each row is the conditions, those who meet them and the candidates. In the fourth, blue
    // gives b and d, the rating adds a behind them, and the inverted tier takes d away, which
    // leaves ba. In the fifth, b is in tier 1 and doesn't meet tier 2, but is a candidate for it.
    // The group is worked out by itself first: a and d, of whom only d is blue.
    const std::tuple<std::string, const char*, const char*> cases[] = {
        {"", "abcde", "abcde"},
        {blue, "bd", ""},
        {R"({"type": "color", "color": "blue", "inverse": true})", "ace", "abcde"},
        {blue + R"(, {"rating": 5, "link": "or"}, {"type": "gearTier", "tier": 2, "inverse": true})", "ba",
         ""},
        {R"({"type": "gearTier", "tier": 2, "specificCharacter": "b"})", "", "b"},
        {R"({"type": "tags"})", "abcde", ""},
        {R"({"type": "group", "subRequirementGroup": [{"rating": 5}, {"type": "gearTier", "tier": 2, "link": "or"}]}, )" +
             blue,
         "d", ""},
    };
    for (const auto& [conditions, meeting, candidates] : cases) {
        // Matching takes the team as given, so e counts here although not recruited.
        const auto matches = GetCharactersMeetingAllSubRequirements(*Characters(conditions), Team("abcde"));
        EXPECT_EQ(Names(matches.Meeting), meeting) << conditions;
        EXPECT_EQ(Names(matches.Candidates), candidates) << conditions;
    }
}

TEST_F(RequirementServiceTest, CountsTheRecruitedOrAsksForAWholeTeam) {
    const auto red = [](std::string_view more) {
        return Characters(R"({"type": "color", "color": "red"})", more);
    };
    // The heroes a, c and e are red by default, but e isn't recruited, so a count of 2 is reached
    // and 3 isn't.
    EXPECT_TRUE(Service.IsCharacterRequirementMet(*red(R"("numCharacters": 2)")));
    EXPECT_FALSE(Service.IsCharacterRequirementMet(*red(R"("numCharacters": 3)")));

    const auto mixed = Team("abc");
    const auto pure = Team("ac");
    // The whole team has to match only when the third argument asks for it; then b spoils the
    // mixed team.
    const auto all = red(R"("numCharacters": 1, "ignorecount": true)");
    EXPECT_TRUE(Service.IsRequirementMet(all.get(), &mixed));
    EXPECT_FALSE(Service.IsRequirementMet(all.get(), &mixed, true));
    EXPECT_TRUE(Service.IsRequirementMet(all.get(), &pure, true));

    const auto named =
        Characters(R"({"type": "gearTier", "tier": 2, "specificCharacter": "d"})")->SubRequirements[0];
    // A condition that names a character looks at that one alone: d has tier 2, so neither the
    // count of 3 nor a in tier 1 matters. Without d in the team it fails.
    EXPECT_TRUE(IsSubRequirementMet(*named, 3, false, Team("ad")));
    EXPECT_FALSE(IsSubRequirementMet(*named, 3, true, mixed));
}

TEST_F(RequirementServiceTest, FollowsACharacterEventByTheNameOfItsRecord) {
    // The requirement names the uid of this record, while the live event carries a token.
    // FriendlyName links the two, and DAWN has to match dawn in spite of the case.
    Player.Database.Add<EventData>("record").FriendlyName = "DAWN";
    const auto event = std::make_shared<CharacterEventModel>(
        EventOf<MissionEvent>(R"({"token": {"tokenid": "dawn"}, "missionrewards": [{}, {}]})"),
        Player.Database, NotificationModel());
    Events.CharacterEvents = {event};
    // An index outside the list, here -1 or 2 with two missions, stands for the whole event: one
    // completed mission isn't enough, both are.
    const auto isMet = [&](int mission) {
        return Service.AreRequirementsMet(Objects(fmt::format(
            R"([{{"type": "characterEvent", "event": "record", "eventMissionIndex": {}}}])", mission)));
    };
    const auto win = Make<MissionState>([](auto& state) { state.IsCompleted = true; });

    event->Missions()[0]->ApplyStateByDifficulty(MissionDifficulty::Normal, win);
    EXPECT_TRUE(isMet(0));
    EXPECT_FALSE(isMet(1) || isMet(-1) || isMet(2));
    event->Missions()[1]->ApplyStateByDifficulty(MissionDifficulty::Normal, win);
    EXPECT_TRUE(isMet(-1) && isMet(2));
}

TEST_F(RequirementServiceTest, RecommendsTheRecruitedFirstAndOfTheseThoseWhoMayGetThere) {
    auto requirements = ToRequirements(Objects(R"([{"type": "specificCharacter", "characterid": "b"}])"));
    requirements.push_back(Characters(R"({"rating": 5})"));
    CharacterList recommended;
    for (const auto& each : Service.GetRecommendationsForRequirement(requirements))
        recommended.push_back(each.Character);
    // The hero e isn't recruited and goes last. Of the others, c and d can still rise to five
    // stars and stand before a, who already has them.
    EXPECT_EQ(Names(recommended), "cdabe");
}

TEST_F(RequirementServiceTest, PutsTheFirstRequirementIntoWords) {
    auto& location = Player.Database.Add<LivingWorldLocationData>("harbor");
    location.LocalizationKey = "IDS_HARBOR";
    location.CampaignNodes = {{Make<CampaignNodeData>([](auto& node) {
        node.Uid = "docks";
        // Indices count from 0 and are shown from 1: sector 1 and mission 2 become 2-3.
        node.SectorIndex = 1;
    })}};
    // Nothing below takes this object as an argument; it has to stay alive to the end of the test
    // for its texts to be found.
    const FixedTexts texts(
        {{"IDS_REQ_UNLINK_DESC", "Needs ${Requirements_1}"},
         {"IDS_REQ_PLAYERLVL_DESC", "level ${Level}"},
         {"IDS_REQ_NODE_DESC", "${Node}"},
         {"IDS_HARBOR", "Harbor"},
         {"IDS_Blue", "blue"},
         {"d", "Dee"},
         {"IDS_REQ_STARS_DESC", "${StarCount} stars"},
         {"IDS_REQ_TIER_EVENT_DESC", "tier ${GearTier}"},
         {"IDS_REQ_CHAR_UNLINK_PLUR_DESC", "${Amount} of ${Requirements_1}"},
         {"IDS_REQ_CHAR_LINK_TEAM_OR_DESC", "all ${Requirements_1} or ${Requirements_2}"}});
    // With true as the last argument the text is set into IDS_REQ_UNLINK_DESC, which adds "Needs";
    // the next test passes false and gets the bare part.
    const auto textOf = [&](std::string_view json) {
        return GetRequirementsLocalization(ToRequirements(Objects(json)), Player.Database, true);
    };

    // Only the first requirement is worded, so level 9 doesn't appear. A color left out reads as
    // blue, and the empty third condition doesn't show in the joined text. A character requirement
    // without conditions leaves the frame empty.
    const std::pair<const char*, const char*> cases[] = {
        {R"([{"level": 7}, {"level": 9}])", "Needs level 7"},
        {R"([{"type": "node", "node": "docks", "nodeMissionIndex": 2}])", "Needs Harbor 2-3"},
        {R"([{"type": "character", "numCharacters": 2, "subRequirements": [{"rating": 4}]}])",
         "Needs 2 of 4 stars"},
        {R"([{"type": "character", "ignorecount": true, "subRequirements": [{"type": "color"}, {"rating": 4, "link": "or"}, {}]}])",
         "Needs all blue or 4 stars"},
        {R"([{"type": "character", "subRequirements": [{"type": "gearTier", "tier": 3, "specificCharacter": "d"}]}])",
         "Needs tier 3 Dee"},
        {R"([{"type": "character"}])", "Needs "},
    };
    for (const auto& [json, text] : cases)
        EXPECT_EQ(textOf(json), text);
}

TEST_F(RequirementServiceTest, PutsEveryKindIntoWords) {
    Player.Database.Add<LivingWorldLocationData>("harbor").LocalizationKey = "IDS_HARBOR";
    Player.Database.Add<BattleItemResource>("flare").LocalizationKey = "IDS_FLARE";
    const FixedTexts texts({{"IDS_HARBOR", "Harbor"},
                            {"IDS_FLARE", "Flare"},
                            {"IDS_REQ_REP_DESC", "reputation"},
                            {"IDS_REQ_EVENT_DESC", "an event"},
                            {"IDS_REQ_TUTORIAL_DESC", "the tutorial"},
                            {"IDS_REQ_RECRUIT_PASS_DESC", "the trial"},
                            {"IDS_REQ_NODE_DESC", "mission ${Node}"}});
    const auto asIs = [](auto&) {};
    // The first four kinds have a fixed text, so default records will do. A location or item is
    // worded by the LocalizationKey of its database record. An unknown node leaves its placeholder
    // empty, and a null requirement gives an empty text.
    const std::pair<std::shared_ptr<const Requirement>, const char*> cases[] = {
        {Make<MilestoneRequirement>(asIs), "reputation"},
        {Make<CharacterEventRequirement>(asIs), "an event"},
        {Make<TutorialRequirement>(asIs), "the tutorial"},
        {Make<RecruitBattlePassRequirement>(asIs), "the trial"},
        {Make<LocationRequirement>([](auto& record) { record.LivingWorldLocation.Uid = "harbor"; }),
         "Harbor"},
        {Make<SpecificBattleItemRequirement>([](auto& record) { record.BattleItem.Uid = "flare"; }), "Flare"},
        {Make<NodeRequirement>([](auto& record) { record.NodeUid = "nowhere"; }), "mission "},
        {nullptr, ""},
    };
    for (const auto& [requirement, text] : cases)
        EXPECT_EQ(GetRequirementsLocalization({&requirement, 1}, Player.Database, false), text);
}

}  // namespace
}  // namespace Havrel
