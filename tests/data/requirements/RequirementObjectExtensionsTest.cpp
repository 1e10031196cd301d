#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/CharacterEventRequirement.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterStarRatingRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CharacterTagsRequirement.h"
#include "data/MilestoneRequirement.h"
#include "data/NodeRequirement.h"
#include "data/live-events/RequirementObject.h"
#include "data/requirements/RequirementObjectExtensions.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::Contains;

NodeRequirement Node(std::string uid, std::optional<int> missionIndex) {
    NodeRequirement node;
    node.Link = RequirementLink::And;
    node.NodeUid = std::move(uid);
    node.MissionIndex = missionIndex;
    return node;
}

TEST(ToRequirement, TakesOverWhatTheTypeNeeds) {
    RequirementObject object;
    object.RequirementType = RequirementType::Milestone;
    object.Inverse = true;
    object.Link = RequirementLink::Or;
    object.Resource = MilestoneResourceDataReference("xp");
    object.Amount = 300;
    object.MilestoneComparison = RequirementComparison::Greater;
    object.Node = LivingWorldNodeDataReference("node");
    MilestoneRequirement milestone;
    milestone.Link = RequirementLink::Or;
    milestone.Inverse = true;
    milestone.Resource = DataReference("xp");
    milestone.Comparison = RequirementComparison::Greater;
    milestone.Amount = 300;
    EXPECT_EQ(*ToRequirement(object), milestone);

    object.Resource = {};
    EXPECT_THROW(ToRequirement(object), ArgumentNullException);
    object.RequirementType = RequirementType::Location;
    EXPECT_EQ(ToRequirement(object), nullptr);

    object = {};
    object.RequirementType = RequirementType::Node;
    object.Node = LivingWorldNodeDataReference("node");
    EXPECT_EQ(*ToRequirement(object), Node("node", {}));
    object.NodeMissionIndex = 0;
    EXPECT_EQ(*ToRequirement(object), Node("node", 0));
}

TEST(ToRequirement, FindsWhatComesBefore) {
    GameLoop game;
    RecordedReports reports;
    RequirementObject object;
    object.RequirementType = RequirementType::Previous;
    constexpr auto inNode = RequirementDataType::Node, inEvent = RequirementDataType::Event;
    EXPECT_EQ(*ToRequirement(object, {{inNode, "before", "here", 2}}), Node("here", 2));
    EXPECT_EQ(*ToRequirement(object, {{inNode, "before", "here", {}}}), Node("before", {}));
    CharacterEventRequirement event;
    event.Link = RequirementLink::And;
    event.EventData = DataReference("here");
    event.MissionIndex = 2;
    EXPECT_EQ(*ToRequirement(object, {{inEvent, "", "here", 2}}), event);
    EXPECT_THROW(ToRequirement(object, {{inEvent, "", "", 2}}), ArgumentNullException);

    const std::pair<std::optional<RequirementOwner>, const char*> refused[] = {
        {{}, "Failed to make previous requirement."},
        {{{inEvent, "", "here", {}}}, "Cannot create previous requirement with null previous index."},
        {{{inNode, "", "here", {}}}, "Cannot create previous requirement with null previous node uid."},
    };
    for (const auto& [owner, report] : refused) {
        reports.Take();
        EXPECT_EQ(ToRequirement(object, owner), nullptr);
        EXPECT_THAT(reports.Take(), Contains(testing::HasSubstr(report)));
    }
}

TEST(ToRequirement, MembersOfAGroupAreAboutItsCharacter) {
    CharacterSubRequirementGroupObject stars, tags;
    stars.StarRating = 5;
    tags.RequirementType = CharacterRequirementType::Tags;
    tags.Tags = {CharacterTagDataReference("mystic"), CharacterTagDataReference("agile")};
    CharacterSubRequirementObject group;
    group.RequirementType = CharacterRequirementType::Group;
    group.Link = RequirementLink::Or;
    group.SpecificCharacter = CharacterDataReference("hero");
    group.SubRequirementGroup = {stars, tags};
    RequirementObject object;
    object.RequirementType = RequirementType::Character;
    object.NumCharacters = 3;
    object.SubRequirements = {group};

    const auto expectedStars = std::make_shared<CharacterStarRatingRequirement>();
    expectedStars->Link = RequirementLink::And;
    expectedStars->Character = DataReference("hero");
    expectedStars->Rating = 5;
    const auto expectedTags = std::make_shared<CharacterTagsRequirement>();
    expectedTags->Link = RequirementLink::And;
    expectedTags->Character = DataReference("hero");
    expectedTags->Tags = {DataReference("mystic"), DataReference("agile")};
    const auto expectedGroup = std::make_shared<CharacterSubRequirementGroup>();
    expectedGroup->Link = RequirementLink::Or;
    expectedGroup->Character = DataReference("hero");
    expectedGroup->Requirements = {expectedStars, expectedTags};
    CharacterRequirement expected;
    expected.Link = RequirementLink::And;
    expected.SubRequirements = {expectedGroup};
    expected.Count = 3;
    EXPECT_EQ(*ToRequirement(object), expected);

    object.SubRequirements[0].SubRequirementGroup[0].RequirementType = CharacterRequirementType::Group;
    EXPECT_THROW(ToRequirement(object), ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace Havrel
