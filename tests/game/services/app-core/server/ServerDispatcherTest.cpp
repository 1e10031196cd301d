/*
 * Checks what the dispatcher does with a command from sending to its end: who hears of the answer,
 * when it is repeated, and when the player or the whole client gets involved. The tests set faults
 * on the scripted server, send mostly one shop command, and compare the journal, the popups and
 * the recorded failures. A refusal is an answer and is not repeated, while a lost connection may
 * be followed by another attempt, a plain failure or a restart.
 */
#include <gmock/gmock.h>

#include "data/BattlePassUpdateEvent.h"
#include "data/CharacterGearTierUpRequest.h"
#include "data/CharacterGearTierUpResponse.h"
#include "data/QuestInitRequest.h"
#include "data/QuestInitResponse.h"
#include "data/ShopStateRequest.h"
#include "data/ShopStateResponse.h"
#include "data/constants/StaticDataUids.h"
#include "game/services/app-core/server/Payloads.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr const char* Shop = "hv.session.shopState";

// Is Trackable because a test registers the fixture itself as the owner of an event listener.
struct Dispatching : testing::Test, Trackable {
    Dispatching() {
        Game.Start();
        Game.Server.Journal.Clear();
        Game.Popups.Shown.clear();
        Dispatcher = Game.Get<ServerDispatcher>();
    }

    // The retries come on top of the first attempt. The handler notes the reason of each failure
    // that is finally reported to the sender.
    auto SendShop(int retries = 0) {
        return Dispatcher->Send(
            ShopStateRequest(),
            {retries, [this](const HvNetworkError& error) { Failures.push_back(error.Reason); }, true});
    }
    // Waits for the arrival at the server, which says nothing about an answer. The count runs from
    // the constructor's clearing of the journal.
    void WaitUntilSent(const char* command, std::size_t times = 1) {
        Game.Play().WaitUntil("it has arrived", [&] { return Game.Server.Journal.Count(command) >= times; });
    }

    TestGame Game;
    Ref<ServerDispatcher> Dispatcher;
    std::vector<HvNetworkErrorReason> Failures;
};

TEST_F(Dispatching, ListenersHearOfAnAnswerBeforeItsSender) {
    std::vector<std::string> order;
    Dispatcher->OnResponse<ShopStateResponse>() +=
        [&](const ShopStateResponse&) { order.emplace_back("typed"); };
    Dispatcher->OnResponse<BaseResponse>() += [&](const BaseResponse&) { order.emplace_back("base"); };
    // The coroutine reads its captures through this lambda, so the lambda has to outlive the task.
    // Waiting for the end in the same scope ensures that.
    const auto send = [&]() -> Task<> {
        EXPECT_TRUE((co_await SendShop()).Data->ShopState);
        order.emplace_back("sender");
    };
    Game.Ended(send()).Wait();
    EXPECT_THAT(order, ElementsAre("typed", "base", "sender"));
}

TEST_F(Dispatching, ARefusalIsNeverRepeatedAndReachesNoListener) {
    Dispatcher->OnResponse<ShopStateResponse>() += [](const ShopStateResponse&) { ADD_FAILURE(); };
    Game.Server.Faults.Refuse(Shop, "Closed");
    // Two retries are allowed, yet the server sees one command. The task completes with an error
    // in its result instead of faulting.
    EXPECT_EQ(Game.Ended(SendShop(2)).Result().Error->Type, "Closed");
    EXPECT_EQ(Game.Server.Journal.Count(Shop), 1u);
    EXPECT_THAT(Failures, ElementsAre(HvNetworkErrorReason::HvError));
    EXPECT_THAT(Game.TakeErrors(), ElementsAre(HasSubstr("ShopStateResponse received with error. Closed")));
}

TEST_F(Dispatching, TwoRetriesMakeThreeAttempts) {
    // Loses the given number of answers. Each loss shows a modal, and the next attempt waits for
    // its confirmation.
    const auto sendAndLose = [&](int answers) {
        Game.Server.Faults.HangUpAt(Shop, answers);
        const auto sent = SendShop(2);
        for (int lost = 1; lost <= answers; ++lost) {
            Game.Play().WaitUntil("the player is told", [&] { return !Game.Popups.Modals.empty(); });
            Game.Popups.Confirm();
        }
        return Game.Ended(sent);
    };
    // Two losses are covered by two retries, so the third attempt succeeds and no failure is
    // noted. Three losses use up the attempts: the count goes from 3 to 6, and the handler is
    // called once, after the last.
    EXPECT_TRUE(sendAndLose(2).Result().Data);
    EXPECT_EQ(Game.Server.Journal.Count(Shop), 3u);
    EXPECT_THAT(Failures, ElementsAre());

    EXPECT_TRUE(sendAndLose(3).IsFaulted());
    EXPECT_EQ(Game.Server.Journal.Count(Shop), 6u);
    EXPECT_THAT(Failures, ElementsAre(HvNetworkErrorReason::Request));
    EXPECT_THAT(Game.TakeErrors(),
                testing::Contains(HasSubstr("Error sending request hv.session.shopState")));
}

TEST_F(Dispatching, AnAnswerThatLacksWhatIsRequiredFailsInsteadOfReachingListeners) {
    Dispatcher->OnResponse<ShopStateResponse>() += [](const ShopStateResponse&) { ADD_FAILURE(); };
    // The server accepts the command, but its answer cannot be read. Unlike a refusal, this faults
    // the task.
    Game.Server.Faults.Alter(Shop, [](LooseMap& answer) { answer.Remove("data"); });
    EXPECT_TRUE(Game.Ended(SendShop()).IsFaulted());
    EXPECT_THAT(Game.TakeErrors(),
                ElementsAre(HasSubstr("Could not receive response Havrel.ShopStateResponse")));
}

TEST_F(Dispatching, AServerThatNeedsARebootGetsItOnceThePlayerKnows) {
    Game.Server.Faults.Refuse(Shop, "NeedReboot");
    // The command has ended while the modal is still open. The restart waits for Confirm, and the
    // player cannot back out of it.
    Game.Ended(SendShop()).Wait();
    ASSERT_EQ(Game.Popups.Modals.size(), 1u);
    EXPECT_FALSE(Game.Popups.Modals.front().CanBackOut);
    Game.Popups.Confirm();
    Game.WaitUntilStarted();
    EXPECT_EQ(Game.StartUp().BootstrapAttemptNb(), 2);
}

TEST_F(Dispatching, SlowCallsShareOnePopupUntilTheLastHasEnded) {
    Game.Server.Faults.Hold(Shop);
    Game.Server.Faults.Hold("hv.session.questInit");
    const auto shop = SendShop();
    const auto quests = Dispatcher->Send(QuestInitRequest(), {.IsAwaited = true});
    WaitUntilSent(Shop);
    // Nothing shows after 1.9 s, and the popup is there after 2.2 s. Both calls are slow by then,
    // but they open one popup between them, which must survive the end of the first.
    Game.Play().Wait(1.9);
    EXPECT_EQ(Game.Popups.OpenCount, 0);
    Game.Play().Wait(0.3);
    EXPECT_THAT(Game.Popups.Shown, ElementsAre("long call"));

    Game.Server.Faults.Release(Shop);
    Game.Ended(shop).Wait();
    Game.Play().Step(2);
    EXPECT_EQ(Game.Popups.OpenCount, 1);
    Game.Server.Faults.ReleaseAll();
    Game.Ended(quests).Wait();
    Game.Play().Step(2);
    EXPECT_EQ(Game.Popups.OpenCount, 0);
}

TEST_F(Dispatching, ACommandThatComesTooSoonWaitsBehindAPopup) {
    // With this field the server names a moment before which the client holds the next such
    // command back. It lies 5 s ahead, so after 3 s the command is still waiting, and after 6 s it
    // has gone out.
    Game.Server.Faults.Alter(Shop, [](LooseMap& answer) { answer.Set("nt", WallClock::NowMs() + 5000); });
    Game.Ended(SendShop()).Wait();
    const auto early = SendShop();
    Game.Play().Wait(3);
    EXPECT_EQ(Game.Server.Journal.Count(Shop), 1u);
    EXPECT_THAT(Game.Popups.Shown, ElementsAre("rate limit"));
    EXPECT_THAT(Game.Log.Messages,
                testing::Contains(HasSubstr("Rate limit applied to hv.session.shopState")));
    Game.Play().Wait(3);
    EXPECT_TRUE(Game.Ended(early).Result().Data);
}

TEST_F(Dispatching, WhatIsLostBeforeItIsSentIsNoReasonToBeginAnew) {
    Game.Server.Faults.Alter(Shop, [](LooseMap& answer) { answer.Set("nt", WallClock::NowMs() + 5000); });
    Game.Ended(SendShop()).Wait();
    const auto early = SendShop();
    // The command is still held back, so the server cannot have carried it out. It fails, and a
    // relogin is enough.
    Game.Server.HangUp();
    Game.Play().WaitUntil("the player is told", [&] { return !Game.Popups.Modals.empty(); });
    Game.Popups.Confirm();
    EXPECT_TRUE(Game.Ended(early).IsFaulted());
    Game.Play().WaitUntil("he is back", [&] { return Dispatcher->IsConnected(); });
    Game.Play().Wait(1);
    EXPECT_EQ(Game.StartUp().BootstrapAttemptNb(), 1);
    Game.TakeErrors();
}

TEST_F(Dispatching, NothingThatMayBeDoneAlreadyIsSentAgainBeforeTheClientBeginsAnew) {
    constexpr const char* NewSession = "hv.session.init";
    Game.Server.Faults.Hold(Shop);
    const auto lost = SendShop();
    WaitUntilSent(Shop);
    // Here the command has reached the server and its answer is lost, so nobody knows whether it
    // was carried out. That calls for a restart instead of a relogin.
    Game.Server.HangUp();
    Game.Play().WaitUntil("the player is told", [&] { return !Game.Popups.Modals.empty(); });
    Game.Server.Faults.Release(Shop);
    Game.Server.Faults.Hold(NewSession);
    Game.Popups.Confirm();
    WaitUntilSent(NewSession);
    // Sent while the new session is being opened. It must not go out before the restart: the two
    // commands counted at the end are the lost one and the new start's own.
    const auto again = SendShop();
    Game.Play().Wait(0.5);
    Game.Server.Faults.Release(NewSession);
    Game.Play().WaitUntil("it begins anew", [&] { return Game.StartUp().BootstrapAttemptNb() == 2; });
    Game.WaitUntilStarted();
    // The new start asks, too.
    EXPECT_EQ(Game.Server.Journal.Count(Shop), 2u);
    Game.TakeErrors();
}

TEST_F(Dispatching, ASecondTierUpIsRefusedWhileTheFirstIsUnderWay) {
    constexpr const char* TierUp = "hv.characters.tierup";
    CharacterGearTierUpRequest request;
    request.CharacterUid = StaticDataUids::Tutorial::KorvashUid;
    const auto send = [&] {
        return Dispatcher->Send(
            request, {0, [this](const HvNetworkError& error) { Failures.push_back(error.Reason); }});
    };
    Game.Server.Faults.Refuse(TierUp, "NoGear", 2);
    const auto first = send();
    // Fails at once, without reaching the server, so NotUnique is noted before the first command's
    // refusal. The third call is allowed again because the first has ended, which leaves two
    // commands in the journal.
    EXPECT_TRUE(send().IsFaulted());
    Game.Ended(first).Wait();
    Game.Ended(send()).Wait();

    using enum HvNetworkErrorReason;
    EXPECT_THAT(Failures, ElementsAre(NotUnique, HvError, HvError));
    EXPECT_EQ(Game.Server.Journal.Count(TierUp), 2u);
    EXPECT_EQ(Game.TakeErrors().size(), 3u);
}

TEST_F(Dispatching, AListenerHearsOfAPushedEventOrOfItsAbsence) {
    int heard = 0;
    int timeouts = 0;
    const auto listen = [&] {
        Dispatcher->Events().RegisterEventListener<BattlePassUpdateEvent>(
            *this, [&](const BattlePassUpdateEvent&) { ++heard; },
            {.UnregisterOnReceive = true, .OnTimeout = [&] { ++timeouts; }});
    };
    listen();
    Game.Server.Push(Game.AccountId(), BattlePassUpdateEvent());
    Game.Server.Push(Game.AccountId(), BattlePassUpdateEvent());
    // The answer comes after the two events, so both have been delivered when it arrives. The
    // listener was removed by the first and hears one.
    Game.Ended(SendShop()).Wait();
    EXPECT_EQ(heard, 1);

    listen();
    // Nothing is pushed this time. The timeout must not come within 9.9 s and must have come once
    // after 14.4 s.
    Game.Play().Wait(9.9);
    EXPECT_EQ(timeouts, 0);
    Game.Play().Wait(4.5);
    EXPECT_EQ(timeouts, 1);
}

TEST(Payloads, UnpackAndRefuseWhatIsDamaged) {
    EXPECT_EQ(DecompressString("H4sIAAAAAAACA4uuVirNTFGyUipRqo0FAHP1A8gNAAAA"), R"([{"uid":"t"}])");
    // The same text cut short has to throw, not yield the part that could be read.
    EXPECT_THROW(DecompressString("H4sIAAAAAAACA4uuVirNTFGyUipR"), Exception);
    // Parts are joined without a separator, and no parts at all make an empty object.
    EXPECT_EQ(JoinPayload({}), "{}");
    EXPECT_EQ(JoinPayload(std::vector<std::string>{R"({"a")", ":1}"}), R"({"a":1})");
}

}  // namespace
}  // namespace Havrel
