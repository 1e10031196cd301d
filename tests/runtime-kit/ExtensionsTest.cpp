/*
 * Checks free helper functions on containers, numbers and strings, and on objects of a scene.
 * Several container tests look both at the returned flag and at what the container holds
 * afterwards. The scene tests build a small tree anew each time, on a base that sets up the game
 * loop before the first object is created. The animator tests turn waiting routines into frame
 * counts by alternating MoveNext with a step of the game.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/ControllerBuilder.h"
#include "runtime-kit/extensions/AnimatorExtensions.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/extensions/FloatExtensions.h"
#include "runtime-kit/extensions/GameObjectExtension.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "runtime-kit/extensions/StringExtensions.h"
#include "runtime-kit/extensions/TransformExtensions.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Brannoc {
namespace {

using testing::ElementsAre;

TEST(ListExtensions, AddIfNotNullLeavesOutOnlyWhatIsMissing) {
    std::vector<std::unique_ptr<int>> actions;
    EXPECT_TRUE(AddIfNotNull(actions, std::make_unique<int>(1)));
    EXPECT_FALSE(AddIfNotNull(actions, std::unique_ptr<int>()));
    EXPECT_EQ(actions.size(), 1u);

    std::vector<Ref<Trackable>> objects;
    EXPECT_FALSE(AddIfNotNull(objects, Ref<Trackable>()));
    std::vector<int> numbers;
    // Zero is a value and not a missing pointer, so a list of numbers takes it.
    EXPECT_TRUE(AddIfNotNull(numbers, 0));
}

TEST(ListExtensions, AddExclusiveAddsOnlyWhatIsNew) {
    std::vector<std::string> tags{"fire"};
    EXPECT_FALSE(AddExclusive(tags, "fire"));
    // The range form returns false as soon as one element was not new, yet still adds the others:
    // ice goes in once, while fire and the second ice are left out.
    EXPECT_FALSE(AddExclusive(tags, std::vector<std::string>{"ice", "fire", "ice"}));
    EXPECT_TRUE(AddExclusive(tags, std::vector<std::string>{"storm"}));
    EXPECT_THAT(tags, ElementsAre("fire", "ice", "storm"));
}

TEST(ListExtensions, CompareContentMayLeaveOutTheOrder) {
    using Numbers = std::vector<int>;
    EXPECT_FALSE(CompareContent(Numbers{1, 2}, Numbers{2, 1}, true));
    // Without order, only membership counts, in both directions: {1, 1, 2} matches {2, 1}, but a
    // value found on one side alone makes the lists differ, whichever side it is on.
    EXPECT_TRUE(CompareContent(Numbers{1, 1, 2}, Numbers{2, 1}, false));
    EXPECT_FALSE(CompareContent(Numbers{1}, Numbers{2, 1}, false));
    EXPECT_FALSE(CompareContent(Numbers{2, 1}, Numbers{1}, false));
}

TEST(ListExtensions, RandomElementMayBeAnyOfThem) {
    // Both generators start from the same seed. Advancing draws once per round makes the later
    // comparison fail if RandomElement takes more or fewer than one number.
    Random random(1), draws(1);
    const std::vector<int> numbers{0, 1, 2};
    std::vector<int> drawn(numbers.size());
    for (int i = 0; i < 300; ++i) {
        ++drawn[static_cast<std::size_t>(RandomElement(numbers, random))];
        draws.Next(3);
    }
    // About 100 of the 300 draws fall to each element. The fixed seed makes the result the same on
    // every run, so the margin down to 70 cannot fail by chance.
    EXPECT_THAT(drawn, testing::Each(testing::Gt(70)));
    EXPECT_EQ(random, draws) << "one draw for each";
    const std::vector<int> empty;
    EXPECT_THROW(RandomElement(empty, random), IndexOutOfRangeException);
}

TEST(DictionaryExtensions, AddRangeExclusiveMergesTheListsOfAKey) {
    using Drops = OrderedDictionary<std::string, std::vector<int>>;
    Drops drops{{"wolf", {1, 2}}};
    // A key that is there gets only the new values, so wolf turns from {1, 2} into {1, 2, 3}. A
    // key that is not there takes its list as it is, which keeps the double 4 of bear.
    AddRangeExclusive(drops, Drops{{"bear", {4, 4}}, {"wolf", {2, 3}}});
    EXPECT_EQ(drops, (Drops{{"wolf", {1, 2, 3}}, {"bear", {4, 4}}}));
}

TEST(DictionaryExtensions, NamesTheKeyInItsFailures) {
    const RecordedLog log;
    OrderedDictionary<std::string, int> stock{{"gold", 5}};
    EXPECT_EQ(stock["gold"], 5);
    EXPECT_THROW(stock["gems"], KeyNotFoundException);
    // A duplicate key is logged and the old value stays, so gold is still 5 at the end.
    SafeAdd(stock, "gold", 6);
    SafeAdd(stock, "gems", 1);
    OrderedDictionary<LogType, int> counts{{LogType::Warning, 1}};
    SafeAdd(counts, LogType::Warning, 2);
    EXPECT_THAT(log.Messages, ElementsAre("Key gold already exists!", "Key Warning already exists!"));
    EXPECT_EQ(stock, (OrderedDictionary<std::string, int>{{"gold", 5}, {"gems", 1}}));
    EXPECT_EQ(GetValueOr(stock, "wood", 7), 7);
    EXPECT_EQ(GetValueOrDefault(stock, "wood"), 0);
    EXPECT_EQ(GetValueOrDefault(stock, "gold"), 5);
}

TEST(DictionaryExtensions, AddRangeStopsAtAKeyThatIsThere) {
    OrderedDictionary<int, int> numbers{{2, 0}};
    EXPECT_THROW(AddRange(numbers, std::vector<std::pair<int, int>>{{1, 1}, {2, 2}, {3, 3}}),
                 ArgumentException);
    // The pair before the duplicate key stays in and the one after it is never reached, so a
    // failed AddRange leaves a partial result. SetRange overwrites instead and goes through to the
    // end.
    EXPECT_EQ(numbers, (OrderedDictionary<int, int>{{2, 0}, {1, 1}}));
    SetRange(numbers, std::vector<std::pair<int, int>>{{2, 2}, {3, 3}});
    EXPECT_EQ(numbers, (OrderedDictionary<int, int>{{2, 2}, {1, 1}, {3, 3}}));
}

TEST(FloatExtensions, MapsAStepOntoTheWhole) {
    // The result is (step + progress) / steps with progress held between 0 and 1: (1 + 0.5) / 4 =
    // 0.375, then (2 + 1) / 4 = 0.75 for 1.7, and 0 / 2 = 0 for -1.
    EXPECT_EQ(ToStepRange(0.5f, 1, 4), 0.375f);
    EXPECT_EQ(ToStepRange(1.7f, 2, 4), 0.75f);
    EXPECT_EQ(ToStepRange(-1, 0, 2), 0);
    EXPECT_TRUE(NearlyEquals(1, 1.05f, 0.1f));
    // As a float, 1.1 lies slightly above its decimal value, so the difference of about 0.10000002
    // exceeds the tolerance.
    EXPECT_FALSE(NearlyEquals(1, 1.1f, 0.1f));
}

/// root > (left > (deep > name), right > name)
struct Family : GameLoop {
    // Members are initialised in the order of their declaration, so a parent must stand above its
    // children here.
    GameObject* const Root = GameObject::Create("root");
    GameObject* const Left = GameObject::Create("left", Root->GetTransform());
    GameObject* const Right = GameObject::Create("right", Root->GetTransform());
    GameObject* const Deep = GameObject::Create("deep", Left->GetTransform());
    GameObject* const Deepest = GameObject::Create("name", Deep->GetTransform());
    GameObject* const Child = GameObject::Create("name", Right->GetTransform());
};

TEST(TransformExtensions, FindsTheNearestChildThenTheFirstBranch) {
    const Family family;
    // The search goes to the bottom of the left branch before it looks at the right one, so the
    // deeper object wins over the one under right.
    EXPECT_EQ(FindRecursive(family.Root->GetTransform(), "name"), family.Deepest->GetTransform());
    EXPECT_EQ(FindRecursive(family.Right->GetTransform(), "name"), family.Child->GetTransform());
    const GameObject* const near = GameObject::Create("name", family.Root->GetTransform());
    // Direct children are compared before any branch is entered, so the new object wins although
    // it was added last.
    EXPECT_EQ(FindRecursive(family.Root->GetTransform(), "name"), near->GetTransform());
    EXPECT_EQ(FindRecursive(family.Root->GetTransform(), "other"), nullptr);
    EXPECT_EQ(GetNestingLevel(*family.Deepest->GetTransform()), 3);
}

TEST(TransformExtensions, ResetsUnderTheNewParent) {
    const Family family;
    Transform& child = *family.Child->GetTransform();
    // The new parent is moved off the origin so that a reset in local space can be told from one
    // in world space.
    family.Left->GetTransform()->SetLocalPosition({1, 2, 3});
    child.SetLocalPosition({4, 5, 6});
    child.SetLocalRotation(Quaternion::AroundAxis({0, 0, 1}, 1));
    child.SetLocalScale({2, 2, 2});
    SetParentReset(child, family.Left->GetTransform());
    EXPECT_EQ(child.Parent(), family.Left->GetTransform());
    EXPECT_EQ(child.LocalPosition(), Vector3());
    EXPECT_EQ(child.LocalRotation(), Quaternion());
    EXPECT_EQ(child.LocalScale(), Vector3::One());
    EXPECT_EQ(child.Position(), (Vector3{1, 2, 3}));
    Reset(child);
    // Reset ends at the world origin and not at the position of Left, unlike SetParentReset above.
    EXPECT_EQ(child.Position(), Vector3());
}

TEST(GameObjectExtension, ChangesManyObjectsAtOnce) {
    const Family family;
    family.Left->GetTransform()->SetLocalPosition({1, 2, 3});
    const std::vector<GameObject*> both{family.Child, family.Deepest};
    SetParentAll(both, family.Left->GetTransform());
    for (const bool isActive : {false, true}) {
        SetActiveAll(both, isActive);
        EXPECT_EQ(family.Child->IsActive(), isActive);
        EXPECT_EQ(family.Deepest->IsActive(), isActive);
    }
    EXPECT_EQ(family.Child->GetTransform()->Parent(), family.Left->GetTransform());
    // Left stands at (1, 2, 3), so an unchanged world position shows that SetParentAll adjusts the
    // local one to make up for the new parent.
    EXPECT_EQ(family.Child->GetTransform()->Position(), Vector3()) << "it stays where it was";
}

struct Badge : Component {};

TEST(GameObjectExtension, AddsAComponentOnlyOnce) {
    const Family family;
    bool wasAdded = false;
    Badge* const badge = GetOrAddComponent<Badge>(*family.Root, wasAdded);
    EXPECT_TRUE(wasAdded);
    EXPECT_EQ(GetOrAddComponent<Badge>(*family.Root, wasAdded), badge);
    EXPECT_FALSE(wasAdded);
}

TEST(GameObjectExtension, FindsInactiveObjectsAndTheParentItself) {
    const Family family;
    family.Deepest->SetActive(false);
    EXPECT_EQ(FindObject(*family.Root, "name"), family.Deepest);
    EXPECT_EQ(FindObject(*family.Root, "root"), family.Root);
    // The search covers the object and what is below it, so a sibling is not found.
    EXPECT_EQ(FindObject(*family.Left, "right"), nullptr);
}

/// How many frames a routine waits.
int FramesOf(Routine routine, GameLoop& game) {
    // MoveNext comes before the step, so a routine that ends on its first call counts as 0 frames.
    int frames = 0;
    for (; routine.MoveNext(); ++frames)
        game.Step();
    return frames;
}

TEST(AnimatorExtensions, WaitsForStates) {
    GameLoop game;
    Animator* const animator = GameObject::Create("capsule")->AddComponent<Animator>();
    animator->SetController(
        ControllerBuilder().State({"open", 0.05f}).State({"shut", 1}).Layer("Light").State({"glow", 0.05f}));
    const std::int32_t open = Animator::NameHash("open");
    // The first state of each layer is running from the start, so waiting for open, or for glow on
    // layer 1, ends at once. So does waiting for the end of shut, which is not running.
    EXPECT_EQ(FramesOf(WaitForState(animator, "open"), game), 0);
    EXPECT_EQ(FramesOf(WaitForState(animator, "glow", 1), game), 0);
    EXPECT_EQ(FramesOf(WaitForStateEnd(animator, "shut"), game), 0);
    EXPECT_EQ(FramesOf(WaitForStateEnd(animator, open), game), 3);
    EXPECT_FALSE(IsStateRunning(*animator, open));

    Routine change = WaitForStateChange(animator, open);
    EXPECT_TRUE(change.MoveNext());
    animator->Play("shut");
    // The change is seen right after Play, without a step of the game in between.
    EXPECT_FALSE(change.MoveNext());

    Routine never = WaitForState(animator, open);
    EXPECT_TRUE(never.MoveNext());
    // The routine still waits for open when its animator goes. The next MoveNext throws, so such a
    // wait does not go on for ever.
    DestroyImmediate(animator->GetGameObject());
    EXPECT_THROW(never.MoveNext(), NullReferenceException);
}

TEST(AnimatorExtensions, ResetsParametersToTheirDefaults) {
    const GameLoop game;
    Animator* const animator = GameObject::Create("capsule")->AddComponent<Animator>();
    animator->SetController(
        ControllerBuilder().Float("speed", 0.5f).Trigger("open").Bool("lit", true).Integer("stars", 7));
    animator->SetFloat("speed", 3);
    animator->SetTrigger("open");
    animator->SetBool("lit", false);
    animator->SetInteger("stars", 0);
    ResetParameters(*animator);
    EXPECT_EQ(animator->GetFloat("speed"), 0.5f);
    // A trigger is read through GetBool, and resetting leaves it unset.
    EXPECT_FALSE(animator->GetBool("open"));
    EXPECT_TRUE(animator->GetBool("lit"));
    EXPECT_EQ(animator->GetInteger("stars"), 7);
    EXPECT_TRUE(ContainsParam(*animator, "open"));
    EXPECT_FALSE(ContainsParam(*animator, "shut"));
}

TEST(ListExtensions, MinMaxGivesItsSeedsForNothingAndPassesOnWhatIsNoNumber) {
    EXPECT_EQ(MinMax(std::vector{3, -1, 2}).min, -1);
    // With negative numbers only, a maximum that started from zero would give the wrong answer.
    EXPECT_EQ(MinMax(std::vector{-3.0, -1.0}).max, -1.0);
    // An empty list leaves the minimum at its starting value, the largest int.
    EXPECT_EQ(MinMax(std::vector<int>{}).min, 2147483647);
    // The NaN stands in the middle, so it has to survive the comparison with the 2 that follows.
    EXPECT_TRUE(std::isnan(MinMax(std::vector{1.0f, NAN, 2.0f}).max));
}

TEST(ListExtensions, AnswersIndexesOutsideTheListWithoutStoring) {
    const std::vector list{5};
    EXPECT_EQ(GetValueOr(list, 0, 9), 5);
    EXPECT_EQ(GetValueOr(list, -1, 9), 9);
    // The fallback receives the index that was asked for, so 4 gives 8.
    EXPECT_EQ(GetValueOrElse(list, 4, [](std::ptrdiff_t index) { return static_cast<int>(index * 2); }), 8);
}

// The é takes several bytes in UTF-8, as the removed character does, so removal has to match whole
// characters and leave other sequences alone.
TEST(StringExtensions, RemoveSpacesOfNoWidth) { EXPECT_EQ(RemoveZeroWidth("\u200Ba\u200B\u200Bé"), "aé"); }

}  // namespace
}  // namespace Brannoc
