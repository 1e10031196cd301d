/*
 * Plays clips and state machines on a small door and checks what they move, when their events fire
 * and how they end. A clip is built with tracks and calls, handed to a ClipPlayer or an Animator,
 * and moved on by the steps of the frame loop. Calls reach a Door on the animated object, which
 * notes them in order, so the tests compare both the values on the objects and the list of notes.
 */
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/ShortForms.h"
#include "engine/graphics/Image.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/SpriteRenderer.h"
#include "engine/ui/CanvasGroup.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Door final : public Component {
public:
    void Note(std::string text) { Notes.push_back(std::move(text)); }
    // Empties the list while handing it over, so that the next look shows just what has happened
    // since.
    std::vector<std::string> TakeNotes() { return std::exchange(Notes, {}); }

    std::vector<std::string> Notes;
};

class Animation : public testing::Test {
protected:
    // Returns the notes of this step together with those that were not taken before it. Tests that
    // want to leave the notes in place call Frames.Step instead.
    std::vector<std::string> Step(double seconds) {
        Frames.Step(seconds);
        return Heard->TakeNotes();
    }
    float LeafScale() const { return Leaf->GetTransform()->LocalScale().X; }

    // Members are built in the order of their declaration, so the loop is there before the first
    // object, and Root before its leaf and components.
    FrameLoop Frames;
    GameObject* Root = GameObject::Create("Door");
    GameObject* Leaf = GameObject::Create("Leaf", Root->GetTransform());
    Door* Heard = Root->AddComponent<Door>();
    ClipPlayer* Player = Root->AddComponent<ClipPlayer>();
    Animator* Machine = Root->AddComponent<Animator>();
};

TEST_F(Animation, MovesAndCallsTheCloneNotTheTemplate) {
    GameObject* const original = GameObject::CreateTemplate("Door");
    // Both children have the same name, so the track can find the right one in the clone by its
    // place alone, not by its name.
    GameObject::CreateRect("Part", original->GetTransform());
    GameObject* const second = GameObject::CreateRect("Part", original->GetTransform());
    const Door* const door = original->AddComponent<Door>();
    original->AddComponent<ClipPlayer>()
        ->Add(ClipBuilder("In", 1).Alpha(second, {0, 1}, {.Ease = Ease::Linear}).Then(&Door::Note, "in"))
        .PlaysOnActivation = true;

    Door* const clone = Instantiate(door);
    const auto* const faded = clone->GetTransform()->Children()[1]->GetComponent<CanvasGroup>();
    ASSERT_TRUE(faded);
    // The first value is applied as soon as the clone is active, before a frame has passed.
    // Otherwise the part would show at full alpha for a moment.
    EXPECT_EQ(faded->Alpha, 0);
    Frames.Step(0.25);
    EXPECT_FLOAT_EQ(faded->Alpha, 0.25f);
    Frames.Step(1);
    EXPECT_THAT(clone->Notes, ElementsAre("in"));
    // The clip was built with pointers into the template. Playing the clone must neither call the
    // template's door nor add a CanvasGroup to its part.
    EXPECT_THAT(door->Notes, IsEmpty());
    EXPECT_FALSE(second->GetComponent<CanvasGroup>());
}

TEST_F(Animation, FiresEachEventOnceForEachRoundHoweverLongTheFrame) {
    Player->Play(ClipBuilder("Swing", 1).Then(&Door::Note, "end").Call(0, &Door::Note, "start").Loop());
    // Play itself fires nothing, not even the call at time 0; that comes with the first step.
    EXPECT_THAT(Heard->Notes, IsEmpty());
    EXPECT_THAT(Step(0.5), ElementsAre("start"));
    EXPECT_THAT(Step(0.25), IsEmpty());
    // The step leads from 0.75 to 2.25 and so crosses the ends at 1 and 2. At each of them the end
    // of the old round comes before the start of the new one.
    EXPECT_THAT(Step(1.5), ElementsAre("end", "start", "end", "start"));
}

// A play ends in one of five ways, and its callback must run exactly once in each of them, later
// than the call that ended it. The callback of the queued clip must run too, even if its player is
// gone.
TEST_F(Animation, EndsEveryPlayExactlyOnce) {
    const auto clip = ClipBuilder("Open", 1).Build();
    const std::pair<const char*, std::function<void(ClipPlayer&)>> endings[] = {
        {"played", [](ClipPlayer& player) { player.Speed = 100; }},
        {"replaced", [&](ClipPlayer& player) { player.Play(clip); }},
        {"stopped", [](ClipPlayer& player) { player.Stop(); }},
        {"deactivated", [](ClipPlayer& player) { player.GetGameObject()->SetActive(false); }},
        {"destroyed", [](ClipPlayer& player) { DestroyImmediate(player.GetGameObject()); }},
    };
    for (const auto& [name, end] : endings) {
        SCOPED_TRACE(name);
        auto* const player = GameObject::Create("Lid")->AddComponent<ClipPlayer>();
        const auto wait = player->Play(clip, [this] { Heard->Note("first"); });
        player->PlayQueued(clip, [this] { Heard->Note("queued"); });
        EXPECT_THAT(Step(0.1), IsEmpty());
        EXPECT_TRUE(wait->KeepWaiting());
        end(*player);
        // Callbacks don't run inside the ending call, so that code which stops or destroys a
        // player isn't entered again from there.
        EXPECT_THAT(Heard->Notes, IsEmpty());
        // Frames.Step keeps the notes, so that the next check sees "first" and "queued" together.
        // The wait is asked after its player may have been destroyed, so it must not depend on it.
        Frames.Step(0.1);
        EXPECT_FALSE(wait->KeepWaiting());
        EXPECT_THAT(Step(5), ElementsAre("first", "queued"));
    }

    // A name without a clip still ends its play; a caller that waits for the callback would
    // otherwise wait forever.
    Player->Play("Missing", [this] { Heard->Note("missing"); });
    EXPECT_THAT(Step(0.01), ElementsAre("missing"));
}

TEST_F(Animation, AClipThatBeginsWhileTheGameStandsStillIsAtItsEnd) {
    const auto growing = ClipBuilder("Grow", 1).Scale(Leaf, {0, 2}).Then(&Door::Note, "grown").Build();
    Player->Play(growing);
    Step(0.5);
    const float size = LeafScale();
    // With the scale at 0 no clip time passes. The clip that is half done keeps its size, but one
    // that begins now would never get on, so Play puts it at its end at once.
    Time::SetScale(0);
    EXPECT_THAT(Step(1), IsEmpty());
    EXPECT_EQ(LeafScale(), size) << "one that was under way waits";

    Player->Play(growing);
    EXPECT_EQ(LeafScale(), 2);
    // There is one "grown" although the clip was played twice, because the first play was replaced
    // before its end.
    EXPECT_THAT(Step(0.1), ElementsAre("grown"));
    EXPECT_FALSE(Player->IsPlaying());
}

TEST_F(Animation, CallsTheEndOfAClipThatHidesItsOwnObject) {
    // The last value turns off the very object that carries the player, the animator and the door.
    // The call at the end must still come through, from either of the two.
    const auto out = ClipBuilder("Out", 1).Active(Itself, {true, false}).Then(&Door::Note, "hidden");
    Player->Play(out);
    EXPECT_THAT(Step(1), ElementsAre("hidden"));
    EXPECT_FALSE(Root->IsActive());

    Root->SetActive(true);
    Machine->SetController(ControllerBuilder().State(out));
    EXPECT_THAT(Step(1), ElementsAre("hidden"));
}

// The offset is added to the place that others give the leaf, not to the place it had when the
// clip began. At 0.5 it is 50; at 0.75 it is 25, which on the new height of 1 makes 26. At the end
// it is 0 and the leaf is exactly where it was put.
TEST_F(Animation, OffsetsFromWhereverTheObjectIsPut) {
    Transform& leaf = *Leaf->GetTransform();
    leaf.SetLocalPosition({5, 0, 0});
    Player->Play(ClipBuilder("Drop", 1).Offset("Leaf", {{0, 100, 0}, {}}, {.Ease = Ease::Linear}));
    Frames.Step(0.5);
    EXPECT_EQ(leaf.LocalPosition(), (Vector3{5, 50, 0}));
    leaf.SetLocalPosition({7, 1, 0});
    Frames.Step(0.25);
    EXPECT_EQ(leaf.LocalPosition(), (Vector3{7, 26, 0}));
    Frames.Step(0.25);
    EXPECT_EQ(leaf.LocalPosition(), (Vector3{7, 1, 0}));
}

TEST_F(Animation, ChangesGraphicsButNotTheMaterialThatTheyShare) {
    auto* const bar = GameObject::CreateRect("Bar", Root->GetTransform())->AddComponent<Image>();
    auto* const sprite = Leaf->AddComponent<SpriteRenderer>();
    const auto shared = std::make_shared<Material>();
    bar->SetMaterial(shared);
    sprite->SetSharedMaterial(shared);

    // Sample sets the values for one moment without playing, so no step is needed. The two alpha
    // tracks leave a gap from 0.25 to 0.75, in which the sprite stays at 0.
    Player->Sample(ClipBuilder("Charge", 1)
                       .Fill(bar, {0, 1})
                       .Tint(bar, {Color::Red(), Color::Blue()})
                       .MaterialValue(bar, "_Glow", {0, 4})
                       .MaterialValue(sprite, "_Glow", {0, 8})
                       .Alpha(sprite, {1, 0}, {.To = 0.25f})
                       .Alpha(sprite, {0, 1}, {.From = 0.75f}),
                   0.5f);
    EXPECT_EQ(bar->FillAmount(), 0.5f);
    EXPECT_EQ(bar->GetColor(), (Color{0.5f, 0, 0.5f, 1}));
    EXPECT_EQ(bar->GetMaterial()->GetFloat("_Glow"), 2);
    EXPECT_EQ(sprite->GetMaterial()->GetFloat("_Glow"), 4);
    // Both graphics began with this material, yet they have 2 and 4 and it still has 0, so each of
    // them writes to a material of its own.
    EXPECT_EQ(shared->GetFloat("_Glow"), 0);
    EXPECT_EQ(sprite->GetColor().A, 0);

    Player->RestoreOriginals();
    EXPECT_EQ(bar->GetColor(), Color::White());
    EXPECT_EQ(sprite->GetColor().A, 1);
}

TEST_F(Animation, GoesFromStateToStateByParametersAndClipEnds) {
    Machine->SetController(ControllerBuilder()
                               .State("Shut")
                               .State(ClipBuilder("Opening", 1).Then(&Door::Note, "opened"))
                               .State("Open")
                               .State("Jammed")
                               .Go("Shut", "Opening", {When::Triggered("Push"), When::False("Locked")})
                               .Go("Opening", "Open", {When::ClipEnds()})
                               .GoFromAny("Jammed", {When::Equals("Rust", 3)})
                               .Bool("Locked", true));
    // The trigger alone isn't enough while Locked is true, but it isn't lost either: it stays set
    // until the transition can be made.
    Machine->SetTrigger("Push");
    Step(1);
    EXPECT_EQ(Machine->CurrentState().Name, "Shut");
    Machine->SetBool("Locked", false);
    Machine->Speed = 2;
    Step(0.25);
    // The state is entered and moved on in the same step: 0.25 seconds at speed 2 are half of the
    // clip.
    EXPECT_EQ(Machine->CurrentState().NormalizedTime, 0.5f);
    // Making the transition has used up the trigger.
    EXPECT_FALSE(Machine->GetBool("Push"));
    EXPECT_THAT(Step(9), ElementsAre("opened"));
    EXPECT_EQ(Machine->CurrentState().Name, "Open");
    Machine->SetInteger("Rust", 3);
    Step(0.1);
    EXPECT_EQ(Machine->CurrentState().Name, "Jammed");

    // Push and Rust are known because conditions name them. Pull occurs nowhere, and a misspelt
    // name should be noticed.
    EXPECT_THROW(Machine->SetTrigger("Pull"), KeyNotFoundException);
}

TEST_F(Animation, BlendsToALookAndBackToTheOriginalValues) {
    Machine->SetController(Switch("Normal", Look("Large").Scale(Leaf, {3})));
    Machine->SetTrigger("Large");
    Step(0.06);
    // After 0.06 seconds the blend is halfway from 1 to 3.
    EXPECT_FLOAT_EQ(LeafScale(), 2);
    Step(1);
    EXPECT_EQ(LeafScale(), 3);

    // Whichever the controller lists first, the last one set is where it ends.
    Machine->SetTrigger("Large");
    Machine->SetTrigger("Normal");
    Step(1);
    // Normal has no scale of its own, so the leaf goes back to the 1 that it had before the look.
    EXPECT_EQ(LeafScale(), 1);
}

TEST_F(Animation, BeginsAnewAfterDeactivationUnlessToldToKeepItsState) {
    Machine->SetController(SwitchBy("IsLarge", "Normal", Look("Large").Scale(Leaf, {3})));
    // Ends without a step, so the result is what the activation itself has applied.
    const auto scaleAfterHiding = [&] {
        Machine->SetBool("IsLarge", true);
        Step(1);
        Root->SetActive(false);
        Root->SetActive(true);
        return LeafScale();
    };
    // Deactivation has reset the parameter as well; with IsLarge still true the leaf would be at
    // 3, as the next case shows.
    EXPECT_EQ(scaleAfterHiding(), 1);

    Root->SetActive(false);
    Machine->SetBool("IsLarge", true);
    Root->SetActive(true);
    EXPECT_EQ(LeafScale(), 3);

    Machine->KeepsStateWhileInactive = true;
    EXPECT_EQ(scaleAfterHiding(), 3);
}

TEST_F(Animation, LetsItsStatesRestWhileItPlaysAClipOnce) {
    Machine->SetController(ControllerBuilder().State(Look("Idle").Scale(Leaf, {2})));
    Step(1);
    // At speed 2 the clip of one second is over after 0.5 seconds. Until then its scale of 5 wins
    // over the 2 of the state, which returns with the step after the end.
    const auto wait = Machine->PlayOnce(ClipBuilder("Hit", 1).Scale(Leaf, {5}), 2);
    Step(0.25);
    EXPECT_EQ(LeafScale(), 5);
    Step(0.25);
    EXPECT_FALSE(wait->KeepWaiting());
    Step(0.01);
    EXPECT_EQ(LeafScale(), 2);
}

}  // namespace
}  // namespace Ostrel
