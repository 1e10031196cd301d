#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/CharacterState.h"
#include "data/GearSet.h"
#include "data/GearSlot.h"
#include "data/RosterState.h"
#include "game/services/economy/characters/CharacterService.h"
#include "game/shell/home/mail/InGameMessageService.h"
#include "models/notifications/IBadges.h"
#include "models/state/PlayerStateService.h"
#include "stand-in/platform/Mail.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

struct Badges : Resident {
    // The second test leaves this character one level short, the third one piece of gear short.
    static constexpr const char* LastToTrain = "9i4x4g3u";

    // Looks once, without waiting. Callers that expect a change have to repeat it in a WaitUntil.
    bool TabHasBadge(const std::string& tab) {
        return Play().Sees("BottomNavigationBarView/" + tab + "/InGameNotificationBlip");
    }
};

TEST_F(Badges, TheRostersFollowsWhatThePlayerCanPayFor) {
    StartAtLevel(10, [](StandIn::Call& call) {
        auto& held = call.Own<ResourceState>().Resources;
        // Walks over a copy, because Set changes the collection that is being read.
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
    // The model counts the heroes who can be trained, five here, while the tab shows a single blip
    // however many there are.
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
        // With plenty of credits and tonics, the level is what decides. At a cap of 3 everyone
        // stands at 3 but this one, at 2, so a single training uses up the last reason for the
        // badge.
        for (const auto& [uid, hero] : call.Own<RosterState>().CharacterStates)
            hero->Level = uid == LastToTrain ? Cap - 1 : Cap;
    });
    Play().WaitUntil("the tab has one", [&] { return TabHasBadge("Roster"); });
    const auto hero = Game.Get<RosterModel>()->GetCharacter(LastToTrain);
    Game.Ended(Game.Get<CharacterService>()->Train(*hero, Cap)).Wait();
    ASSERT_EQ(hero->Level(), Cap);
    // The badge gets a second to go out, and is then looked at once.
    Play().Wait(1);
    EXPECT_FALSE(TabHasBadge("Roster"));
}

TEST_F(Badges, TheRostersComesWithTheLastPieceOfGearAndWithARecruitWhoCanBeTrained) {
    constexpr int Cap = 3;
    // Filled in on the server and used by the game at the end to claim the mail. Until then, 0
    // means that no mail has been sent, which also keeps the loop below to one.
    std::int64_t gift = 0;
    StartAtLevel(Cap, [&](StandIn::Call& call) {
        auto& held = call.Own<ResourceState>().Resources;
        for (const auto& [uid, amount] : std::decay_t<decltype(held)>(held)) {
            if (uid != Xp) held.Set(uid, 0);
        }
        held.Set(UidOf(call.Design(), "credits"), 100'000);
        held.Set(UidOf(call.Design(), "tonic-small"), 100);
        // Those not yet recruited keep their level, so that the one who joins at the end can still
        // be trained.
        for (const auto& [uid, hero] : call.Own<RosterState>().CharacterStates)
            if (hero->Recruited) hero->Level = Cap;

        const auto& slots = call.Design().Get<CharacterData>(LastToTrain)->GearSets.front()->GearSlots;
        auto& worn = call.Own<RosterState>().CharacterStates[LastToTrain]->GearItemsEquipped;
        // Every slot is filled except the first, and the piece for it is in the bag: one Equip
        // completes the set.
        worn.assign(slots.size(), true);
        worn[0] = false;
        held.Set(slots[0]->GearItem->Uid, 1);

        for (const auto& shards : call.Design().GetAll<CharacterShardResource>()) {
            // Skips heroes already recruited, so the mail carries one shard of the first character
            // the player lacks.
            if (gift != 0 || call.Own<RosterState>().CharacterStates[shards->Character.Uid]->Recruited)
                continue;
            gift = StandIn::SendMail(call, call.AccountId,
                                     {.Content = {{"type", 2}, {"res1", *shards->Uid}, {"amo1", 1}}});
        }
    });
    const auto waitForBadge = [&](bool isLit) {
        Play().WaitUntil(isLit ? "the tab has one" : "the tab has none",
                         [&] { return TabHasBadge("Roster") == isLit; });
    };
    const auto characters = Game.Get<CharacterService>();
    const auto hero = Game.Get<RosterModel>()->GetCharacter(LastToTrain);
    // The steps build on each other. A piece that could be put on does not light the tab; the
    // completed set does, going up a tier uses it up, and the new recruit lights it again.
    waitForBadge(false);
    ASSERT_TRUE(Game.Ended(characters->Equip(*hero, 0)).Result().IsDone());
    waitForBadge(true);
    ASSERT_TRUE(Game.Ended(characters->GoUpGearTier(*hero)).Result().IsDone());
    waitForBadge(false);
    ASSERT_TRUE(Game.Ended(AtHome<InGameMessageService>()->ClaimInGameMessages({gift})).Result().IsDone());
    waitForBadge(true);
}

TEST_F(Badges, TheMailShowsOnItsBuildingAndTheHubsTabUntilItIsDealtWith) {
    Game.Start();
    Play().WaitFor("MainHubView/Mail/Badge");
    EXPECT_TRUE(TabHasBadge("MainHub"));
    Play().Tap("MainHubView/Mail");
    Play().Tap("MailBoxView/ClaimAll");
    Play().Tap("RewardPopupView/Confirm");
    Play().Tap("BottomNavigationBarView/Close");
    // The badge sits on the hub, so it would count as gone while the hub is not shown. Waiting for
    // the hub first makes the next line mean something.
    WaitForHub();
    Play().WaitUntilGone("MainHubView/Mail/Badge");
}

}  // namespace
}  // namespace Havrel
