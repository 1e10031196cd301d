/*
 * Plays through the player profile as a user would: level progress, titles and portraits,
 * settings, account linking, renaming and leaving. The fixture adds shortcuts to Resident that tap
 * inside the profile view or its editor, and the tests then compare the texts on screen with the
 * models behind them. Replies can be held or refused through the game's server to test slow and
 * failing calls. A second Game.Start() within a test acts as a restart and shows what was really
 * saved. Since taps and replies take effect over time, most steps wait for a condition before they
 * read a result.
 */
#include <gmock/gmock.h>

#include "data/MilestoneRequirement.h"
#include "data/NodeRequirement.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Slider.h"
#include "game/features/locator/LocatorView.h"
#include "game/features/profile/ProfileTemplates.h"
#include "game/features/profile/editor/UnlockConditionText.h"
#include "game/features/support-desk/RecordingSupportDesk.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/notifications/IBadges.h"
#include "models/profile/PlayerInfoModel.h"
#include "tests/game/shell/home/kit/Resident.h"
#include "tests/game/ui/widgets/kit/Gallery.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The late-reply test holds, awaits and releases the call under this one name; the three must
// match, or it would wait for a call that nobody holds.
const std::string Equip = "hv.player.titlePortraitEquip";

// Tap and Edit put the view's name in front, so paths in the tests are relative: Tap for the
// profile, Edit for the editor that opens over it. TitleShown reads the screen and Player the
// model, which lets a test check either side.
struct Profile : Resident {
    void Open() {
        Play().Tap("TopBarView/Portrait");
        Play().WaitFor("PlayerProfileView");
        Settle();
    }
    void OpenSettings() {
        Open();
        Tap("Tabs/Settings");
    }
    void Tap(const std::string& path) { Play().Tap("PlayerProfileView/" + path); }
    void Edit(const std::string& path) { Play().Tap("PlayerProfileEditorView/" + path); }
    void WaitUntilEditorIsGone() {
        Play().WaitUntilGone("PlayerProfileEditorView");
        Settle();
    }
    PlayerInfoModel& Player() { return *Game.Get<PlayerInfoModel>(); }
    std::string TitleShown() { return Play().TextOf("PlayerProfileView/Identity/Title"); }
};

TEST(ProfileGallery, ShowsAllTemplates) { ShowInGallery(ProfileTemplates()); }

TEST_F(Profile, ShowsHowFarTheLevelHasCome) {
    // Filled in by the callback, which therefore has to run before StartAtLevel returns. The
    // player gets the total for level 4 plus 7, so the screen must show 7 and not the total. If
    // the level needed 200, the text would be "7/200" and the slider would stand at 0.035.
    int needed = 0;
    StartAtLevel(4, [&](StandIn::Call& call) {
        const auto config = call.Design().GetConfig<PlayerLevelConfig>();
        needed = GetRequiredXpForLevel(*config, 4);
        call.Own<ResourceState>().Resources.Set(Xp, GetCumulativeXpForLevel(*config, 4) + 7);
    });
    Open();
    Picture("profile/profile");
    EXPECT_EQ(Play().TextOf("PlayerProfileView/Xp"), fmt::format("7/{}", needed));
    EXPECT_EQ(Play().TextOf("PlayerProfileView/NextLevel"), "5");
    EXPECT_FLOAT_EQ(Play().Get("PlayerProfileView/Portrait/Progress").GetComponent<Slider>()->Value(),
                    7.f / static_cast<float>(needed));
    Play().Back();
    WaitForHub();
}

TEST_F(Profile, ANewTitleIsSeenPickedAndWornAlsoAfterARestart) {
    StartAtLevel(4);
    const std::string nightWatch = UidOf("title-night-watch");
    // Makes sure that there is something unseen to begin with. Otherwise the wait for zero below
    // would succeed at once and prove nothing.
    ASSERT_GT(AtHome<IBadges>()->Count(Badge::Titles).DefaultNotifications, 0);
    Open();
    Tap("ChooseTitle");
    Edit(nightWatch);
    Picture("profile/titles");
    // The badges clear while the editor is still open and before anything is saved, so seeing a
    // title doesn't depend on picking it.
    Play().WaitUntil("they are seen",
                     [&] { return AtHome<IBadges>()->Count(Badge::Titles).DefaultNotifications == 0; });
    // The title picked on the other tab has to survive the change of tab, as one Save covers both
    // picks.
    Edit("Tabs/Portraits");
    Edit(UidOf("portrait-feskel"));
    Picture("profile/portraits");
    Edit("Save");
    WaitUntilEditorIsGone();
    EXPECT_EQ(TitleShown(), "Night Watch");

    Game.Start();
    EXPECT_EQ(Player().CurrentTitleEquipped(), nightWatch);
    EXPECT_EQ(Player().CurrentPortraitEquipped(), UidOf("portrait-feskel"));
    EXPECT_EQ(AtHome<IBadges>()->Count(Badge::Titles).DefaultNotifications, 0);
}

TEST_F(Profile, TheBackKeyDropsThePicksAndALateReplyClosesNothingElse) {
    StartAtLevel(4);
    Open();
    const std::string before = TitleShown();
    Tap("ChooseTitle");
    Edit(UidOf("title-night-watch"));
    Play().Back();
    WaitUntilEditorIsGone();
    EXPECT_EQ(TitleShown(), before);

    Tap("ChooseTitle");
    Edit(UidOf("title-night-watch"));
    // Has to be set before Save, so that the reply is still outstanding when the editor is closed
    // and a second one opened.
    Game.Server.Faults.Hold(Equip);
    Edit("Save");
    WaitUntilSent(Equip);
    Edit("Close");
    WaitUntilEditorIsGone();
    Tap("ChooseTitle");
    Edit("Tabs/Portraits");
    Game.Server.Faults.Release(Equip);
    // Closing the editor after Save doesn't take the request back: the title is still put on once
    // the reply arrives.
    Play().WaitUntil("the title is worn",
                     [&] { return Player().CurrentTitleEquipped() == UidOf("title-night-watch"); });
    // Gives whatever the reply set off time to finish; read any sooner, the views could look right
    // just because nothing had happened yet.
    Settle();
    EXPECT_EQ(Views().back(), "PlayerProfileEditorView") << "It isn't the one that has asked.";
}

TEST_F(Profile, ALinkOpensTheSettingsWhoseSwitchesLast) {
    // The address is read at the start, so it is set before it and cleared before the second one,
    // which then is an ordinary launch. SfxEnabled is checked as the switch that nobody touched.
    Game.LaunchAddress = "mirovantis://PlayerProfile/Settings";
    Game.Start();
    Tap("Music");
    Tap("PowerSaver");
    Picture("profile/settings");
    Game.LaunchAddress.clear();
    Game.Start();
    const GameSettings::Values& settings = Game.Get<GameSettings>()->Settings;
    EXPECT_FALSE(settings.MusicEnabled);
    EXPECT_TRUE(settings.SfxEnabled);
    EXPECT_TRUE(settings.PowerSaverEnabled);
}

TEST_F(Profile, TheSettingsLinkTheAccountAndLeadToTextsAndHelp) {
    Game.Start();
    OpenSettings();
    // The order matters: the first tap links the account and changes the caption to "Sign out of",
    // the second unlinks it and brings back "Link with".
    for (const char* const caption : {"Sign out of", "Link with"}) {
        Tap("Facebook");
        Play().WaitUntil(caption,
                         [&] { return Play().TextOf("PlayerProfileView/Facebook").starts_with(caption); });
    }
    Tap("Terms");
    Tap("Credits");
    // ElementsAre also checks the order and number, so each button must have opened exactly one
    // page.
    EXPECT_THAT(Game.OpenedLinks,
                ElementsAre("https://example.com/terms", testing::EndsWith("/Credits/credits.html")));
    Tap("Help");
    Play().Tap("ModalTwoChoicesPopupView/Primary");
    EXPECT_EQ(Game.Get<RecordingSupportDesk>()->Shown.size(), 1u);
    EXPECT_EQ(Game.Popups.Modals.back().Title, "Help and support") << "where nobody answers";
}

TEST_F(Profile, ALinkIsMadeOnceHoweverOftenHeTaps) {
    Game.Start();
    OpenSettings();
    Tap("Facebook");
    // The position is taken once and tapped blindly, whatever the button shows by then. With the
    // first tap that makes seven within about 0.6 seconds; a later one that got through could send
    // another call or sign out again.
    const Vector2 button = Play().CenterOf("PlayerProfileView/Facebook");
    for (int tap = 0; tap < 6; ++tap) {
        Play().TapAt(button);
        Play().Wait(0.1);
    }
    Play().Wait(2);
    EXPECT_THAT(Play().TextOf("PlayerProfileView/Facebook"), testing::StartsWith("Sign out"));
    EXPECT_EQ(Game.Server.Journal.Count("c.ef"), 1u);
}

TEST_F(Profile, ALinkThatFailsIsTriedAgainFromItsMessage) {
    Game.Start();
    OpenSettings();
    // The test never lifts the refusal, yet the second attempt is expected to succeed, so it
    // covers just the first call. Confirm in the message is what starts that attempt.
    Game.Server.Faults.Refuse("c.ef");
    Tap("Facebook");
    Play().Tap("ModalConfirmPopupView/Confirm");
    Play().WaitUntil("it is linked",
                     [&] { return Play().TextOf("PlayerProfileView/Facebook").starts_with("Sign out"); });
}

TEST_F(Profile, ANewNameShowsAtOnce) {
    StartAtLevel(5);
    Open();
    Tap("Rename");
    // In place of the random name that it suggests.
    Play().WaitFor("ChangeGamerIdPopupView/Alias/Input").GetComponent<InputField>()->SetText("Robin");
    Play().Tap("ChangeGamerIdPopupView/Confirm");
    Play().WaitUntil("the name shows", [&] {
        // The condition also acts: a confirmation that turns up during the wait is tapped away on
        // the next check. It isn't awaited by itself, so the test also passes if none appears.
        if (Play().Sees("ModalConfirmPopupView/Confirm")) Play().Tap("ModalConfirmPopupView/Confirm");
        return Play().TextOf("PlayerProfileView/GamerId").find("Robin") != std::string::npos;
    });
}

TEST_F(Profile, AnUnlockConditionReadsByItsKindAndFaction) {
    Game.Start();
    // Available only once the game has started, hence the Game.Start() above.
    Context& home = *AHomeContext::Current();
    MilestoneRequirement reputation;
    reputation.Amount = 30;
    const auto villain = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Villain);
    EXPECT_EQ(GetUnlockConditionText(&reputation, villain, home), "Reach 30 Infamy");
    EXPECT_EQ(GetUnlockConditionText(&reputation, "", home), "");
    // Without the villain faction the text depends on how the requirement is linked: Or names both
    // currencies with the same amount of 30.
    reputation.Link = RequirementLink::Or;
    EXPECT_EQ(GetUnlockConditionText(&reputation, "", home), "Reach 30 Pass Points or Infamy");
    EXPECT_EQ(GetUnlockConditionText(nullptr, "", home), std::nullopt);

    NodeRequirement node;
    node.NodeUid = "nowhere";
    EXPECT_EQ(GetUnlockConditionText(&node, "", home), "");
    // Takes the expected error out of the game's log and checks that it was the only one.
    EXPECT_THAT(Game.TakeErrors(), ElementsAre(HasSubstr("Node with UID nowhere can't be found.")));
}

TEST_F(Profile, IsLeftWithWhatLiesOverIt) {
    StartAtLevel(4);
    Open();
    Game.Get<NavigationManager>()->GoToView<LocatorView>();
    Play().WaitFor("LocatorView");
    // Leaves the profile while LocatorView still lies on top. Nothing closes that view separately,
    // so reaching the hub shows that both are gone.
    Ways()->Leave(HomeScreen::PlayerProfile);
    WaitForHub();
}

}  // namespace
}  // namespace Havrel
