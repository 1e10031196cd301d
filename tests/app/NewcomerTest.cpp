/*
 * Plays two chapters mission by mission with a player who is past the first tutorial, then checks
 * that the later tutorials were completed and that their steps and the level-ups reached the
 * server in the right number. The player hears out whatever speaks to him before each move of his
 * own, and the ways to the town, to the map, into a chapter and through a battle build on one
 * another. The same test runs once for each habit, which decides what he does between two
 * missions. Its closing counts rest on the server's journal, which is emptied when the player is
 * ready.
 */
#include <gmock/gmock.h>

#include "data/MissionData.h"
#include "data/ResourceState.h"
#include "data/TutorialData.h"
#include "data/constants/StaticDataUids.h"
#include "engine/application/Screen.h"
#include "engine/objects/FindObjects.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/features/campaign/map/CampaignNodeUnlockTransitionController.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/shell/home/level-up/PlayerLevelUpController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/tutorial/TutorialModel.h"
#include "serialization/loose/LooseJson.h"
#include "stand-in/tutorial/Tutorials.h"
#include "tests/app/Tourist.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PlayTutorial.h"

namespace Havrel {
namespace {

using namespace StaticDataUids::Tutorial;

constexpr std::array Later{FtueBattlePass, FtueChoiceMissions, FtuePvp};
// Popups that ListenToAll closes with Back, and at which it therefore stops following the
// tutorial.
constexpr const char* Greetings[] = {"DailyLoginPopupView", "InterstitialPopupView"};

// What happens after a won mission. The values also serve as indices into HabitNames, so both must
// keep the same order.
enum class Habit { PlaysStraightOn, RestartsAtEachLevel, VisitsTheTown };

/// Has been through the first tutorial, and goes on by what is shown to him. His battles are decided for him.
struct Newcomer : Tourist {
    // The account is changed on the server between two starts, so that the second one loads the
    // new state.
    Newcomer() {
        ShowsShellPopups = true;
        Start();
        Server.Run(AccountId(), [](StandIn::Call& call) {
            StandIn::CompleteTutorials(call, Later);
            WinFirstMissions(call, 1);
            call.Own<ResourceState>().Resources.Set(
                PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player), 40);
        });
        Start();
        // Last of all, so that what the two starts and the setup sent doesn't enter the counts at
        // the end of the test.
        Server.Journal.Clear();
    }

    static bool IsInBattle() { return AppContext::Binder()->ContainChildContext<RuntimeBattleContext>(); }
    bool IsGreeted() {
        return std::ranges::any_of(Greetings, [&](const char* popup) { return Play().Sees(popup); });
    }
    /// Nobody speaks, and nothing is on its way.
    bool IsAtLeisure() {
        const auto navigation = Get<NavigationManager>();
        const auto ways = AHomeContext::TryGet<IHomeNavigationController>();
        // Without a home context, or before it has a current one, there is nowhere to be at
        // leisure.
        if (!ways || !ways->CurrentContext()) return false;
        const auto chapters = ways->CurrentContext()->TryGetBinding<CampaignNodeUnlockTransitionController>();
        // The controller for opening chapters isn't bound in each context; where it is missing, no
        // chapter is being opened.
        return !ways->IsLoading() && !(chapters && chapters->IsOpeningChapter()) &&
               !navigation->GetTransitionView().IsActive() && !navigation->Model().CurrentPopup() &&
               navigation->Model().NavigationQueue.empty() && !Play().Sees("TutorialView") &&
               !Get<GameNoticeManager>()->IsOpen();
    }
    // Returns only after three seconds of unbroken quiet, for a moment of leisure may be a mere
    // gap between two speeches. Each round adds half a second, so it takes six quiet ones in a
    // row: after five the sum is 2.5, and a busy sixth sets it back to 0.
    void ListenToAll() {
        for (double quiet = 0; quiet < 3;) {
            FollowTutorial(*this, [this] { return IsInBattle() || IsGreeted() || IsAtLeisure(); });
            // He fights none but the battles of his chapter.
            if (IsGreeted() || Play().Sees("PreBattleView") ||
                (Play().Sees("ChoiceNodeView") && !Play().Sees("TutorialView")))
                Play().Back();
            // The tutorial itself may lead into a battle. It is won and left here, since there is
            // no leisure before he is home again.
            if (IsInBattle()) {
                WinBattle(*this);
                LeaveResults(*this);
            }
            Play().Wait(0.5);
            quiet = IsAtLeisure() ? quiet + 0.5 : 0;
        }
    }

    // The first main mission not yet won on normal difficulty, or an empty string when none is
    // left, which is what ends the loop over a chapter.
    std::string NextMission(std::string_view chapter) {
        for (const auto& mission : Get<LivingWorldModel>()->GetNode(chapter)->Missions()) {
            if (!mission->IsSideMission() && !mission->IsCompleted(MissionDifficulty::Normal))
                return mission->Mission()->Data.Uid;
        }
        return {};
    }
    // The hub may be seen while the bar still offers Close, so both are asked. Each step back can
    // set off a new speech, which is heard out before the next.
    void GoToTown() {
        ListenToAll();
        while (!Play().Sees("MainHubView") || Play().Sees("BottomNavigationBarView/Close")) {
            Play().Back();
            ListenToAll();
        }
    }
    void GoToMap() {
        if (!AHomeContext::TryGet<IHomeNavigationController>()->IsContextActive(ContextId::LivingWorld)) {
            GoToTown();
            OpenMap(*this);
        }
        ListenToAll();
    }
    // A chapter that is still open is kept as it is, without comparing its uid.
    void Enter(const std::string& chapter) {
        GoToMap();
        if (Play().Sees("CampaignView")) return;
        // At the screen's edge it may lie below something else.
        const Vector2 middle = Screen::Size() / 2;
        const auto& sign = *Play().Get(chapter).GetTransform();
        const Vector2 place = FindComponent<CameraService>()->GetMapObjectScreenSpacePosition(sign);
        // Drags the map by the way from the sign to the middle. With the middle at (500, 300) and
        // the sign at (900, 300) they are 400 apart, and the drag of (-400, 0) brings the sign to
        // the middle. Up to 200 it stays where it is.
        if (Distance(middle, place) > 200) Play().DragFrom(middle, middle - place, 0.5);
        Play().Wait(1);
        OpenChapter(*this, chapter);
    }
    // Stops at the results and leaves them open, because the test has to ask about a level-up
    // before they are closed.
    void Win(const std::string& chapter, const std::string& mission) {
        Enter(chapter);
        TapOnMap(*this, mission);
        Tap("CampaignDetailedMissionNodePopupView/Start");
        FollowTutorial(*this, [this] { return Play().Sees("PreBattleView/Main"); });
        Tap("Recommend");
        Tap("PreBattleView/Main");
        constexpr auto Warning = "ModalTwoChoicesTwoTextsPopupView/Secondary";
        // Waits for either outcome, as the warning doesn't come before each battle; waiting for it
        // alone could last forever.
        Play().WaitUntil("it goes on", [&] { return Play().Sees(Warning) || !Play().Sees("PreBattleView"); });
        if (Play().Sees(Warning)) Tap(Warning);
        WinBattle(*this);
    }
};

class Newcomers : public testing::TestWithParam<Habit> {};

TEST_P(Newcomers, AreLedThroughEveryLaterTutorialAndToTheThirdChapter) {
    Newcomer you;
    you.ListenToAll();
    int levels = 0;
    for (const char* const chapter : {"node-docks", "node-market"}) {
        for (std::string mission; !(mission = you.NextMission(chapter)).empty();) {
            SCOPED_TRACE(mission);
            you.Win(chapter, mission);
            // Asked while the results still stand, before leaving them or starting anew can settle
            // it. At most one level is counted for each mission.
            const bool hasRisen = you.Get<PlayerLevelUpController>()->IsLevelUpDue();
            levels += hasRisen;
            if (hasRisen && GetParam() == Habit::RestartsAtEachLevel) {
                // Starts anew in place of leaving the results, so the level-up that is due has to
                // outlast the restart.
                you.Start();
            } else {
                LeaveResults(you);
            }
            you.ListenToAll();
            if (GetParam() == Habit::VisitsTheTown) you.GoToTown();
        }
    }
    you.Enter("node-foundry");

    // Whoever hasn't been to the town yet is spoken to now.
    for (int visit = 0; visit < 2; ++visit) {
        you.GoToTown();
        you.ListenToAll();
        you.GoToMap();
    }
    // Neither a restart nor a visit to the town may lose a level-up or report it twice.
    EXPECT_EQ(you.Server.Journal.Count("hv.player.levelUp"), levels);
    for (const std::string_view uid : Later) {
        EXPECT_TRUE(you.Get<TutorialModel>()->IsTutorialCompleted(uid)) << uid;
        // The uid is searched for in the parameters as text, so their layout doesn't matter. A
        // tutorial of four steps needs exactly four such requests: a step shown again after a
        // restart would make five, a skipped one three.
        const auto shown = std::ranges::count_if(you.Server.Journal.Requests(), [&](const auto& request) {
            return request.Name == "hv.tutorial.activate" &&
                   ToJson(request.Parameters).find(uid) != std::string::npos;
        });
        EXPECT_EQ(shown, std::ssize(SampleContent().Design().Get<TutorialData>(uid)->Steps)) << uid;
    }
}

constexpr const char* HabitNames[] = {"PlayingStraightOn", "RestartingAtEachLevel", "VisitingTheTown"};

INSTANTIATE_TEST_SUITE_P(, Newcomers,
                         testing::Values(Habit::PlaysStraightOn, Habit::RestartsAtEachLevel,
                                         Habit::VisitsTheTown),
                         [](const auto& row) { return HabitNames[static_cast<int>(row.param)]; });

}  // namespace
}  // namespace Havrel
