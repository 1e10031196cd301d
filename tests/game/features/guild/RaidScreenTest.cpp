#include <gmock/gmock.h>

#include "data/GuildRaidBossProgressionData.h"
#include "data/GuildState.h"
#include "data/RaidState.h"
#include "data/raids/RaidTiers.h"
#include "game/services/social/raid/GuildService.h"
#include "models/notifications/IBadges.h"
#include "stand-in/game/LiveEvents.h"
#include "tests/app/kit/PlayBattle.h"
#include "tests/game/features/guild/kit/GuildScreen.h"

namespace Havrel {
namespace {

struct RaidScreen : GuildScreen {
    /// From the preparation, also with a weak team.
    void StartFight() {
        Play().Tap("PreBattleView/Main");
        // The tap can end in two ways: a question lies over the preparation, or the preparation
        // closes. Waiting for either lets one helper serve strong and weak teams, and also a start
        // that is refused and leads back to the hall.
        Play().WaitUntil("it goes on", [&] {
            return Play().Sees("ModalTwoChoicesTwoTextsPopupView") || !Play().Sees("PreBattleView");
        });
        if (Play().Sees("ModalTwoChoicesTwoTextsPopupView"))
            Play().Tap("ModalTwoChoicesTwoTextsPopupView/Secondary");
    }
};

TEST_F(RaidScreen, EachDefeatedTierIsClaimedOnceWithItsOwnPopup) {
    StartInGuild(true);
    // Tier 1 falls to 3600 + 2400 = 6000, with Robin ahead. Tier 2 falls to 6000 + 6000 = 12000, a
    // tie in which Ann, who struck a second later, is expected on top. The last 50 leave tier 3 at
    // 23950 of 24000.
    HitBoss(AccountId(), 3600);
    HitBoss(Ann, 2400);
    HitBoss(AccountId(), 6000);
    Play().Wait(1);
    HitBoss(Ann, 6000);
    HitBoss(Ann, 50);
    Start();
    const auto rewardsOnBadge = [] {
        return AHomeContext::TryGet<IBadges>()->Count(Badge::Guild).CountNotifications;
    };
    // Two tiers wait to be claimed here, yet the badge counts them as one notification.
    Play().WaitUntil("the badge tells of a reward", [&] { return rewardsOnBadge() == 1; });
    OpenHall();
    // The first element spells out its type because the bare braces of the second give the
    // compiler nothing to deduce from.
    for (const auto& [tier, ranking] :
         {std::pair<std::string, std::vector<std::string>>("1", {"Robin", "Ann"}), {"2", {"Ann", "Robin"}}}) {
        // Both tiers use the same popup view, so its presence alone could still mean the one just
        // claimed; the number in the title tells them apart.
        Play().WaitUntil("the popup of tier " + tier + " shows", [&] {
            return Play().Sees("RaidBossClaimRewardPopupView") &&
                   Play().TextOf("RaidBossClaimRewardPopupView/Title").find(tier) != std::string::npos;
        });
        ExpectShown("RaidBossClaimRewardPopupView/Alias", ranking);
        ExpectShown("RaidBossClaimRewardPopupView/Score", {"100", "60"});
        Picture("claim");
        Play().Tap("RaidBossClaimRewardPopupView/Claim");
    }
    Play().WaitUntilGone("RaidBossClaimRewardPopupView");
    EXPECT_EQ(Shown("Raid/Health"), "23950/24000");
    Picture("raid");

    Play().Tap("Raid/RaidInfo");
    // The popup opens on tier 3, where only Ann has struck, so the other member has a dash for a
    // rank. Previous then leads to tier 2 with its two blows of 6000.
    ExpectShown("RaidBossInfoPopupView/Rank", {"1", "-"});
    Play().Tap("RaidBossInfoPopupView/Previous");
    ExpectShown("RaidBossInfoPopupView/Power", {"6000", "6000"});
    Picture("raid-damage");
    Play().Tap("RaidBossInfoPopupView/RewardsTab");
    ExpectShown("RaidBossInfoPopupView/Points", {"100", "60", "30", "10"});
    ExpectShown("RaidBossInfoPopupView/Ranks", {"Rank 1", "Rank 2 - 3", "Rank 4 - 10", "Rank 11+"});
    Picture("raid-rewards");
    Play().Back();
    Play().Tap("Raid/Rules");
    Picture("raid-rules");
    Play().Tap("RaidBossInstructionsPopupView/Confirm");

    GoTo(ContextId::MainHub);
    OpenHall();
    // Leaves a claimed popup time to turn up again, as the check below would otherwise pass too
    // early.
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("RaidBossClaimRewardPopupView"));
    EXPECT_EQ(rewardsOnBadge(), 0);
    EXPECT_EQ(Server.Journal.Count("hv.guild.claimRaidTierReward"), 2u);
}

TEST_F(RaidScreen, AFightCostsEnergyAndLeadsBackToTheHallWithTheBossHurt) {
    StartInGuild(false);
    OpenHall();
    const std::string energy = Shown("Raid/Energy");
    Play().Tap("Raid/Fight");
    Play().Tap("ObjectivesTab");
    EXPECT_EQ(Shown("BattleObjectivesSection/Lines"), "Deal as much damage as you can within 60 turns");
    Picture("pre-battle");
    StartFight();
    WaitForBattle(*this);
    Picture("battle");
    AutoplayBattle(*this);
    Picture("results");
    LeaveResults(*this);

    Play().WaitFor("GuildView");
    // 6000/6000 is the untouched first tier; polling allows for a hall that opens before the new
    // health has reached it.
    Play().WaitUntil("the boss is hurt", [&] { return Play().TextOf("Raid/Health") != "6000/6000"; });
    EXPECT_NE(Shown("Raid/Energy"), energy);
}

TEST_F(RaidScreen, TheBossOfEachTierEntersTheBattleWithTheHealthThatTheHallShows) {
    StartInGuild(false);
    Finish(Get<GuildService>()->GetGuildStorage(true));
    const IDatabaseService& design = ContentWithSmallRaids().Design();
    const auto raid = design.GetAll<GuildRaidBossProgressionData>().front();
    // Starting blow at -1234 makes the first hit stop 1234 short of felling its tier. That
    // remainder carries over, so later hits need no such correction.
    int reached = 0, health = 0, blow = -1234;
    for (const int tier : {1, 3, 4}) {
        SCOPED_TRACE(tier);
        for (; reached < tier; ++reached)
            blow += health = GetTierHealth(*raid, reached, design).value();
        Server.Run(AccountId(), [&](StandIn::Call& call) {
            // The index counts from zero, so tier - 1 is the tier being fought and those below it
            // count as claimed. Otherwise their reward popups would come up in the hall.
            call.Own<GuildState>().CurrentRaidState->NextTierToClaim = tier - 1;
        });
        HitBoss(Ann, std::exchange(blow, 0));
        Finish(Get<GuildService>()->GetGuildStorage(true));
        OpenHall();
        ExpectShown("Raid/Health", {fmt::format("1234/{}", health)});
        Play().Tap("Raid/Fight");
        StartFight();
        // This refers into the running battle, so it has to be read before the battle is fled.
        const auto& boss = *WaitForBattle(*this).Model.EnemyTeam.RaidBossMainPart();
        EXPECT_EQ(boss.Health().Current(), 1234);
        FleeBattle(*this);
        WaitUntilBattleIsLeft(*this);
        Play().WaitFor("GuildView");
    }
}

TEST_F(RaidScreen, NobodyPaysForABossThatOthersHaveBroughtDownWhileHeChoseHisTeam) {
    StartInGuild(false);
    OpenHall();
    const std::string energy = Shown("Raid/Energy");
    Play().Tap("Raid/Fight");
    Play().WaitFor("PreBattleView");
    // Fells tier 1 while the preparation is open, so the start that follows is turned down and the
    // hall shows tier 2 with the energy unspent.
    HitBoss(Ann, 6000);
    StartFight();
    EXPECT_EQ(Shown("FloatingNotificationObject/Text"), "Tier 1 has been brought down.");
    ExpectShown("Raid/Tier", {"Tier 2"});
    Picture("too-late");
    EXPECT_EQ(Shown("Raid/Energy"), energy);
    Play().Tap("Raid/Fight");
    StartFight();
    WaitForBattle(*this);
}

TEST_F(RaidScreen, FriendsWhoFightAtTheSameTimeLoseNoBlow) {
    StartInGuild(false);
    OpenHall();
    Play().Tap("Raid/Fight");
    Play().WaitFor("PreBattleView");
    HitBoss(Ann, 1000);
    StartFight();
    StatModel& boss = WaitForBattle(*this).Model.EnemyTeam.RaidBossMainPart()->Health();
    EXPECT_EQ(boss.Current(), 5000);
    // The player takes 5000 - 1000 = 4000 off the boss in his own battle. Ann's 5000 then fells
    // tier 1 on the server, so his damage counts against tier 2: 12000 - 4000 = 8000.
    boss.Set(1000);
    HitBoss(Ann, 5000);
    Play().WaitUntil("the tier has fallen", [&] {
        // Zero-based, so 1 stands for tier 2.
        return Get<GuildService>()->RaidModel.ActiveRaidBoss()->Result->CurrentTierZeroBased == 1;
    });
    LoseBattle(*this);
    LeaveResults(*this);
    Play().Wait(2);
    EXPECT_EQ(Shown("Raid/Health"), "8000/12000");
}

TEST_F(RaidScreen, EnergyThatHasComeBackIsThereWhenItWasPromised) {
    StartInGuild(false);
    constexpr std::string_view energy = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::GuildEnergy);
    Finish(Get<GuildService>()->GetGuildStorage(true));
    Server.Run(AccountId(), [&](StandIn::Call& call) { call.Own<ResourceState>().Resources.Set(energy, 0); });
    Start();
    OpenHall();
    Play().Tap("Raid/Fight");
    // A moment has already passed since the four hours began, hence 3h 59m.
    EXPECT_THAT(Shown("FloatingNotificationObject/Text"), testing::HasSubstr("3h 59m"));
    PassTime(std::chrono::hours(4));
    // Also when the answer that brings it is lost.
    Server.Faults.Hold("hv.guild.getBossStorage");
    Play().Tap("Raid/Fight");
    Play().WaitUntil("it has come back", [&] { return Server.Faults.IsHolding(); });
    Server.HangUp();
    Server.Faults.ReleaseAll();
    Play().WaitUntil("he is told", [&] { return !Popups.Modals.empty(); });
    Popups.Confirm();
    Play().WaitFor("PreBattleView");
}

TEST_F(RaidScreen, WhoHasJustJoinedFightsOnceTheRaidOfHisGuildHasCome) {
    StartInGuild(false);
    HitBoss(Ann, 6000);
    // Keeps the raid from arriving, so the hall has to open without it and offer no fight until
    // the release.
    Server.Faults.Hold("hv.guild.getBossStorage");
    OpenHall();
    Picture("just-joined");
    EXPECT_FALSE(Play().Sees("Raid/Fight"));
    Server.Faults.ReleaseAll();
    ExpectShown("Raid/Tier", {"Tier 2"});
    Play().Tap("Raid/Fight");
    Play().WaitFor("PreBattleView");
}

TEST_F(RaidScreen, WhoIsThrownOutDuringAFightHearsItAfterwards) {
    StartInGuild(false);
    OpenHall();
    Play().Tap("Raid/Fight");
    StartFight();
    WaitForBattle(*this);
    Kick(Ann, AccountId());
    Play().WaitUntil("he is out", [&] { return !Model().IsGuilded(); });
    // Gives the notice a chance to break into the battle, which it must not do; it is due only
    // once the results are left.
    Play().Wait(1);
    EXPECT_FALSE(Play().Sees("ModalConfirmPopupView"));
    AutoplayBattle(*this);
    LeaveResults(*this);
    Play().WaitFor("ModalConfirmPopupView");
    Picture("thrown-out");
    EXPECT_EQ(Dismiss(), "You are no longer a member of Early Larks.");
    Play().WaitFor("Main/Find");
}

TEST_F(RaidScreen, ABeatenRaidSaysSoAndWhenTheNextOneComes) {
    StartInGuild(false);
    OpenHall();
    Play().WaitFor("Raid/Fight");
    const IDatabaseService& design = SampleContent().Design();
    const auto raid = design.GetAll<GuildRaidBossProgressionData>().front();
    int tiers = 0;
    // GetTierHealth yields nothing past the last tier, which ends the loop and leaves the number
    // of tiers in tiers, also the number of the last one.
    for (; GetTierHealth(*raid, tiers, design); ++tiers)
        HitBoss(Ann, 1'000'000);
    ExpectShown("Raid/Tier", {"Beaten!"});
    EXPECT_THAT(Shown("Raid/Beaten"), testing::HasSubstr("next boss"));
    EXPECT_THAT(Shown("Raid/TimerComponent"), testing::StartsWith("Next in 4d"));
    EXPECT_FALSE(Play().Sees("Raid/Fight") || Play().Sees("Raid/Health"));
    Picture("raid-beaten");
    Play().Tap("Raid/RaidInfo");
    ExpectShown("RaidBossInfoPopupView/Tier", {fmt::format("Tier {}", tiers)});
}

TEST_F(RaidScreen, OneThatBeginsWhileTheHallIsOpenAppearsThere) {
    constexpr std::int64_t Wait = 120'000;
    // The raid can be fought from 120 s to 240 s, although its entry ends at 2 * 120 + 600 = 840
    // s: the last 600 s are closed to fights.
    constexpr std::int64_t RampDown = 600'000;
    Server.Run(0, [](StandIn::Call& call) {
        StandIn::Schedule& schedule = StandIn::ScheduleOf(call);
        const auto raid = std::ranges::find(schedule.Entries, "raid-korvash",
                                            [](const auto& entry) { return entry.Scheduled.Name; });
        // Copied before the removal, since raid points into the entries that Remove changes.
        const LooseValue data = raid->Scheduled.Data;
        schedule.Remove("raid-korvash");
        schedule.Add(LooseMap{{"event", "GuildRaidBossEvent"},
                              {"id", "raid-soon"},
                              {"start", StartOfTime + Wait},
                              {"end", StartOfTime + 2 * Wait + RampDown},
                              {"data", data}});
    });
    StartInGuild(false);
    OpenHall();
    Play().WaitFor("Raid/Inactive");
    EXPECT_FALSE(Play().Sees("Raid/Fight"));
    // Wait is in milliseconds, while the kit's call takes seconds.
    Play().Wait(Wait / 1000.0);
    Play().WaitFor("Raid/Fight");
    EXPECT_FALSE(Play().Sees("Raid/Inactive") || Play().Sees("Raid/NoRaids"));
    Play().Wait(Wait / 1000.0);
    Play().WaitFor("Raid/Inactive");
}

}  // namespace
}  // namespace Havrel
