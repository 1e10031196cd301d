/*
 * Checks what the notification model remembers of tabs, events and chat, and when it writes to
 * disk. The fixture runs a frame loop over a temporary folder; replacing the loop while keeping
 * the folder stands for a restart of the game.
 */
#include <filesystem>
#include <gmock/gmock.h>
#include <optional>
#include <string>
#include <vector>

#include "engine/application/Platform.h"
#include "engine/application/PlayerSettings.h"
#include "engine/loop/FrameLoop.h"
#include "models/notifications/NotificationModel.h"
#include "tests/kit/TemporaryFolder.h"

namespace Havrel {
namespace {

using Ids = std::vector<std::string>;

class NotificationModelTest : public testing::Test {
protected:
    NotificationModelTest() { Restart(); }

    void Restart() {
        Platform platform;
        platform.PersistentDataFolder = Folder.Path();
        Run.reset();
        Run.emplace(platform);
    }

    // The folder is declared before the loop, so it exists when the constructor calls Restart and
    // is destroyed after the loop.
    TemporaryFolder Folder;
    std::optional<FrameLoop> Run;
    NotificationModel Notifications;
};

TEST_F(NotificationModelTest, RemembersWhatHasBeenSeenForAsLongAsItExists) {
    // Empty entries are ignored, and "a" is dropped because it is no longer a current tab. With
    // "b" seen, "c" is still unseen; adding both then stores "b,c" without a second "b".
    PlayerSettings::SetString("ShopTabs", ",a,,b,");
    Notifications.InitCurrentTabs(Ids{"b", "c"});
    EXPECT_TRUE(Notifications.HasUnseenTabs(Ids{"b", "c"}));
    Notifications.AddSeenTabs(Ids{"c", "b"});
    Notifications.SetSeenEvent("festival");

    Restart();
    NotificationModel later;
    later.LoadSeenEvents();
    EXPECT_TRUE(later.HasSeenEvent("festival"));
    EXPECT_EQ(PlayerSettings::GetString("ShopTabs"), "b,c");
    EXPECT_FALSE(later.HasUnseenTabs(Ids{"b", "c"}));
}

TEST_F(NotificationModelTest, GoesToTheDiskOnlyForAChange) {
    Notifications.AddSeenTab("a");
    // Removal succeeds only if the file existed, which proves that the first call wrote it. The
    // calls after it change nothing and must not bring it back.
    ASSERT_TRUE(std::filesystem::remove(Folder.Path() / "settings"));
    Notifications.AddSeenTab("a");
    Notifications.InitCurrentSpecialOffers(Ids{"offer"});
    EXPECT_FALSE(std::filesystem::exists(Folder.Path() / "settings"));
}

TEST_F(NotificationModelTest, CountsChatAsUnseenUnlessALaterTimeIsStored) {
    // Text that is no number counts as nothing seen, even for time 0.
    PlayerSettings::SetString("LastSeenChatTimestamp", "yesterday");
    EXPECT_TRUE(Notifications.HasUnseenChat(0));
    Notifications.SetLastSeenChatTimestamp(50);
    // A message at exactly the stored time counts as seen.
    EXPECT_FALSE(Notifications.HasUnseenChat(50));
    EXPECT_TRUE(Notifications.HasUnseenChat(51));
}

}  // namespace
}  // namespace Havrel
