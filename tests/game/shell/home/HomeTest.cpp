/*
 * Plays a started game and checks the hub, the two bars and the way player state reaches the
 * models. The fixture starts the game in its constructor, so each test meets a fresh one that is
 * already running. Tests act through taps and read the result off the views, or take a service
 * from the home context and call it directly. The last test goes below the views: it stores parts
 * of the state and asks the models about them.
 */
#include <gmock/gmock.h>

#include "data/InviteEventInfo.h"
#include "data/InviteLinkInfo.h"
#include "data/InviteState.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldState.h"
#include "data/TutorialState.h"
#include "data/constants/StaticDataUids.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/shell/home/HomeContext.h"
#include "game/shell/home/HomeNavigationController.h"
#include "game/shell/home/bars/BottomNavigationBarController.h"
#include "game/shell/home/bars/TopBarController.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::MatchesRegex;

constexpr auto FloatingText = "FloatingNotificationObject/Text";

struct Home : testing::Test {
    Home() { Game.Start(); }

    // Looks in the child context of home, which has to exist by then, so call it after the start.
    // What is bound for the whole game comes from Game.Get instead.
    template <class Service>
    Ref<Service> Get() {
        return AppContext::Binder()->FindChildContext<HomeContext>()->GetBinding<Service>();
    }
    Driver& Play() { return Game.Play(); }

    TestGame Game;
};

TEST_F(Home, TheStartEndsInTheHubWhoseLockedBuildingsSayWhy) {
    Play().Wait(0.5);
    Play().SavePicture("home/hub");
    EXPECT_FALSE(Play().Sees("SplashScreenView"));
    EXPECT_TRUE(Play().Sees("MainHubView/Guild/Lock"));
    EXPECT_FALSE(Play().Sees("MainHubView/Mail/Lock"));

    Play().Tap("MainHubView/Guild");
    Play().Wait(0.3);
    Play().SavePicture("home/locked");
    EXPECT_THAT(Play().TextOf(FloatingText), HasSubstr("5"));
    // Comes some 0.3 seconds after the first tap, while its text still floats. A second locked
    // building must not put another text on top of it.
    Play().Tap("MainHubView/Pvp");
    EXPECT_EQ(Play().Count(FloatingText), 1) << "within a second of the first";
    Play().WaitUntilGone(FloatingText);

    Play().Back();
    Play().WaitFor("ModalTwoChoicesOverloadingPopupView");
}

TEST_F(Home, UnsavedChangesAreOnlyLeftOnceConfirmed) {
    std::string left;
    const auto bar = Get<BottomNavigationBarController>();
    const auto push = [&](char name) {
        // The action runs later, on a tap, when push has long returned: name is therefore copied,
        // while left is shared with the test and outlives the bar's use of it.
        bar->SetBottomBarState(
            {.Layout = ButtonLayout::CloseButton, .BackAction = [&left, name] { left += name; }});
    };
    // The question belongs to the state that is on top when it is switched on, here a. State b
    // comes without it, so the first tap on Close runs b at once. The next taps meet a: Secondary
    // leaves left at "b", Primary runs a's action and makes it "ba".
    push('a');
    bar->ShowConfirmation(true);
    push('b');
    Play().Tap("BottomNavigationBarView/Close");
    EXPECT_EQ(left, "b") << "The changes are below.";

    std::vector<std::string> leftAfterAnswer;
    for (const std::string answer : {"Secondary", "Primary"}) {
        Play().Tap("BottomNavigationBarView/Close");
        Play().Tap("ModalTwoChoicesPopupView/" + answer);
        Play().WaitUntilGone("ModalTwoChoicesPopupView");
        leftAfterAnswer.push_back(left);
    }
    EXPECT_THAT(leftAfterAnswer, ElementsAre("b", "ba"));
    EXPECT_TRUE(Play().Sees("BottomNavigationBarView/Roster"));
}

TEST_F(Home, TheCountersFollowTheScreenAndTheResources) {
    using enum TopBarResourceEnum;
    EXPECT_THAT(Play().TextOf("TopBarView/Slot1/Amount"), MatchesRegex("[0-9]+/[0-9]+"));
    // None empties the first slot, while KeepSameResource leaves the second one to its coins.
    Get<TopBarController>()->SetTopBarResources(None, KeepSameResource, KeepSameResource);
    const std::string coins(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::SC_Credits));
    AmountsByUid amounts;
    amounts.Add(coins, 1250);
    Get<ResourceModel>()->ApplyResourceChanges(amounts, ClientContext::None, nullptr, nullptr, std::nullopt);
    EXPECT_FALSE(Play().Sees("TopBarView/Slot1/Amount"));
    EXPECT_EQ(Play().TextOf("TopBarView/Slot2/Amount"), "1250");
}

TEST_F(Home, WhoeverStoresAPartOfTheStateItsModelKnowsIt) {
    PlayerStateService& states = *Game.Get<PlayerStateService>();

    const auto invites = std::make_shared<InviteState>();
    const auto& info = invites->Events.emplace_back(std::make_shared<InviteEventInfo>());
    info->EventId = "reinforcements";
    // One eligible invitee on one link is what the event has to count as a progress of 1.
    info->GeneratedInvitations.emplace_back(std::make_shared<InviteLinkInfo>())->EligibleInvitees.resize(1);
    states.Set(invites);
    const auto event = Game.Get<HubEventStore>()->Find<FriendInviteHubEvent>("reinforcements");
    EXPECT_EQ(event->Model().CurrentProgress(), 1);

    const auto world = std::make_shared<LivingWorldState>(*states.Get<LivingWorldState>());
    // The copied world still shares its locations with the stored one. Without a copy of the
    // location too, the increment would change the stored object itself, and the check could pass
    // although Set had told the model nothing.
    auto& first = world->LocationStates.at(0);
    first = std::make_shared<LivingWorldLocationState>(*first);
    first->CurrentSectorIndex += 1;
    states.Set(world);
    EXPECT_EQ(Game.Get<LivingWorldModel>()->GetLocation(first->LocationUid)->CurrentSectorIndex(),
              first->CurrentSectorIndex);

    states.Set(std::make_shared<TutorialState>());
    EXPECT_FALSE(Game.Get<TutorialModel>()->IsTutorialCompleted(StaticDataUids::Tutorial::FtueMain));
}

}  // namespace
}  // namespace Havrel
