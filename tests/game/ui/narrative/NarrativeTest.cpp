/*
 * Runs narrative sequences in a started game and checks who stands where, what skipping reports
 * and how often the done action fires. The fixture derives an empty sequence and one with an
 * unknown speaker from an existing one, then starts the game on that content. Begin adds a context
 * below the current home context and runs the sequence as a coroutine; the tests then tap through
 * the view.
 */
#include <gmock/gmock.h>

#include "data/NarrativeDialogueBox.h"
#include "data/NarrativeScene.h"
#include "data/NarrativeSequenceData.h"
#include "engine/ui/Canvas.h"
#include "game/ui/narrative/NarrativeSequenceContext.h"
#include "game/ui/narrative/NarrativeSequenceScene.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using enum SceneCharacterPosition;
using testing::HasSubstr;

constexpr const char* Korvash = "9i4x4g3u";
constexpr const char* Feskel = "h9yooh31";
constexpr const char* Skarvel = "44wr6h14";

class Narrative : public testing::Test, public Trackable {
protected:
    Narrative() {
        const auto watch = Content.Design().Get<NarrativeSequenceData>("story-watch");
        const auto addVariant = [&](const char* uid) {
            const auto variant = std::make_shared<NarrativeSequenceData>(*watch);
            variant->Uid = uid;
            Content.Design().Set(variant);
            return variant;
        };
        addVariant("story-empty")->DialogueNodes.clear();
        // The box is copied too, because it belongs to story-watch and a new CharacterUid written
        // in place would change that sequence as well.
        const auto stranger = std::make_shared<NarrativeDialogueBox>(
            static_cast<const NarrativeDialogueBox&>(*watch->DialogueNodes.front()));
        stranger->CharacterUid = "nobody";
        addVariant("story-stranger")->DialogueNodes = {stranger};
        Game.Start();
    }

    void Begin(const std::string& uid) {
        Story = AHomeContext::Current()->AddChildContext<NarrativeSequenceContext>();
        Story->AddSequenceDoneAction({this, [this] { ++Done; }});
        RuntimeHook::StartCoroutine(Story->GoToNarrativeSequence(
            DataReference(uid), {{"docks", NarrativeSequenceTrackingSceneLocation::PostBattle}}, false));
    }

    auto Positions() {
        const auto& scene = *Story->Scene();
        // The results are dereferenced unchecked, so all three characters must have a position in
        // the running scene.
        return std::array{*scene.PositionOf(Korvash), *scene.PositionOf(Feskel), *scene.PositionOf(Skarvel)};
    }

    // Declared before Game, since members are built in this order and Game is constructed from it.
    GameContent Content{ProjectFolder() / "content"};
    TestGame Game{Content};
    // Turns null once the context is gone, which is how a test can see that a sequence has ended.
    Ref<NarrativeSequenceContext> Story;
    int Done = 0;
};

TEST_F(Narrative, SpeakersStepForwardAndTheOthersMakeRoom) {
    Driver& play = Game.Play();
    const Ref<Camera> before = Camera::Main();
    Begin("story-watch");
    play.WaitFor("LeftDialogue");
    EXPECT_EQ(Positions(), (std::array{Front, Out, Out}));

    play.Tap("Next");
    play.Wait(0.6);
    play.SavePicture("story/dialogue");
    EXPECT_EQ(play.TextOf("RightDialogue/Name"), "Feskel");
    // Feskel speaks now, so Korvash moves from Front to Back. When Skarvel speaks next, Feskel
    // takes Back and Korvash goes Out.
    EXPECT_EQ(Positions(), (std::array{Back, Front, Out}));

    play.Tap("Next");
    play.Wait(0.6);
    play.SavePicture("story/thought");
    EXPECT_TRUE(play.Sees("LeftThought"));
    EXPECT_EQ(Positions(), (std::array{Out, Back, Front}));

    // While they still move
    play.Tap("Next");
    play.Tap("Next");
    // Read without a wait, so these must be the places the characters are heading for. Four taps
    // have led from message 1 to 5, the last, hence no Skip and the word Continue.
    EXPECT_EQ(Positions(), (std::array{Back, Front, Out}));
    EXPECT_FALSE(play.Sees("Skip"));
    EXPECT_EQ(play.TextOf("Next"), "Continue");

    play.Tap("Next");
    play.WaitUntilGone("NarrativeSequenceView");
    EXPECT_EQ(Done, 1);
    EXPECT_EQ(Camera::Main(), before.Get());
}

TEST_F(Narrative, SkippingReportsHowFarThePlayerHasRead) {
    Begin("story-watch");
    Game.Play().WaitFor("LeftDialogue");
    Game.Play().Tap("Next");
    // Drops what was tracked so far, so that the single event expected below comes from the skip.
    Game.TakeTrackedEvents();
    Game.Play().Back();
    Game.Play().WaitUntilGone("NarrativeSequenceView");

    EXPECT_EQ(Done, 1);
    const auto events = Game.TakeTrackedEvents();
    ASSERT_EQ(events.size(), 1U);
    const LooseValue& read = events[0]["customData"];
    EXPECT_EQ(read["scene_location"], "PostBattle");
    // One tap from message 1 puts the player at 2 of 5.
    EXPECT_EQ(read["last_message_position"], "2");
    EXPECT_EQ(read["total_messages_to_read"], "5");
    EXPECT_EQ(read["last_message_loc_key"], "IDS_STORY_WATCH_2");
}

TEST_F(Narrative, AnEmptySceneIsDoneOnceAndOneThatIsSweptAwayNever) {
    Begin("story-empty");
    // Nothing is tapped: without nodes the sequence ends by itself, and the extra steps would
    // bring out a second callback.
    Game.Play().WaitUntil("it has ended", [&] { return !Story; });
    Game.Play().Step(5);
    EXPECT_EQ(Done, 1);

    Begin("story-watch");
    Game.Play().WaitFor("LeftDialogue");
    // Unloading from outside is not an end, so Done keeps the 1 from the empty sequence.
    Story->UnloadSelf();
    Game.Play().WaitUntilGone("NarrativeSequenceView");
    EXPECT_EQ(Done, 1);
}

TEST_F(Narrative, ALineIsShownThoughItsSpeakerIsUnknown) {
    Begin("story-stranger");
    Game.Play().WaitFor("LeftDialogue");
    EXPECT_THAT(Game.Play().TextOf("LeftDialogue/Line"), HasSubstr("Morvokh"));
    // Each also holds for an empty list, so this asks only that any error that did come up names
    // the unknown speaker.
    EXPECT_THAT(Game.TakeErrors(), testing::Each(HasSubstr("nobody")));
    Game.Play().Tap("Next");
    EXPECT_EQ(Done, 1);
}

}  // namespace
}  // namespace Havrel
