#include "game/ui/navigation/bars/IBottomBar.h"
#include "models/notifications/IBadges.h"
#include "models/state/PlayerStateService.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

struct Badges : Resident {
    bool TabHasBadge(const std::string& tab) {
        return Play().Sees("BottomNavigationBarView/" + tab + "/InGameNotificationBlip");
    }
};

TEST_F(Badges, TheRostersFollowsWhatThePlayerCanPayFor) {
    StartAtLevel(10, [](StandIn::Call& call) {
        auto& held = call.Own<ResourceState>().Resources;
        for (const auto& [uid, amount] : std::decay_t<decltype(held)>(held)) {
            if (uid != Xp) held.Set(uid, 0);
        }
    });
    constexpr int StartingHeroes = 5;
    const auto dots = [&] { return AtHome<IBadges>()->Count(Badge::Roster).DefaultNotifications; };
    EXPECT_EQ(dots(), 0);
    AtHome<IBottomBar>()->ToggleBottomButtonNotification(ContextId::Roster, {});
    ASSERT_FALSE(TabHasBadge("Roster"));

    const auto resources = Game.Get<ResourceModel>();
    resources->ChangeResourceCount(UidOf("credits"), 100'000);
    resources->ChangeResourceCount(UidOf("tonic-small"), 100);
    Game.Get<PlayerStateService>()->Set(resources->ResourceState());
    EXPECT_EQ(dots(), StartingHeroes);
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
