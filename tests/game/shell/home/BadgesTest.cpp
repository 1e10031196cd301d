#include "models/notifications/IBadges.h"
#include "models/state/PlayerStateService.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

struct Badges : Resident {
    bool TabHasBadge(const std::string& tab) { return Play().Sees("BottomNavigationBarView/" + tab + "/InGameNotificationBlip"); }
};

TEST_F(Badges, TheRostersFollowsWhatThePlayerCanPayFor) {
    StartAtLevel(10, [](StandIn::Call& call) { call.Own<ResourceState>().Resources.Set(UidOf(call.Design(), "credits"), 0); });
    EXPECT_FALSE(TabHasBadge("Roster"));

    const auto resources = Game.Get<ResourceModel>();
    resources->ChangeResourceCount(UidOf("credits"), 100'000);
    resources->ChangeResourceCount(UidOf("tonic-small"), 100);
    Game.Get<PlayerStateService>()->Set(resources->ResourceState());
    EXPECT_TRUE(TabHasBadge("Roster"));
    Picture("home/badges");
}

TEST_F(Badges, TheMailShowsOnItsBuildingAndTheHubsTabUntilItIsDealtWith) {
    Game.Start();
    Play().WaitFor("MainHubView/Mail/Badge");
    EXPECT_TRUE(TabHasBadge("MainHub"));
    Play().Tap("MainHubView/Mail");
    Play().Tap("MailBoxView/ClaimAll");
    Play().Tap("RewardPopupView/Confirm");
    Play().Tap("BottomNavigationBarView/Close");
    WaitForHub();
    Play().WaitUntilGone("MainHubView/Mail/Badge");
}

}  // namespace
}  // namespace Havrel
