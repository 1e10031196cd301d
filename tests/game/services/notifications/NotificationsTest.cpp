/*
 * Checks that the answer to the permission popup decides over local reminders and push topics
 * alike, and that a push leads somewhere only when it is tapped. Answer shows the popup and
 * presses a button, and RemindersOfANap pauses the game to see what it schedules for the time
 * away. The device's side is played by recording and polled services, whose contents the tests
 * read directly.
 */
#include <gmock/gmock.h>

#include "data/time/TimeUtil.h"
#include "engine/loop/FrameLoop.h"
#include "game/services/notifications/device/PolledPushService.h"
#include "game/services/notifications/device/RecordingAudienceService.h"
#include "game/services/notifications/device/RecordingNotificationCenter.h"
#include "game/services/notifications/push/PushMessagingManager.h"
#include "game/ui/navigation/boot/PermissionPopups.h"
#include "stand-in/platform/Notifications.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;

// Trackable lets the fixture own a subscription, as the raid test does with `this`.
struct Notifications : Resident, Trackable {
    void SetUp() override { StartAtLevel(10); }

    void Answer(const std::string& button) {
        ShowLocalNotificationPopup(*AHomeContext::Current(), {});
        Picture("notifications/permission");
        Play().Tap("LocalNotificationPopupView/" + button);
        Play().WaitUntilGone("LocalNotificationPopupView");
    }
    /// The kinds that the device has been given while the game slept.
    std::vector<std::string> RemindersOfANap() {
        // Pausing schedules the reminders and resuming withdraws them, so the groups have to be
        // collected in between.
        Game.Frames().SetPaused(true);
        std::vector<std::string> groups;
        for (const auto& [id, reminder] : Game.Get<RecordingNotificationCenter>()->Scheduled) {
            EXPECT_GT(reminder.FireTime, TimeUtil::GetUtcUnixTimestampMs()) << reminder.Title;
            groups.push_back(reminder.Group);
        }
        Game.Frames().SetPaused(false);
        return groups;
    }
    PolledPushService& Pushes() { return *Game.Get<PolledPushService>(); }
    void WaitForTopic() {
        Play().WaitUntil("it follows a topic", [&] { return !Pushes().Topics.empty(); });
    }
};

TEST_F(Notifications, WhoRefusesGetsNone) {
    Answer("Refuse");
    EXPECT_THAT(RemindersOfANap(), IsEmpty());
    EXPECT_THAT(Pushes().Topics, IsEmpty());
}

TEST_F(Notifications, WhoAgreesIsRemindedOnlyWhileAwayAlsoInTheNextRun) {
    Answer("Accept");
    WaitForTopic();
    EXPECT_THAT(Game.Get<RecordingAudienceService>()->Tags, ElementsAre("English", "Google"));
    // Nobody answers a popup in this second run, so the topic and the reminders rest on the
    // consent kept from the first.
    Game.Start();
    WaitForTopic();
    EXPECT_THAT(RemindersOfANap(), IsSupersetOf({"local_quest", "local_gacha"}));
    EXPECT_THAT(Game.Get<RecordingNotificationCenter>()->Scheduled, IsEmpty());
}

TEST_F(Notifications, ARaidMessageReachesTheDeviceAndLeadsToTheGuildOnlyWhenTapped) {
    Answer("Accept");
    WaitForTopic();
    std::optional<PushMessage> arrived;
    // Subscribed before the message is sent, so that it cannot be missed.
    Pushes().MessageReceived += {this, [&](const PushMessage& message) { arrived = message; }};
    OnServer([](StandIn::Call& call) {
        StandIn::SendNotification(call, call.AccountId, {{"feature", "HAVREL-GUILD-RAID"}});
    });
    Play().WaitUntil("the message has come", [&] { return arrived.has_value(); });
    // Gives a wrong change of screen a second to show itself before the view is checked.
    Play().Wait(1);
    EXPECT_EQ(Views().back(), "MainHubView");

    // The tap is played by raising the same message again, now marked as opened.
    PushMessage tapped = *arrived;
    tapped.IsOpened = true;
    Pushes().MessageReceived(tapped);
    Play().WaitFor("GuildView");
}

}  // namespace
}  // namespace Havrel
