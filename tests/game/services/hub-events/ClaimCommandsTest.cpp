/*
 * Runs one table of claim and purchase commands through the same checks for refusal and double
 * sending, and plays one auto-win whose challenge expires before the answer comes. An entry pairs
 * a command's name, by which the server's faults and journal know it, with a function that sends
 * it through the game's services. The checks compare a text form of the quests and events, taken
 * once from the client's models and once from the server's own state. All entries run in table
 * order for one player, so the later ones start from what the earlier ones have claimed.
 */
#include <cstdint>
#include <functional>
#include <gmock/gmock.h>
#include <memory>
#include <regex>
#include <string>

#include "core/errors/Errors.h"
#include "core/tasks/Task.h"
#include "data/BattlePassState.h"
#include "data/Commands.h"
#include "data/EventsState.h"
#include "data/ObjectiveActionType.h"
#include "data/QuestType.h"
#include "data/QuestsState.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/objectives/ClaimService.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/hub-events/ChallengeService.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/services/hub-events/HubEventStore.h"
#include "models/events/EventsModel.h"
#include "models/events/MilestoneEventModel.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/state/PlayerStateService.h"
#include "stand-in/state/DocumentText.h"
#include "support/time/WallClock.h"
#include "tests/game/services/hub-events/kit/Veteran.h"

namespace Havrel {
namespace {

// Name has to be the command that Send puts out, since Refuse, Hold, Release and Sent all go by
// it.
struct Command {
    const char* Name;
    std::function<Task<Receipt>(TestGame&)> Send;
};

std::shared_ptr<MilestoneEventModel> Sweep(TestGame& game) {
    return game.Get<EventsModel>()->GetMilestoneEvent("clean-sweep");
}

// The order matters beyond the loop: the expiry test takes the auto-win by its place, index 4.
const Command Commands[] = {
    {"hv.quests.claim",
     [](TestGame& game) {
         return game.Get<ClaimService>()->ClaimQuest(
             game.Get<QuestsModel>()->AllQuestModelsById()["lifetime-stars"]);
     }},
    {"hv.quests.claimall",
     [](TestGame& game) { return game.Get<ClaimService>()->ClaimQuestsOfType(QuestType::Lifetime); }},
    {"hv.milestoneEvents.claim",
     [](TestGame& game) { return game.Get<ClaimService>()->ClaimMilestone(Sweep(game), 1); }},
    {"hv.milestoneEvents.claimall",
     [](TestGame& game) { return game.Get<ClaimService>()->ClaimAllMilestones(); }},
    {"hv.event.challengeEventAutoWin",
     [](TestGame& game) {
         return game.Get<ChallengeService>()->AutoWin(
             game.Get<HubEventStore>()->Find<ChallengeHubEvent>("mint-raid"), 0, 2);
     }},
    {"hv.battlepass.skiptier", [](TestGame& game) { return game.Get<BattlePassService>()->SkipTier(1); }},
    {"hv.battlepass.buybattlepass",
     [](TestGame& game) { return game.Get<BattlePassService>()->BuyBattlePass(true); }},
    {"hv.battlepass.claimreward",
     [](TestGame& game) { return game.Get<BattlePassService>()->ClaimTier(1, PseudoEnums::Faction::Hero); }},
};

std::string Describe(const QuestsState& quests, const EventsState& events) {
    // The client copies a challenge's wins to each of its missions.
    static const std::regex copies(R"(,"remainingWins":\d+)");
    // The pattern takes the comma along, so that `"a":1,"remainingWins":3` becomes `"a":1`. The
    // quests' text stays whole.
    return StandIn::ToDocumentText(quests) + std::regex_replace(StandIn::ToDocumentText(events), copies, "");
}

struct ClaimCommands : Veteran {
    std::string OnClient() {
        const auto states = Game.Get<PlayerStateService>();
        return Describe(*states->Get<QuestsState>(), *states->Get<EventsState>());
    }

    std::string OnServer() {
        // The text is made inside the call, so no reference to the server's state leaves it.
        return Game.Server.Run(Game.AccountId(), [](StandIn::Call& call) {
            return Describe(call.Own<QuestsState>(), call.Own<EventsState>());
        });
    }
};

TEST_F(ClaimCommands, EachChangesNothingWhenItFailsAndIsSentOnceWhileItIsUnderWay) {
    Start({{"gems", 2000}}, [](StandIn::Call& call) {
        call.Own<EventsState>().HasCompletedTrialBattlePass = true;
        WinChallenge(call, "mint-raid", 1, 3);
    });
    // Progress is reported before the loop, so that whatever changes between `before` and the
    // later comparisons comes from the commands alone.
    Achieve(ObjectiveActionType::CollectStars, 45);
    Achieve(ObjectiveActionType::Defeat, 100);

    for (const auto& [name, send] : Commands) {
        SCOPED_TRACE(name);
        const std::string before = OnClient();
        // The refusal is used up by the next send; the one after it, of the same name, is expected
        // to get through.
        Game.Server.Faults.Refuse(name);
        EXPECT_EQ(Game.Ended(send(Game)).Result().Result, Receipt::Outcome::Failed);
        Game.TakeErrors();
        EXPECT_EQ(OnClient(), before);

        Game.Server.Faults.Hold(name);
        const Task<Receipt> first = send(Game);
        // Two, because the refused send is counted as well: refused 1, held 2.
        WaitUntilSent(name, 2);
        // This send ends while the first is still held, so it is turned away on the client; the
        // count of 2 below shows that it never went out.
        EXPECT_FALSE(Game.Ended(send(Game)).Result().IsDone());
        Release(name);
        EXPECT_TRUE(Game.Ended(first).Result().IsDone());
        EXPECT_EQ(Sent(name), 2u);
        // After a success, what the client has made of the answer must equal what the server has
        // stored.
        EXPECT_EQ(OnClient(), OnServer());
        ExpectTheServersAmounts();
    }
}

TEST_F(ClaimCommands, TheRewardsOfAnAutoWinArriveWhenItsChallengeHasExpiredMeanwhile) {
    // Starting from no credits makes the 6000 at the end the auto-win's rewards alone.
    Start({{"credits", 0}}, [](StandIn::Call& call) { WinChallenge(call, "mint-raid", 1, 3); });
    const auto store = Game.Get<HubEventStore>();
    const std::int64_t end = store->Find("mint-raid")->ReviewBegin();
    // Stops one second before the review begins, so the command still goes out for a running
    // challenge. The two seconds added later put the clock one second past it, with the answer
    // still held.
    Game.PassTime(std::chrono::milliseconds(end - 1000 - WallClock::NowMs()));
    Game.Server.Faults.Hold("hv.event.challengeEventAutoWin");
    const Task<Receipt> win = Commands[4].Send(Game);
    WaitUntilSent("hv.event.challengeEventAutoWin");

    Game.Date.Advance(std::chrono::seconds(2));
    // Loading again drops the ended challenge, and the assertion makes sure that the answer really
    // finds it gone.
    store->Load();
    ASSERT_FALSE(store->Find("mint-raid"));
    Release("hv.event.challengeEventAutoWin");
    EXPECT_TRUE(Game.Ended(win).Result().IsDone());
    EXPECT_EQ(Amount("credits"), 6000);
}

}  // namespace

}  // namespace Havrel
