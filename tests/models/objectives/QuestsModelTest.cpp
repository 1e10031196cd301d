/*
 * Checks quests from the live event that defines them to the texts and thresholds shown to the
 * player. Events are written as JSON and parsed, QuestsModel builds its quests from them, and
 * reported states then move their progress. The last two tests work on ObjectiveProgressModel
 * alone, with the same default thresholds of 10 and 20.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "data/ObjectiveActionType.h"
#include "data/ObjectiveState.h"
#include "data/ObjectiveStateType.h"
#include "data/QuestType.h"
#include "data/QuestsState.h"
#include "data/live-events/objectives/QuestEvent.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/objectives/ObjectiveProgressModel.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/objectives/TaskModel.h"
#include "support/collections/OrderedDictionary.h"
#include "tests/data/kit/EventOf.h"
#include "tests/data/kit/FixedTexts.h"
#include "tests/data/kit/Make.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

using enum ObjectiveStateType;
using testing::ElementsAre;

std::shared_ptr<ObjectiveState> StateOf(int progress, std::vector<ObjectiveStateType> thresholds) {
    return Make<ObjectiveState>([&](auto& state) {
        state.CurrentProgress = progress;
        state.ThresholdStates = std::move(thresholds);
    });
}

// Doubled braces are literal ones for fmt. The extra members come last, so a "task" given there
// replaces the default task. A comma already stands before them, so they must not be empty;
// passing them also leaves out the daily type unless they name it.
auto Quest(std::string_view id, std::string_view more = R"("type": "daily")") {
    return EventOf<QuestDefaultEvent>(fmt::format(
        R"({{"token": {{"tokenid": "{}"}}, "description": "IDS_QUEST", "task": {{"action": "win"}},
                                                      "tresholds": [{{"treshold": 10}}, {{"treshold": 20}}], {}}})",
        id, more));
}

// The design is a base class, so its database exists before Quests takes the address.
class QuestsModelTest : public testing::Test, protected SmallDesign {
protected:
    // Stands for a state sent by the server. Quests that a test leaves out are absent from that
    // state.
    void Report(OrderedDictionary<std::string, std::shared_ptr<ObjectiveState>> quests) {
        QuestsState state;
        state.QuestStates = std::move(quests);
        Quests.ApplyStateData(state);
    }

    QuestsModel Quests{&Database};
};

TEST_F(QuestsModelTest, AnnouncesAQuestThatBecomesClaimableButNotOneThatWasAtTheStart) {
    const std::vector events{Quest("early"), Quest("late"),
                             Quest("master", R"("task": {"action": "complete"})")};
    Quests.Initialize(events, {});
    int toasts = 0;
    Quests.ClaimableQuestsUpdated += {&Quests, [&](const auto&) { ++toasts; }};
    // Makes a new state at each call, so quests do not share one. Progress 10 has just reached the
    // first threshold.
    const auto done = [] { return StateOf(10, {Claimable, InProgress}); };

    // The first report sets the starting point: "early" is claimable already and raises no toast.
    Report({{"early", done()},
            {"late", StateOf(9, {InProgress, Locked})},
            {"master", StateOf(9, {InProgress, Locked})}});
    EXPECT_EQ(toasts, 0);
    // Now "late" and "master" go from 9 to 10, yet there is one toast and "late" alone is listed.
    // "early" was claimable before, and "master" has the action "complete", which is not
    // announced.
    Report({{"early", done()}, {"late", done()}, {"master", done()}});
    EXPECT_EQ(toasts, 1);
    EXPECT_THAT(Quests.ClaimableQuests(), ElementsAre(Quests.AllQuestModelsById()["late"]));

    // The count by type, unlike the list, includes "master". It also shows that a quest without a
    // type is daily, and that "early", which is not made active, is left out.
    Quests.AllQuestModelsById()["late"]->IsActive = Quests.AllQuestModelsById()["master"]->IsActive = true;
    EXPECT_EQ(Quests.GetClaimableQuestCountForQuestType(QuestType::Daily), 2);

    // Every change of the live events makes them anew.
    Quests.Initialize(events, {});
    // The list survives the second Initialize and holds the new model, since the pointers are
    // compared.
    EXPECT_THAT(Quests.ClaimableQuests(), ElementsAre(Quests.AllQuestModelsById()["late"]));
    // Claiming takes the quest off the list without another toast.
    Report({{"late", StateOf(10, {Claimed, InProgress})}});
    EXPECT_TRUE(Quests.ClaimableQuests().empty());
    EXPECT_EQ(toasts, 1);
}

TEST_F(QuestsModelTest, OverridesAQuestByItsTokenAndSkipsWhatMakesNoSense) {
    RecordedReports reports;
    // The second "win" is a duplicate, "idle" loses its task to null, and "odd" has a type that is
    // skipped without a report. Among the overrides, "gone" matches no default quest and makes
    // none, while the one without a token is listed as "extra", the middle part of its path.
    Quests.Initialize(
        std::vector{Quest("win"), Quest("win"), Quest("idle", R"("task": null)"),
                    Quest("odd", R"("type": "milestone")")},
        std::vector{EventOf<QuestOverrideEvent>(
                        R"({"token": {"tokenid": "win"}, "type": "weekly", "tresholds": [{"treshold": 3}]})"),
                    EventOf<QuestOverrideEvent>(R"({"token": {"tokenid": "gone"}})"),
                    EventOf<QuestOverrideEvent>(R"({"type": "weekly"})", "c/extra/e")});

    EXPECT_THAT(
        reports.Take(),
        ElementsAre("A Quest with ID win already exists.",
                    "Quest with ID 'idle' in campaign: '' has no task set.",
                    "A QuestOverrideEvent used to override a default event must have the same TokenID."));
    EXPECT_THAT(Quests.AllQuestModelsById(), ElementsAre(testing::Key("win"), testing::Key("extra")));
    const auto& win = *Quests.AllQuestModelsById()["win"];
    // The override asks for weekly, but the type and the task stay those of the default event. Its
    // thresholds are taken over, so the first is 3 instead of 10.
    EXPECT_EQ(win.QuestType(), QuestType::Daily);
    EXPECT_EQ(win.Task().ActionType, ObjectiveActionType::Win);
    EXPECT_EQ(win.Progress().Thresholds().front().MaxValue, 3);
}

TEST_F(QuestsModelTest, DescribesATaskWithItsParameters) {
    // These keys must match those the models build; "IDS_Hero", for one, is set by SmallDesign
    // from the name of the faction.
    const FixedTexts texts({{"IDS_QUEST",
                             "${NumThreshold} ${Faction} ${Color} ${Boss} [${CharacterTags}] [${Character}] "
                             "${ResourceType} ${ShopTab} ${Level}"},
                            {"IDS_Hero", "heroes"},
                            {"IDS_TAG_BLUE_TITLE", "blue"},
                            {"IDS_GLOBAL_MINION_TITLE", "minion"},
                            {"IDS_ITEM_TOOL_PVPCREDITS_SINGULAR_TITLE", "medal"},
                            {"IDS_SHOP_ITEMDAILY_TITLE", "Daily"},
                            {"IDS_CHAR_TOOL_GTIER_TITLE", "Tier"}});
    // Quest inserts this text as an argument, which fmt does not parse again, so the braces are
    // doubled here once and not twice.
    const auto task = fmt::format(
        R"("task": {{"battlecharacterfaction": "{}", "missionfaction": "{}", "charactercolor": "blue", "boss": "false",
                                                "tags": [], "character": "gone", "resourcetype": "pvpcredits", "shoptabtype": "{}",
                                                "scoringrules": [{{"points": 5, "parametertype": "geartier", "geartier": {{"integer": 4}}}}]}})",
        PseudoEnumConverter::GetUid(PseudoEnums::Faction::Villain),
        PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero),
        PseudoEnumConverter::GetUid(PseudoEnums::ShopTab::ItemDaily));
    QuestModel quest("quest", *Quest("quest", task), &Database);
    // With the first threshold claimed, the description speaks of the second, which is 20.
    quest.ApplyStateData(StateOf(12, {Claimed, InProgress}));

    // The mission's faction is shown rather than that of the battle character, and a false "boss"
    // reads as minion. Empty tags and an unknown character leave nothing between the brackets,
    // while a placeholder without a parameter stays as it is.
    EXPECT_EQ(quest.GetLocalizedDescription(), "20 heroes blue minion [] [] medal Daily ${Level}");
    EXPECT_EQ(quest.Task().ScoringRules.front().Parameter()->GetScoringRuleLocalizedString(Database),
              "Tier 4");
    EXPECT_TRUE(TaskModel(TaskObject()).Parameters().empty());
}

TEST(ObjectiveProgressModelTest, StandsAtTheFirstThresholdThatIsNotClaimed) {
    // Without a state no threshold is being reached, so both indexes are -1; an empty state
    // already reaches for index 0. At 15 the first threshold is met, the next amount is 20 and the
    // open claim is shown. Once both are claimed there is no next amount, hence -1. States beyond
    // the two thresholds are ignored, even a claimable one.
    const struct {
        std::shared_ptr<ObjectiveState> State;
        int Current, Reaching, Next;
        ObjectiveStateType Shown;
    } cases[] = {
        {nullptr, -1, -1, 10, InProgress},
        {StateOf(0, {}), -1, 0, 10, InProgress},
        {StateOf(15, {Claimable, InProgress}), 0, 1, 20, Claimable},
        {StateOf(25, {Claimed, Claimed}), 1, 1, -1, Claimed},
        {StateOf(25, {Claimed, Claimed, Claimed, Claimable}), 1, 1, -1, Claimed},
    };
    for (int index = 0; const auto& each : cases) {
        SCOPED_TRACE(index++);
        ObjectiveProgressModel progress(Quest("")->Thresholds);
        progress.ApplyState(each.State);
        EXPECT_EQ(progress.GetCurrentThresholdIndex(), each.Current);
        EXPECT_EQ(progress.GetInProgressThresholdIndex(), each.Reaching);
        EXPECT_EQ(progress.GetNextThresholdAmount(), each.Next);
        EXPECT_EQ(progress.GetCurrentState(), each.Shown);
    }
}

TEST(ObjectiveProgressModelTest, ShowsAClaimBeforeTheServerHasConfirmedIt) {
    const auto afterClaim = [](ObjectiveActionType action, const std::shared_ptr<ObjectiveState>& state) {
        TaskObject task;
        task.ActionType = action;
        ObjectiveProgressModel progress(Quest("")->Thresholds);
        progress.ApplyState(state);
        progress.ForceToClaimed(TaskModel(task));
        // The model changes the very state it was given, so the result can be read through the
        // caller's pointer.
        return state->ThresholdStates;
    };
    // With the second threshold still open, the claimed one goes back to InProgress.
    EXPECT_THAT(afterClaim(ObjectiveActionType::Win, StateOf(15, {Claimable, InProgress})),
                ElementsAre(InProgress, InProgress));
    // Two open claims are left as they are.
    EXPECT_THAT(afterClaim(ObjectiveActionType::Win, StateOf(20, {Claimable, Claimable})),
                ElementsAre(Claimable, Claimable));
    // The last open claim turns to Claimed.
    EXPECT_THAT(afterClaim(ObjectiveActionType::Win, StateOf(20, {Claimed, Claimable})),
                ElementsAre(Claimed, Claimed));
    // For the action Complete, one claim settles both thresholds at once.
    EXPECT_THAT(afterClaim(ObjectiveActionType::Complete, StateOf(20, {Claimable, Claimable})),
                ElementsAre(Claimed, Claimed));
}

}  // namespace
}  // namespace Havrel
