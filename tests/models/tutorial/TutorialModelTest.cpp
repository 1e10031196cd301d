/*
 * Tests how the tutorial model follows the player's step through the designed tutorials, and how a
 * narrative tells runs of speakers apart. The fixture designs the tutorial "basics" with a battle
 * step and a dialogue step, then initializes the model. A test that designs another tutorial has
 * to call Initialize again before it uses it. State reaches the model through Add, and because the
 * model shares that state, tests may also change a section in place and ask again.
 */
#include <gmock/gmock.h>
#include <memory>
#include <tuple>

#include "data/DialogTutorialStep.h"
#include "data/FeatureData.h"
#include "data/NarrativeDialogueBox.h"
#include "data/NarrativeSequenceData.h"
#include "data/StartBattleTutorialStep.h"
#include "data/TutorialActivationTrigger.h"
#include "data/TutorialActiveStatus.h"
#include "data/TutorialData.h"
#include "data/TutorialState.h"
#include "data/TutorialStateData.h"
#include "data/TutorialViewEnum.h"
#include "data/constants/StaticDataUids.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/tutorial/NarrativeSequenceModel.h"
#include "models/tutorial/TutorialModel.h"
#include "tests/data/kit/Make.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {
namespace {

using enum TutorialActiveStatus;

class TutorialModelTest : public testing::Test {
protected:
    TutorialModelTest() {
        auto& steps = Database.Add<TutorialData>("basics").Steps;
        steps.push_back(Make<StartBattleTutorialStep>([](auto& step) { step.Uid = "fight"; }));
        steps.push_back(Make<DialogTutorialStep>([](auto& step) {
            step.Uid = "talk";
            step.ActivationTrigger = TutorialActivationTrigger::EnterView;
            step.TutorialView = TutorialViewEnum::RosterView;
        }));
        Tutorial.Initialize();
    }

    // Appends a section and applies the whole state again, so sections from earlier calls are
    // still in it. A test that wants a single section must clear the list first.
    void Add(const char* tutorial, TutorialActiveStatus status, const char* step) {
        State->SectionStates.push_back(Make<TutorialStateData>([&](auto& section) {
            section.TutorialUid.Uid = tutorial;
            section.Status = status;
            section.CurrentStepUid.Uid = step;
        }));
        Tutorial.ApplyStateData(State);
    }

    RecordsInMemory Database;
    const std::shared_ptr<TutorialState> State = std::make_shared<TutorialState>();
    // Declared after Database, whose address it receives, so that it is built after it and
    // destroyed before it.
    TutorialModel Tutorial{&Database};
};

// The section "retired" has no design, so the model must pass over it and take "basics", although
// "retired" comes first and is also started.
TEST_F(TutorialModelTest, MovesOnAheadOfTheServerUntilItIsDone) {
    Add("retired", Started, "gone");
    Add("basics", Started, "fight");
    EXPECT_TRUE(Tutorial.IsInStartBattleStep());
    // The battle step names no view to enter and counts as being in its view at once. The step
    // "talk" waits for the roster to be entered, so the same question is answered with false after
    // the move.
    EXPECT_TRUE(Tutorial.IsInTutorialView());
    EXPECT_FALSE(Tutorial.GetPreviousTutorialStep());

    // Starts as true so that the false after the first move is known to come from the model.
    bool isCompleted = true;
    Tutorial.ActivateCurrentTutorialStep();
    EXPECT_EQ(Tutorial.GoToNextTutorialStep(isCompleted)->Uid, "talk");
    EXPECT_FALSE(isCompleted || Tutorial.CanEndCurrentTutorialStep());
    EXPECT_TRUE(Tutorial.IsAtStep("basics", "talk"));
    EXPECT_EQ(Tutorial.GetPreviousTutorialStep()->Uid, "fight");
    EXPECT_FALSE(Tutorial.IsInTutorialView());

    // Moving on from the last step returns no step and reports the completion through the flag.
    EXPECT_FALSE(Tutorial.GoToNextTutorialStep(isCompleted));
    EXPECT_TRUE(isCompleted && Tutorial.IsTutorialCompleted("basics"));

    EXPECT_EQ(Tutorial.GetCurrentTutorialStateData(), State->SectionStates[0]) << "it is the only one left";
    // The completion is reported once: a further call again returns no step, but sets the flag
    // back to false.
    EXPECT_FALSE(Tutorial.GoToNextTutorialStep(isCompleted) || isCompleted);
}

// Turning ahead may skip dialogue but stops before a battle or a checkpoint: from "in town" the
// map is reached, the victory screen is not. Turning back may land on a checkpoint but not go
// beyond it, and a battle does not stop it: from "it is won" the hub leads back to "in town",
// because "in town again" is a checkpoint ahead.
TEST_F(TutorialModelTest, TurnsToWhatIsSaidInAViewButPastNoCheckpointOrBattle) {
    using enum TutorialActivationTrigger;
    using enum TutorialViewEnum;
    auto& steps = Database.Add<TutorialData>("walk").Steps;
    const auto add = [&](const char* uid, TutorialViewEnum view, bool isCheckpoint = false) {
        steps.push_back(Make<DialogTutorialStep>([&](auto& step) {
            step.Uid = uid;
            // A step without a view cannot wait for one to be entered, so it follows directly on
            // the step before it.
            step.ActivationTrigger = view == TutorialViewEnum::None ? PreviousStepEnd : EnterView;
            step.TutorialView = view;
            step.IsCheckpoint = isCheckpoint;
        }));
    };
    add("in town", MainHubView, true);
    add("in the roster", RosterView);
    add("there, too", TutorialViewEnum::None);
    add("on the map", LivingWorldView);
    steps.push_back(Make<StartBattleTutorialStep>([](auto& step) { step.Uid = "battle"; }));
    add("it is won", VictoryScreen);
    add("in town again", MainHubView, true);
    add("at the quests", QuestsView);
    // The fixture initialized the model before "walk" was designed, so this has to be done again.
    Tutorial.Initialize();
    Add("walk", Started, "");

    const std::tuple<const char*, TutorialViewEnum, const char*> cases[] = {
        {"in town", MainHubView, nullptr},
        {"in town", RosterView, "in the roster"},
        {"in town", LivingWorldView, "on the map"},
        {"in town", VictoryScreen, nullptr},
        {"in town", QuestsView, nullptr},
        {"there, too", MainHubView, "in town"},
        {"on the map", RosterView, "in the roster"},
        {"it is won", QuestsView, nullptr},
        {"it is won", MainHubView, "in town"},
        {"in town again", RosterView, nullptr},
        {"at the quests", MainHubView, "in town again"},
    };
    for (const auto& [step, view, said] : cases) {
        // Each case sets the step in the shared section, so the result of the case before has no
        // influence.
        State->SectionStates[0]->CurrentStepUid.Uid = step;
        EXPECT_EQ(Tutorial.TurnTo(view), said != nullptr) << step << ToString(view);
        // When nothing fits the view, the current step has to stay as it was.
        EXPECT_EQ(Tutorial.GetCurrentTutorialStep()->Uid, said ? said : step) << ToString(view);
    }
}

// Before a state is applied, the questions are answered with false and do not fail. Step numbers
// count from 1, and an unknown step gets the number after the last: 3 in "basics" with its two
// steps, and 1 in a tutorial that is not designed.
TEST_F(TutorialModelTest, AnswersWithoutAStateAndForEveryStatus) {
    EXPECT_FALSE(Tutorial.IsInTutorial() || Tutorial.IsAtStep("basics", "fight") ||
                 Tutorial.IsInTutorialView());
    EXPECT_EQ(Tutorial.GetStepNumber("talk", "basics"), 2);
    EXPECT_EQ(Tutorial.GetStepNumber("gone", "basics"), 3);
    EXPECT_EQ(Tutorial.GetStepNumber("talk", "gone"), 1);

    Add("basics", NotStarted, "fight");
    // Queued is neither ahead nor completed, so one answer cannot be derived by negating the
    // other. Skipped counts as completed.
    const std::tuple<TutorialActiveStatus, bool, bool> cases[] = {{NotStarted, true, false},
                                                                  {Started, true, false},
                                                                  {Done, false, true},
                                                                  {Queued, false, false},
                                                                  {Skipped, false, true}};
    for (const auto& [status, isAhead, isCompleted] : cases) {
        State->SectionStates[0]->Status = status;
        EXPECT_EQ(Tutorial.IsInOrBeforeTutorial("basics"), isAhead) << ToString(status);
        EXPECT_EQ(Tutorial.IsTutorialCompleted("basics"), isCompleted) << ToString(status);
    }
}

// The battle "harbour" is not in the design. With the feature off, the first tutorial counts as
// completed whether it was started or not; with the feature on, the lacking battle leads to the
// same answer for a started one.
TEST_F(TutorialModelTest, SkipsTheFirstWhileItIsSwitchedOffOrTheDesignLacksItsBattle) {
    const std::string first(StaticDataUids::Tutorial::FtueMain);
    Database.Add<TutorialData>(first).Steps = {
        Make<StartBattleTutorialStep>([](auto& step) { step.Uid = "harbour"; })};
    Tutorial.Initialize();
    auto& tutorials =
        Database.Add<FeatureData>(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Feature::FTUE)));
    const RecordedReports reports;
    for (const auto& [isOn, status] : {std::pair(false, NotStarted), {false, Started}, {true, Started}}) {
        tutorials.IsEnabled = isOn;
        // Without this, the section of the case before would stay in front of the new one.
        State->SectionStates.clear();
        Add(first.c_str(), status, "harbour");
        EXPECT_EQ(Tutorial.IsSwitchedOn(), isOn);
        EXPECT_FALSE(Tutorial.IsInTutorial() || Tutorial.IsInStartBattleStep()) << isOn;
        EXPECT_TRUE(Tutorial.IsTutorialCompleted(first)) << isOn << ToString(status);
    }
}

// The speakers are A, B, B, B, A, and the three lines of B are equal in content. Their place in
// the run must therefore come from the index: first, middle and last of B give (true, false),
// (false, false) and (false, true), while a single A is both first and last.
TEST(NarrativeSequenceModelTest, TellsTheRunsOfSpeakersApartThoughLinesAreEqual) {
    NarrativeSequenceModel dialogue(Make<NarrativeSequenceData>([](auto& data) {
        for (const char* speaker : {"A", "B", "B", "B", "A"})
            data.DialogueNodes.push_back(
                Make<NarrativeDialogueBox>([&](auto& line) { line.CharacterUid = speaker; }));
    }));
    EXPECT_FALSE(dialogue.GetCurrentNarrativeNode());

    for (const SpeakerRunPosition position :
         {SpeakerRunPosition{true, true}, {true, false}, {false, false}, {false, true}, {true, true}}) {
        EXPECT_FALSE(dialogue.IsCurrentNodeTheLast());
        ASSERT_TRUE(dialogue.GetNextNarrativeNode());
        EXPECT_EQ(dialogue.GetCurrentNodePositionInSequence(false), position) << dialogue.CurrentNodeIndex();
    }
    EXPECT_TRUE(dialogue.IsCurrentNodeTheLast());
    EXPECT_FALSE(dialogue.GetNextNarrativeNode());
}

}  // namespace
}  // namespace Havrel
