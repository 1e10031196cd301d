/*
 * Checks how ToRequirement turns a RequirementObject, which has fields for many kinds side by
 * side, into the one requirement class that its type selects. The tests build the expected
 * requirement by hand and compare the objects, not the pointers. Requirements on characters are
 * converted as part of the Character requirement that contains them, and the Previous kind is
 * worked out from the owner passed as second argument. Depending on what is missing, the
 * conversion returns null, with or without a report, or throws.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/CharacterColorRequirement.h"
#include "data/CharacterEventRequirement.h"
#include "data/CharacterFactionRequirement.h"
#include "data/CharacterGearTierRequirement.h"
#include "data/CharacterOriginRequirement.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterRoleRequirement.h"
#include "data/CharacterStarRatingRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CharacterTagsRequirement.h"
#include "data/GroupBonusRequirement.h"
#include "data/LevelRequirement.h"
#include "data/MilestoneRequirement.h"
#include "data/NodeRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/TutorialRequirement.h"
#include "data/live-events/RequirementObject.h"
#include "data/requirements/RequirementObjectExtensions.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::Contains;

// The link is And because the objects converted to nodes below leave theirs untouched, and that is
// what they turn into.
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
    // Belongs to another kind. The expected milestone has no trace of it, so the conversion must
    // leave it out.
    object.Node = LivingWorldNodeDataReference("node");
    MilestoneRequirement milestone;
    // Link and Inverse aren't specific to milestones, but have to be carried over as well.
    milestone.Link = RequirementLink::Or;
    milestone.Inverse = true;
    milestone.Resource = DataReference("xp");
    milestone.Comparison = RequirementComparison::Greater;
    milestone.Amount = 300;
    EXPECT_EQ(*ToRequirement(object), milestone);

    // A milestone can't do without its resource, so an empty reference throws and isn't passed on.
    object.Resource = {};
    EXPECT_THROW(ToRequirement(object), ArgumentNullException);
    // No requirement is made for a location, and the answer is null. The resource is still empty
    // here, which shows that it is only demanded for the kind that uses it.
    object.RequirementType = RequirementType::Location;
    EXPECT_EQ(ToRequirement(object), nullptr);

    // Starts afresh, as the Inverse and the Or link from above would otherwise be carried into the
    // node requirement.
    object = {};
    object.RequirementType = RequirementType::Node;
    object.Node = LivingWorldNodeDataReference("node");
    EXPECT_EQ(*ToRequirement(object), Node("node", {}));
    // Index 0 is a real mission. The conversion has to ask whether the index is present, not
    // whether it is non-zero.
    object.NodeMissionIndex = 0;
    EXPECT_EQ(*ToRequirement(object), Node("node", 0));
}

// Builds an expected requirement of class T. The link is set to And, which an untouched object
// converts to, and fill then sets just the fields that the kind should read. The pointer to const
// converts to the base class pointers that the tables hold.
template <class T, class Fill>
std::shared_ptr<const T> Expect(Fill fill) {
    auto requirement = std::make_shared<T>();
    requirement->Link = RequirementLink::And;
    fill(*requirement);
    return requirement;
}

// An object keeps what was entered for the kinds that it had before.
TEST(ToRequirement, EachKindOnThePlayerReadsItsOwnFields) {
    // All kinds' fields are filled at once, and only the type changes from case to case. Similar
    // fields get different values, so that reading the wrong one shows.
    RequirementObject object;
    object.Level = 2;
    object.LevelComparison = RequirementComparison::Less;
    object.NodeMissionIndex = 3;
    object.Event = EventDataReference("event");
    object.EventMissionIndex = 4;
    object.CompletedTutorial = TutorialDataReference("tutorial");
    object.SpecificCharacter = CharacterDataReference("hero");
    object.NumCharacters = 5;
    object.IgnoreCount = true;
    object.CharacterComparison = RequirementComparison::Greater;
    const std::pair<RequirementType, std::shared_ptr<const Requirement>> cases[] = {
        {RequirementType::Level, Expect<LevelRequirement>([](auto& level) {
             // The comparison has to be Less, from LevelComparison; CharacterComparison holds
             // Greater.
             level.Level = 2;
             level.Comparison = RequirementComparison::Less;
         })},
        {RequirementType::CharacterEvent, Expect<CharacterEventRequirement>([](auto& event) {
             event.EventData = DataReference("event");
             // 4 is the event's own mission index; a 3 would come from the node's.
             event.MissionIndex = 4;
         })},
        {RequirementType::Tutorial,
         Expect<TutorialRequirement>([](auto& tutorial) { tutorial.Tutorial = DataReference("tutorial"); })},
        {RequirementType::SpecificCharacter, Expect<SpecificCharacterRequirement>([](auto& character) {
             // The count, IgnoreCount and comparison entered for the Character kind aren't
             // expected here.
             character.CharacterData = DataReference("hero");
         })},
        {RequirementType::Character, Expect<CharacterRequirement>([](auto& characters) {
             characters.Count = 5;
             characters.IgnoreCount = true;
             characters.Comparison = RequirementComparison::Greater;
         })},
    };
    for (const auto& [type, expected] : cases) {
        object.RequirementType = type;
        // The type is printed as a number, to tell which row of the table failed.
        EXPECT_EQ(*ToRequirement(object), *expected) << static_cast<int>(type);
    }
}

TEST(ToRequirement, EachKindOnACharacterReadsItsOwnFields) {
    // The same scheme one level down, for the conditions that a character has to meet.
    CharacterSubRequirementObject object;
    object.StarRating = 2;
    object.StarRatingComparison = RequirementComparison::Less;
    object.Tier = 3;
    object.GearTierComparison = RequirementComparison::Greater;
    object.Color = ColorType::Red;
    // The typed references turn into plain DataReferences with the same uid, as the expected
    // values show.
    object.Role = CharacterRoleDataReference("tank");
    object.GroupBonus = GroupBonusDataReference("pack");
    object.Faction = CharacterFactionDataReference("heroes");
    object.Origin = CharacterOriginDataReference("sea");
    const std::pair<CharacterRequirementType, std::shared_ptr<const CharacterSubRequirement>> cases[] = {
        {CharacterRequirementType::StarRating, Expect<CharacterStarRatingRequirement>([](auto& stars) {
             stars.Rating = 2;
             stars.Comparison = RequirementComparison::Less;
         })},
        {CharacterRequirementType::GearTier, Expect<CharacterGearTierRequirement>([](auto& gear) {
             gear.Tier = 3;
             // Greater comes from GearTierComparison; the star rating's comparison is Less.
             gear.Comparison = RequirementComparison::Greater;
         })},
        {CharacterRequirementType::Color,
         Expect<CharacterColorRequirement>([](auto& color) { color.Color = ColorType::Red; })},
        {CharacterRequirementType::Role,
         Expect<CharacterRoleRequirement>([](auto& role) { role.Role = DataReference("tank"); })},
        {CharacterRequirementType::GroupBonus,
         Expect<GroupBonusRequirement>([](auto& bonus) { bonus.GroupBonus = DataReference("pack"); })},
        {CharacterRequirementType::Faction, Expect<CharacterFactionRequirement>([](auto& faction) {
             faction.Faction = DataReference("heroes");
         })},
        {CharacterRequirementType::Origin,
         Expect<CharacterOriginRequirement>([](auto& origin) { origin.Origin = DataReference("sea"); })},
    };
    for (const auto& [type, expected] : cases) {
        // Has to be set before the object is put into the list below, which stores a copy.
        object.RequirementType = type;
        RequirementObject characters;
        characters.RequirementType = RequirementType::Character;
        characters.SubRequirements = {object};
        // Count and comparison keep the defaults of the class, so these have to agree with what an
        // untouched object converts to.
        CharacterRequirement expectedCharacters;
        expectedCharacters.Link = RequirementLink::And;
        expectedCharacters.SubRequirements = {expected};
        EXPECT_EQ(*ToRequirement(characters), expectedCharacters) << static_cast<int>(type);
    }
}

TEST(ToRequirement, FindsWhatComesBefore) {
    GameLoop game;
    RecordedReports reports;
    RequirementObject object;
    object.RequirementType = RequirementType::Previous;
    constexpr auto inNode = RequirementDataType::Node, inEvent = RequirementDataType::Event;
    // The owner lists its kind, the uid of the node before it, its own uid and the index of the
    // mission before it. With an index, the previous thing is mission 2 of the same node, "here";
    // without one, it is the node "before" as a whole.
    EXPECT_EQ(*ToRequirement(object, {{inNode, "before", "here", 2}}), Node("here", 2));
    EXPECT_EQ(*ToRequirement(object, {{inNode, "before", "here", {}}}), Node("before", {}));
    // For an owner in an event, the previous mission is one of the same event, and the result is
    // an event requirement instead of a node requirement.
    CharacterEventRequirement event;
    event.Link = RequirementLink::And;
    event.EventData = DataReference("here");
    event.MissionIndex = 2;
    EXPECT_EQ(*ToRequirement(object, {{inEvent, "", "here", 2}}), event);
    // There is a previous index, but no event to apply it to. This throws, unlike the cases below,
    // which report and return null.
    EXPECT_THROW(ToRequirement(object, {{inEvent, "", "", 2}}), ArgumentNullException);

    // Refused are no owner at all, an event without a previous index, as there is no earlier event
    // to fall back on, and a node with neither a previous index nor a previous node.
    const std::pair<std::optional<RequirementOwner>, const char*> refused[] = {
        {{}, "Failed to make previous requirement."},
        {{{inEvent, "", "here", {}}}, "Cannot create previous requirement with null previous index."},
        {{{inNode, "", "here", {}}}, "Cannot create previous requirement with null previous node uid."},
    };
    for (const auto& [owner, report] : refused) {
        // Clears what was recorded so far, so that a message from an earlier case can't satisfy
        // this one.
        reports.Take();
        EXPECT_EQ(ToRequirement(object, owner), nullptr);
        // Looks for a part of the text in one of the reports, so further reports don't matter.
        EXPECT_THAT(reports.Take(), Contains(testing::HasSubstr(report)));
    }
}

TEST(ToRequirement, MembersOfAGroupAreAboutItsCharacter) {
    CharacterSubRequirementGroupObject stars, tags;
    // The type of this member isn't set, and a star rating is expected from it, so that is the
    // default for members of a group.
    stars.StarRating = 5;
    tags.RequirementType = CharacterRequirementType::Tags;
    tags.Tags = {CharacterTagDataReference("mystic"), CharacterTagDataReference("agile")};
    CharacterSubRequirementObject group;
    group.RequirementType = CharacterRequirementType::Group;
    group.Link = RequirementLink::Or;
    // The character is entered once, on the group. The expected group and both of its members name
    // "hero", so the conversion has to hand it down.
    group.SpecificCharacter = CharacterDataReference("hero");
    group.SubRequirementGroup = {stars, tags};
    RequirementObject object;
    object.RequirementType = RequirementType::Character;
    object.NumCharacters = 3;
    object.SubRequirements = {group};

    const auto expectedStars = std::make_shared<CharacterStarRatingRequirement>();
    // The Or of the group says how the group itself is linked; its members keep their own And.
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
    // The members are expected in the order in which they were entered.
    expectedGroup->Requirements = {expectedStars, expectedTags};
    CharacterRequirement expected;
    expected.Link = RequirementLink::And;
    expected.SubRequirements = {expectedGroup};
    expected.Count = 3;
    EXPECT_EQ(*ToRequirement(object), expected);

    // A group can't contain another group. The change is made inside object, because it holds
    // copies: changing stars or group now would have no effect on it.
    object.SubRequirements[0].SubRequirementGroup[0].RequirementType = CharacterRequirementType::Group;
    EXPECT_THROW(ToRequirement(object), ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace Havrel
