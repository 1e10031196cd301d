/*
 * Follows a friend's invitation from the making of the link to its completion, with one game
 * object playing both accounts in turn. The inviter makes the link, then the game starts on an
 * emptied device with that link as its launch address and so becomes the friend. The friend's
 * progress is read on the client and the inviter's on the server, where the friend moves from
 * pending to eligible. A made-up link must be reported without keeping the game from starting.
 */
#include <gmock/gmock.h>

#include "data/InviteEventInfo.h"
#include "data/InviteLinkInfo.h"
#include "data/InviteProgressionInfo.h"
#include "data/InviteState.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/invites/InviteManager.h"
#include "models/state/PlayerStateService.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

struct Invites : Resident {
    // Needs a running game and a present invitation event; without one, `at` throws.
    std::string MakeLink() {
        const auto event =
            Game.Get<FimbrelService>()->GetEvents<FriendInviteEvent>(Temporality::Present).at(0);
        return Game
            .Ended(Game.Get<InviteManager>()->CreateLink(std::string(GetTrackingId(event->TrackingId))))
            .Result();
    }
    // The order counts: the game quits before its files go, their loss makes the next start create
    // a new account, and the address has to be set by then.
    void StartOnANewDeviceWith(std::string link) {
        Game.Quit();
        std::filesystem::remove_all(Game.Device());
        Game.LaunchAddress = std::move(link);
        Game.Start();
    }
    // Returns a copy, as the state belongs to the server's call. An account without a link makes
    // `at` throw.
    InviteLinkInfo LinkOf(std::int64_t account) {
        return Game.Server.Run(account, [](StandIn::Call& call) {
            return *call.Own<InviteState>().Events.at(0)->GeneratedInvitations.at(0);
        });
    }
    std::shared_ptr<const InviteProgressionInfo> Progress() {
        return Game.Get<PlayerStateService>()->Get<InviteState>()->ProgressionInfo;
    }
};

TEST_F(Invites, AFriendWhoCameByTheLinkCountsFromTheEventsLevelOn) {
    Game.Start();
    // Taken now, because after the change of device AccountId is the friend's.
    const std::int64_t inviter = Game.AccountId();
    const std::string link = MakeLink();
    EXPECT_EQ(MakeLink(), link);

    StartOnANewDeviceWith(link);
    Play().WaitUntil("the link is registered", [&] { return Progress() != nullptr; });
    EXPECT_THAT(LinkOf(inviter).PendingInvitees, ElementsAre(Game.AccountId()));

    // The experience is that of level 5, while the last claimed index, 3, stands for level 4.
    const int xp = GetCumulativeXpForLevel(*Game.Get<IDatabaseService>()->GetConfig<PlayerLevelConfig>(), 5);
    OnServer([xp](StandIn::Call& call) {
        call.Own<ResourceState>().Resources.Set(Xp, xp);
        call.Own<PublicPlayerState>().LastClaimedLevelIndex = 3;
    });
    // Without the address, the completion has to come from the stored progress and not from
    // opening the link again.
    Game.LaunchAddress.clear();
    Game.ShowsShellPopups = true;
    const char* const complete = "hv.invite.completeLink";
    Game.Server.Faults.Refuse(complete);
    Game.Start();
    Play().WaitUntil("it is refused", [&] { return Game.Server.Journal.Count(complete) == 1u; });
    // Others' news have it tried again, for a player who plays.
    Play().TapAt({1, 1});
    Game.PassTime(std::chrono::minutes(3));
    Play().WaitUntil("the link is completed", [&] { return Progress()->Completed; });
    // One error means that only the refusal was reported and the later try went through.
    EXPECT_EQ(Game.TakeErrors().size(), 1u);
    EXPECT_THAT(LinkOf(inviter).EligibleInvitees, ElementsAre(Game.AccountId()));
}

TEST_F(Invites, ALinkOfNobodyIsReportedAndTheGameStarts) {
    Game.LaunchAddress = "mirovantis://invite/friendRequest/made-up";
    Game.Start();
    std::vector<std::string> errors;
    // TakeErrors empties the list, so the condition keeps what it took for the check below.
    Play().WaitUntil("it is reported", [&] { return !(errors = Game.TakeErrors()).empty(); });
    EXPECT_THAT(errors, ElementsAre(testing::HasSubstr("Received a friend invite error")));
    EXPECT_FALSE(Progress());
}

}  // namespace
}  // namespace Havrel
