/*
 * Follows an invitation from the won mission that offers it, through the sharing of its link, to
 * the rewards for friends who have come. The share service keeps what it was given in Shared,
 * which the tests compare with the copied text and with the link the server made. Friends are
 * added directly on the server, so the popup is closed and opened again before their rewards are
 * claimed.
 */
#include <gmock/gmock.h>

#include "data/InviteEventInfo.h"
#include "data/InviteLinkInfo.h"
#include "data/InviteState.h"
#include "engine/ui/input/InputDevice.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/services/hub-events/IFriendInvites.h"
#include "game/services/invites/DisabledNativeShareService.h"
#include "game/shell/home/News.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

using FriendInvites = Resident;

TEST_F(FriendInvites, TheFoundrysFirstWinOffersALinkAndFriendsWhoHaveComePayOnceInOrder) {
    StartAtLevel(10, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-foundry-1"); });
    OpenMap(Game);
    OpenChapter(Game, "node-foundry");
    TapOnMap(Game, "mission-foundry-1");
    Play().Tap("CampaignDetailedMissionNodePopupView/Start");
    Play().Tap("Recommend");
    Play().Tap("PreBattleView/Main");
    const std::string weakTeam = "ModalTwoChoicesTwoTextsPopupView/Secondary";
    // A weak team brings up a warning and any other goes straight into battle, which ends the home
    // context. Waiting for either keeps the test independent of the team's strength.
    Play().WaitUntil("it starts or warns", [&] { return Play().Sees(weakTeam) || !AHomeContext::Current(); });
    if (Play().Sees(weakTeam)) Play().Tap(weakTeam);
    WinBattle(Game);
    LeaveResults(Game);

    std::string copied;
    // Subscribed before the tap, since the text is copied in the course of sharing.
    InputDevice::Copied() += [&](const std::string& text) { copied = text; };
    Play().Tap("FriendInvitePopupView/Invite");
    const auto sheet = Game.Get<DisabledNativeShareService>();
    Play().WaitUntil("the link is shared", [&] { return !sheet->Shared.empty(); });
    EXPECT_EQ(copied, sheet->Shared[0].Body);
    EXPECT_THAT(Game.Popups.Modals.back().Description, testing::StartsWith(copied));
    OnServer([&](StandIn::Call& call) {
        InviteLinkInfo& link = *call.Own<InviteState>().Events.at(0)->GeneratedInvitations.at(0);
        EXPECT_THAT(sheet->Shared[0].Body, testing::EndsWith("\n" + link.ShortLink.value()));
        // Three friends join without the game being told.
        link.EligibleInvitees.insert(link.EligibleInvitees.end(), {77, 78, 79});
    });

    Play().Back();
    Play().WaitUntilGone("FriendInvitePopupView");
    // Gives the game time to ask the server again, so that the reopened popup knows of the
    // friends.
    Play().Wait(News::SecondsBetweenQuestions);
    AtHome<IFriendInvites>()->OpenFriendInvitePopup(
        Game.Get<HubEventStore>()->Find<FriendInviteHubEvent>("reinforcements"));
    const std::int64_t gems = Amount("gems");
    // Both taps go to the same item. The amount was noted before the loop, so the first reward
    // pays 100 gems and the second adds none.
    for (int chest = 0; chest < 2; ++chest) {
        Play().Tap("QuestRewardTrackItem[1]");
        Play().Tap("RewardPopupView/Confirm");
        EXPECT_EQ(Amount("gems"), gems + 100);
    }
    // A third tap must claim nothing. Settle lets a claim reach the server, if there were one,
    // before the journal is counted.
    Play().Tap("QuestRewardTrackItem[1]");
    Settle();
    EXPECT_EQ(Game.Server.Journal.Count("hv.invite.claimReward"), 2u);
    ExpectTheServersAmounts();
}

TEST_F(FriendInvites, ALinkIsSharedAlsoJustAfterASleep) {
    StartAtLevel(10, [](StandIn::Call& call) { WinMissionsBefore(call, "mission-foundry-2"); });
    AtHome<IFriendInvites>()->OpenFriendInvitePopup(
        Game.Get<HubEventStore>()->Find<FriendInviteHubEvent>("reinforcements"));
    Play().WaitFor("FriendInvitePopupView/Invite");
    Settle();
    // No frame runs while the hour passes, so the game meets it in one leap. The tap follows at
    // once, with no wait in which the game could recover first.
    Game.Frames().SetPaused(true);
    Game.PassTime(std::chrono::hours(1));
    Game.Frames().SetPaused(false);
    Play().Tap("FriendInvitePopupView/Invite");
    Play().WaitUntil("the link is shared",
                     [&] { return !Game.Get<DisabledNativeShareService>()->Shared.empty(); });
}

}  // namespace
}  // namespace Havrel
