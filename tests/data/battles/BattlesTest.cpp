/*
 * Covers what is derived from battle data: the bosses of its phases, the details made from a
 * payload, and the validity of restrictions. Boss and Make build small const records for the
 * tests. Each MakeBattleDetails overload turns one kind of payload into its own details type, from
 * which GetGameModeNavigationTrigger can then tell the game mode. The restriction test feeds a
 * table of nested requirements to IsDataValid and compares the message it leaves.
 */
#include <gmock/gmock.h>

#include "data/BattleData.h"
#include "data/BattleEnemyData.h"
#include "data/BattleRestriction.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CharacterTagsRequirement.h"
#include "data/FtueBattleDetails.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/LevelRequirement.h"
#include "data/LocationData.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PhaseData.h"
#include "data/PhaseEnemies.h"
#include "data/PvpBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/battles/BattleDetails.h"
#include "data/battles/BattlePhases.h"
#include "data/battles/BattleRestrictions.h"
#include "data/battles/PreBattlePayload.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

std::shared_ptr<const BattleEnemyData> Boss(std::string uid) {
    auto enemy = std::make_shared<BattleEnemyData>();
    enemy->Boss = true;
    enemy->EnemyCharacterRef = DataReference(std::move(uid));
    return enemy;
}

TEST(BattlePhases, TakeTheirEnemiesFromAPresetIfTheySaySo) {
    auto preset = std::make_shared<PhaseEnemies>();
    // The second enemy isn't marked as a boss, so it must not turn up in the list of boss
    // references.
    preset->Enemies = {Boss("preset"), std::make_shared<BattleEnemyData>()};
    auto first = std::make_shared<PhaseData>(), second = std::make_shared<PhaseData>();
    first->Enemies = {Boss("own")};
    first->EnemyPreset = preset;
    // This flag decides, not the presence of a preset. Both phases have a preset and enemies of
    // their own, but the second lacks the flag and therefore gives "own".
    first->UsePhasePresets = true;
    second->Enemies = {Boss("own")};
    second->EnemyPreset = preset;
    second->RaidBoss = DataReference("raid");
    BattleData battle;
    EXPECT_EQ(GetRaidBossDataReference(battle), std::nullopt);
    battle.PhasesData = {first, second};
    EXPECT_THAT(GetBossCharacterReferences(battle),
                ElementsAre(DataReference("preset"), DataReference("own")));
    // The reference sits in the second phase and is not found there; the result is the same as for
    // a battle without phases.
    EXPECT_EQ(GetRaidBossDataReference(battle), std::nullopt);
}

TEST(BattleDetails, ComeFromWhatOffersTheBattle) {
    MissionEventPreBattlePayload event;
    event.BattleUid = "battle";
    // Too large for 32 bits, so a narrower field anywhere on the way would change it.
    event.EventStartTime = 1700000000000;
    event.EventType = MissionEventType::ChallengeEvent;
    const MissionEventBattleDetails mission = MakeBattleDetails(event);
    EXPECT_EQ(mission.BattleUid, DataReference("battle"));
    // What the payload leaves unset arrives as no reference at all, while the difficulty arrives
    // as Normal.
    EXPECT_EQ(mission.FactionUid, std::nullopt);
    EXPECT_EQ(mission.EventStartTime, 1700000000000);
    EXPECT_EQ(mission.Difficulty, MissionDifficulty::Normal);
    // The trigger follows the event type that was carried over from the payload.
    EXPECT_EQ(GetGameModeNavigationTrigger(mission), GameModeSubTrigger::ChallengeEvent);

    RaidPrebattlePayload raid;
    // An empty progression record is enough here. It names no battle, so BattleUid stays empty,
    // yet LocationUid is filled although the payload gives no location.
    raid.RaidBossProgressionData = std::make_shared<GuildRaidBossProgressionData>();
    raid.EventTrackingId = "event/raid";
    const RaidBossBattleDetails details = MakeBattleDetails(raid);
    EXPECT_EQ(details.BattleUid, std::nullopt);
    EXPECT_EQ(details.LocationUid, DataReference("rxrioiup"));
    EXPECT_EQ(details.EventTrackingId, "event/raid");
    EXPECT_EQ(GetGameModeNavigationTrigger(details), GameModeSubTrigger::Guild);

    auto arena = std::make_shared<LocationData>();
    arena->Uid = "arena";
    PvPPreBattlePayload match;
    // A match without a location is accepted and leaves LocationUid empty; with one, its uid
    // becomes the reference.
    EXPECT_EQ(MakeBattleDetails(match, nullptr).LocationUid, std::nullopt);
    match.Location = arena;
    EXPECT_EQ(MakeBattleDetails(match, nullptr).LocationUid, DataReference("arena"));
    // Two results from the same payload are unequal, so equality can't tell whether they came from
    // the same match. Make the details once and pass them on.
    EXPECT_FALSE(MakeBattleDetails(match, nullptr) == MakeBattleDetails(match, nullptr))
        << "each is a battle of its own";
}

TEST(BattleDetails, TakeOverTheMissionAndTheStrengthOfItsEnemies) {
    FtuePrebattlePayload payload;
    payload.MissionUid = "first";
    // Each value differs from the rest, so two fields that were swapped in the conversion would
    // show. The fractions are exact in binary, which allows EXPECT_EQ on them.
    payload.DefaultEnemyLevel = 2;
    payload.DefaultEnemyGearTier = 3;
    payload.DefaultEnemyPowerMoveAbilityLevel = 4;
    payload.DefaultEnemyPassiveAbilitylevel = 5;
    // The payload calls these three modifiers and the details call them multipliers; the numbers
    // pass over unchanged.
    payload.DefaultEnemyHpModifier = 1.25;
    payload.DefaultEnemyAttackModifier = 1.5;
    payload.DefaultEnemyDefenseModifier = 1.75;
    const FtueBattleDetails details = MakeBattleDetails(payload);
    EXPECT_EQ(details.MissionUid, "first");
    EXPECT_EQ(details.DefaultEnemyLevel, 2);
    EXPECT_EQ(details.DefaultEnemyGearTier, 3);
    EXPECT_EQ(details.DefaultEnemyPowerMoveAbilityLevel, 4);
    EXPECT_EQ(details.DefaultEnemyPassiveAbilityLevel, 5);
    EXPECT_EQ(details.DefaultEnemyHpMultiplier, 1.25);
    EXPECT_EQ(details.DefaultEnemyAttackMultiplier, 1.5);
    EXPECT_EQ(details.DefaultEnemyDefenseMultiplier, 1.75);
}

TEST(BattleDetails, AreTheSameHoweverTheyAreShown) {
    MissionEventBattleDetails one, other;
    other.LocalizedBattleName = "Siege";
    other.IsFromLocator = true;
    EXPECT_EQ(one, other);
    // Equal details must have equal hashes, or a hashed container would miss them. A field that
    // equality leaves out has to stay out of the hash too.
    EXPECT_EQ(one.GetHashCode(), other.GetHashCode());
}

// Lets a lambda fill the record while it is mutable and then returns it as const, so it can be
// nested in other records as a plain expression.
template <class T, class Fill>
std::shared_ptr<const T> Make(Fill fill) {
    auto record = std::make_shared<T>();
    fill(*record);
    return record;
}

TEST(BattleRestrictions, SayWhatIsWrongWithTheirRequirements) {
    // The tags themselves stay as constructed; just their number matters to the check.
    const auto tags = [](std::size_t count) {
        return Make<CharacterTagsRequirement>([&](auto& requirement) { requirement.Tags.resize(count); });
    };
    // Has no tags, so that the link is the one thing that varies.
    const auto linked = [](std::optional<RequirementLink> link) {
        return Make<CharacterTagsRequirement>([&](auto& requirement) { requirement.Link = link; });
    };
    const auto group = [](std::vector<std::shared_ptr<const CharacterSubRequirement>> members) {
        return Make<CharacterSubRequirementGroup>(
            [&](auto& group) { group.Requirements = std::move(members); });
    };
    const auto characters = [](int count, std::vector<std::shared_ptr<const CharacterSubRequirement>> members,
                               bool ignoresCount = false) {
        return Make<CharacterRequirement>([&](auto& requirement) {
            requirement.Count = count;
            requirement.IgnoreCount = ignoresCount;
            requirement.SubRequirements = std::move(members);
        });
    };
    const auto level = std::make_shared<LevelRequirement>();
    const auto none = linked(std::nullopt), both = linked(RequirementLink::And),
               either = linked(RequirementLink::Or);

    // An empty error stands for a valid restriction. Two requirements pass and three fail; three
    // tags pass and four fail. Six characters are too many, while a count of 0 passes when the
    // count is ignored. AND links are fine within a group of three. The last group has four
    // members as well as an OR link, and it is the link that gets reported, so the order of the
    // checks matters.
    const struct {
        std::vector<std::shared_ptr<const Requirement>> Requirements;
        std::string Error;
    } cases[] = {
        {{level, characters(1, {tags(3)})}, ""},
        {{level, level, level}, "BattleRestriction R has more than two battle requirements."},
        {{characters(1, {})}, "BattleRestriction R doesn't have 1 or 2 subrequirements."},
        {{characters(6, {none})}, "BattleRestriction R has an invalid number of characters."},
        {{characters(0, {none}, true)}, ""},
        {{characters(1, {tags(4)})},
         "BattleRestriction R has more than 3 subRequirements in a requirement group."},
        {{characters(1, {group({none, both, both})})}, ""},
        {{characters(1, {group({none, either, both, both})})},
         "BattleRestriction R has an OR link inside a subrequirement group."},
    };
    for (const auto& [requirements, expected] : cases) {
        BattleRestriction restriction;
        restriction.FriendlyName = "R";
        restriction.BattleRequirements = requirements;
        // Fresh for each case, so a message can't carry over into the next, and a valid
        // restriction must leave it empty.
        std::string error;
        EXPECT_EQ(IsDataValid(restriction, error), expected.empty());
        EXPECT_EQ(error, expected);
    }
}

}  // namespace
}  // namespace Havrel
