#include <gmock/gmock.h>

#include "data/ArmoryState.h"
#include "data/time/TimeUtil.h"
#include "game/shell/home/mail/InGameMessageService.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/BattleItemModel.h"
#include "stand-in/platform/Mail.h"
#include "tests/game/shell/home/kit/Resident.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Mail : Resident {
    /// With only these in the inbox, the last on top.
    void OpenWith(std::vector<LooseMap> contents) {
        // The inbox is emptied first, so the welcome mails do not disturb the counts. The contents
        // are sent in their order, which puts the last one on top.
        StartWith({}, [contents](StandIn::Call& call) {
            call.Own<StandIn::Mailbox>().Messages.clear();
            for (const LooseMap& content : contents)
                StandIn::SendMail(call, call.AccountId, {.Content = content});
        });
        Play().Tap("MainHubView/Mail");
        // Needs at least one mail that can be shown, or this wait has nothing to end it.
        Play().WaitFor("MailBoxView/MailItemView");
        Game.WaitForAnswers();
    }
    // A mail without a reward. The two url values choose what its button does; empty ones serve
    // for a mail that is just to be read.
    static LooseMap News(const char* urlType, const char* url) {
        return {{"type", 0}, {"coppa", true}, {"title", "News"}, {"urlType", urlType}, {"url", url}};
    }

    const std::string Gems{PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems)};
};

TEST_F(Mail, ANewPlayerCollectsTheWelcomeGiftAndTheNewsStayAsRead) {
    Game.Start();
    // Two mails wait: the gift and the news. Tapping earlier could open the mailbox before the
    // poll has brought them.
    Play().WaitUntil("the poll has come",
                     [&] { return AtHome<InGameMessageService>()->WaitingCount() == 2; });
    const std::int64_t gems = Amount("gems");
    Play().Tap("MainHubView/Mail");
    Play().WaitFor("MailBoxView/Media");
    Picture("home/mail");
    Play().Tap("MailBoxView/ClaimAll");
    Play().Tap("RewardPopupView/Confirm");
    EXPECT_EQ(Amount("gems"), gems + 100);
    // The gift goes once it is claimed. The news stay in the list but no longer count as waiting,
    // which is why the count is 0 after the return to the hub.
    EXPECT_EQ(Play().Count("MailBoxView/MailItemView"), 1);
    EXPECT_FALSE(Play().Sees("MailBoxView/ClaimAll"));
    Settle();
    Play().Back();
    WaitForHub();
    Play().WaitUntil("nothing waits", [&] { return AtHome<InGameMessageService>()->WaitingCount() == 0; });
    EXPECT_TRUE(Play().Sees("TopBarView/Portrait"));
    ExpectTheServersAmounts();
}

TEST_F(Mail, WhatComesWhileTheMailboxIsOpenHasBeenReadThere) {
    // The first one's mark is lost, and sent again.
    Game.Server.Faults.Refuse("c.mr");
    OpenWith({News("external", "https://example.org")});
    OnServer([](StandIn::Call& call) { StandIn::SendMail(call, call.AccountId, {.Content = News("", "")}); });
    // Fetches at once instead of waiting for the next poll, so that the second mail arrives while
    // the mailbox is still open.
    AtHome<InGameMessageService>()->FetchInGameMessages();
    Play().WaitUntil("it has come", [&] { return Play().Count("MailBoxView/MailItemView") == 2; });
    Play().Back();
    WaitForHub();
    // Gives a wrong badge the time to appear.
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("MainHubView/Mail/Badge"));
}

TEST_F(Mail, AClaimThatIsAnsweredAfterTheMailboxHasClosedPaysOnce) {
    // Adds up to 15 gems in one reward: 10 + 5. The amount "7" is a string and is not counted, and
    // the gap at number 3 does not keep number 4 from being read.
    OpenWith({{{"type", 2},
               {"res1", Gems},
               {"amo1", 10},
               {"res2", Gems},
               {"amo2", "7"},
               {"res4", Gems},
               {"amo4", 5}}});
    EXPECT_EQ(Play().Count("MailItemView/Rewards/RewardComponent"), 1);
    EXPECT_THAT(Play().TextOf("MailItemView/Rewards/RewardComponent"), HasSubstr("15"));
    const std::int64_t gems = Amount("gems");
    // The answer is held back until ReleaseAll, so both taps and the leaving of the mailbox fall
    // between the claim and its answer. The amount must then rise by 15, not by 30.
    Game.Server.Faults.Hold("hv.social.inGameMessageClaim");
    Play().Tap("MailItemView/Claim");
    Play().Tap("MailItemView/Claim");
    WaitUntilSent("hv.social.inGameMessageClaim");
    Ways()->Leave(HomeScreen::Mailbox);
    Game.Server.Faults.ReleaseAll();
    WaitForAmount("gems", gems + 15);
    WaitForHub();
    ExpectTheServersAmounts();
}

TEST_F(Mail, ABattleItemThatIsNewToThePlayerIsHisAtOnce) {
    StartWith({}, [](StandIn::Call& call) {
        // Taken from the armory before the start, so the claim has to create the item in the model
        // and not just raise its count.
        call.Own<ArmoryState>().BattleItems.Remove("depth-charge");
        call.Own<StandIn::Mailbox>().Messages.clear();
        StandIn::SendMail(call, call.AccountId,
                          {.Content = {{"type", 2}, {"res1", "depth-charge"}, {"amo1", 2}}});
    });
    Play().Tap("MainHubView/Mail");
    Play().Tap("MailItemView/Claim");
    Play().WaitFor("RewardPopupView");
    const auto item = Game.Get<ArmoryModel>()->GetBattleItem("depth-charge");
    ASSERT_TRUE(item);
    EXPECT_EQ(item->AmountOwned(), 2);
}

TEST_F(Mail, EveryKindShowsWhatItHasAndWhatCannotBeReadIsLeftOut) {
    // Four of these seven are shown. Type 9, the one without a type and the one for another
    // country are left out.
    OpenWith({{{"type", 1}, {"coppa", true}, {"previewImg", "Pictures/korvash.pvr"}, {"vid", "trailer.mp4"}},
              {{"type", 3}, {"reward", "level-up"}},
              {{"type", 5}, {"coppa", true}, {"message", "IDS_MAIL_TITLE"}, {"url", "https://example.org"}},
              {{"type", 9}},
              {{"title", "no type"}},
              {{"type", 0}, {"coppa", true}, {"countryCode", "elsewhere"}},
              {{"type", 4}, {"rank", 7}, {"message", "Rank {0} :-{"}, {"res1", Gems}, {"amo1", 1}}});
    Play().WaitFor("MailItemView/Play");
    EXPECT_EQ(Play().Count("MailBoxView/MailItemView"), 4);
    // The rank fills {0}, and the single brace at the end stays as text instead of spoiling the
    // format.
    EXPECT_EQ(Play().TextOf("MailItemView/Collapsed"), "Rank 7 :-{");
    EXPECT_EQ(Play().Count("MailItemView/Claim"), 1);
    EXPECT_EQ(Play().Count("MailItemView/ShopNow"), 1);
    EXPECT_FALSE(Play().Sees("MailItemView/Go"));

    const std::int64_t gems = Amount("gems");
    Play().Tap("MailBoxView/ClaimAll");
    // One gem is the rank mail's; the other 25 come from what else ClaimAll collects.
    WaitForAmount("gems", gems + 26);
    Game.WaitUntilStarted();
    // Each lets the message come any number of times, even none, but allows no other error beside
    // it.
    EXPECT_THAT(Game.TakeErrors(), testing::Each(HasSubstr("Unsupported mail type id: 9")));
    Game.Quit();
    Game.TakeErrors();
}

TEST_F(Mail, OneThatRunsOutLeavesTheOpenMailboxAndTheTownsBadge) {
    constexpr auto Expires = "MailItemView/Expiry";
    StartWith({}, [this](StandIn::Call& call) {
        call.Own<StandIn::Mailbox>().Messages.clear();
        StandIn::SendMail(call, call.AccountId,
                          {.Content = {{"type", 2}, {"res1", Gems}, {"amo1", 10}},
                           .DateExpires = call.Now + 2 * TimeUtil::HoursToMsLong});
    });
    Play().WaitFor("MainHubView/Mail/Badge");
    Play().Tap("MainHubView/Mail");
    Play().WaitFor(Expires);
    const std::string before = Play().TextOf(Expires);
    // The mail lasts 120 minutes. After 90 the countdown must have changed; with 31 more it is
    // 121, and the mail has to leave the open mailbox without a tap.
    Game.PassTime(std::chrono::minutes(90));
    Play().WaitUntil("the countdown goes on", [&] { return Play().TextOf(Expires) != before; });
    Game.PassTime(std::chrono::minutes(31));
    Play().WaitFor("MailBoxView/NoMail");
    EXPECT_FALSE(Play().Sees("MailBoxView/ClaimAll"));
    Play().Back();
    WaitForHub();
    EXPECT_FALSE(Play().Sees("MainHubView/Mail/Badge"));
}

TEST_F(Mail, ASurveyGetsTheAccountsId) {
    OpenWith({News("survey", "https://example.org/ask")});
    Play().Tap("MailItemView/Go");
    // The id is added as a query to an address that has none yet.
    EXPECT_THAT(Game.OpenedLinks,
                ElementsAre("https://example.org/ask?accountId=" + std::to_string(Game.AccountId())));
}

TEST_F(Mail, ALinkStartsNoOtherProgram) {
    OpenWith({News("external", "file:///bin/sh")});
    Play().Tap("MailItemView/Go");
    // A file address is dropped even though the mail calls it external.
    EXPECT_THAT(Game.OpenedLinks, testing::IsEmpty());
    Game.TakeErrors();
}

TEST_F(Mail, ALinkIntoTheGameLeavesTheMailbox) {
    OpenWith({News("ingame", "mirovantis://OfferShop/gems")});
    Play().Tap("MailItemView/Go");
    Play().WaitFor("OfferShopView");
    Settle();
    // One step back leads to the hub: the mailbox was left for the shop and does not lie beneath
    // it.
    Play().Back();
    WaitForHub();
    EXPECT_TRUE(Play().Sees("BottomNavigationBarView/Roster"));
}

}  // namespace
}  // namespace Havrel
