#include "data/CharacterState.h"
#include "data/RosterState.h"
#include "game/services/economy/characters/CharacterService.h"
#include "models/notifications/IBadges.h"
#include "models/state/PlayerStateService.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

struct Badges : Resident {
    static constexpr const char* LastToTrain = "9i4x4g3u";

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
    Play().WaitUntil("the tab has none", [&] { return !TabHasBadge("Roster"); });

    const auto resources = Game.Get<ResourceModel>();
    resources->ChangeResourceCount(UidOf("credits"), 100'000);
    resources->ChangeResourceCount(UidOf("tonic-small"), 100);
    Game.Get<PlayerStateService>()->Set(resources->ResourceState());
    EXPECT_EQ(dots(), StartingHeroes);
    Play().WaitUntil("the tab has one", [&] { return TabHasBadge("Roster"); });
    Picture("home/badges");
}

TEST_F(Badges, TheRostersGoesOutWithTheLastTraining) {
    constexpr int Cap = 3;
    StartAtLevel(Cap, [](StandIn::Call& call) {
        auto& held = call.Own<ResourceState>().Resources;
        for (const auto& [uid, amount] : std::decay_t<decltype(held)>(held)) {
            if (uid != Xp) held.Set(uid, 0);
        }
        held.Set(UidOf(call.Design(), "credits"), 100'000);
        held.Set(UidOf(call.Design(), "tonic-small"), 100);
        for (const auto& [uid, hero] : call.Own<RosterState>().CharacterStates)
            hero->Level = uid == LastToTrain ? Cap - 1 : Cap;
    });
    Play().WaitUntil("the tab has one", [&] { return TabHasBadge("Roster"); });
    const auto hero = Game.Get<RosterModel>()->GetCharacter(LastToTrain);
    Game.Ended(Game.Get<CharacterService>()->Train(*hero, Cap)).Wait();
    ASSERT_EQ(hero->Level(), Cap);
    Play().Wait(1);
    EXPECT_FALSE(TabHasBadge("Roster"));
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
