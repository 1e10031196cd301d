/*
 * Opens whole battles in a running game and checks what reaches the server and what the player
 * sees. The tests fill in a battle's details and data by hand, pass them to IContextSwitches, and
 * then drive the battle through taps on the view or directly through its model. The server has to
 * know its answer before the game asks, so the end handler is registered before the battle opens.
 * It stores the parsed end request in a variable that the test reads once the battle is over.
 */
#include <gmock/gmock.h>

#include "battle/rules/BattleController.h"
#include "battle/rules/BattleDesign.h"
#include "data/BattleConfig.h"
#include "data/BattleData.h"
#include "data/BattleEnemyData.h"
#include "data/BattleItemResource.h"
#include "data/BattleReportPayload.h"
#include "data/BattleResults.h"
#include "data/BattleSessionState.h"
#include "data/BattleUseBattleItemRequest.h"
#include "data/BattleUseBattleItemResponse.h"
#include "data/CharacterFactionData.h"
#include "data/CheckPvpBattleStateRequest.h"
#include "data/CheckPvpBattleStateResponse.h"
#include "data/FtueBattleDetails.h"
#include "data/FtueBattleEndResponse.h"
#include "data/GuildRaidBossBattleEndRequest.h"
#include "data/GuildRaidBossBattleEndResponse.h"
#include "data/KeepBattleLoopAliveRequest.h"
#include "data/KeepBattleLoopAliveResponse.h"
#include "data/Mission.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpBattleEndRequest.h"
#include "data/PvpBattleEndResponse.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/RaidBossBattleDetails.h"
#include "data/ResourceState.h"
#include "data/TeamsState.h"
#include "data/battles/PreBattlePayload.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle/entry/BattleOffer.h"
#include "game/services/pvp/PvPService.h"
#include "game/ui/navigation/switches/IContextSwitches.h"
#include "game/ui/portraits/PlainPortraits.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle-definitions/PvpBattleDataWrapper.h"
#include "models/battle-definitions/TakeMissionDefaults.h"
#include "models/battle/BattleModel.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/pvp/PvpModel.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/CharacterUtil.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "stand-in/game/Wallet.h"
#include "tests/app/kit/PlayBattle.h"

namespace Havrel {
namespace {

using StandIn::Call;
using testing::ElementsAre;

// The command name under which the server's journal counts battle ends.
const std::string End = "hv.battle.end";

/// Battles that are opened without their features' screens, against a server that only notes their ends.
class BattleKinds : public testing::Test {
protected:
    void SetUp() override { Game.Start(); }

    const IDatabaseService& Design() { return *Game.Get<IDatabaseService>(); }
    // Keeps the recruited characters in the order the roster returns them. The result serves as
    // the player's team, and OpenDuel uses it for the opponents too.
    std::vector<RosterModel::Character> Team() {
        std::vector<RosterModel::Character> team;
        for (const auto& [uid, character] : Game.Get<RosterModel>()->CharacterModels()) {
            if (character->IsRecruited()) team.push_back(character);
        }
        return team;
    }

    // The handler is registered for the base request, while Request names the kind the test
    // expects. The response is captured by value, but noted by reference, so the test sees the
    // request as soon as the handler has run.
    template <class Request>
    void AnswerEndWith(std::shared_ptr<const BattleEndResponse> response,
                       std::shared_ptr<const Request>& noted) {
        // Commands is changed under the server's own lock, which is held until this helper
        // returns.
        const std::lock_guard lock(Game.Server.Lock);
        Game.Server.Commands.AddText<BattleEndRequest>([response, &noted](Call&, std::string_view json) {
            // Reading through a pointer to the base class leaves the concrete class to the JSON.
            // RecordCast then narrows the result to the expected kind.
            noted = RecordCast<Request>(
                TirroSerializerInterop::ReadJson<std::shared_ptr<const BattleEndRequest>>(json));
            return TirroSerializerInterop::WriteJson(response);
        });
    }

    // Opens the raid at its first tier with only healthLeft remaining on the boss. The same number
    // goes into the payload and the data wrapper, so the offer's details and the battle itself
    // start from one state.
    BattlePlay& OpenRaid(int healthLeft, std::vector<BattleItemBattleViewPayload> items = {}) {
        AnswerEndWith(std::make_shared<GuildRaidBossBattleEndResponse>(), RaidEnd);
        RaidPrebattlePayload payload;
        // The defaults of an empty mission go in first, so the raid values set afterwards stand
        // whatever those defaults contain.
        TakeMissionDefaults(payload, Mission());
        payload.RaidBossProgressionData = Design().Get<GuildRaidBossProgressionData>("mx6bin8p");
        payload.CurrentTierHealthLeft = healthLeft;
        payload.EventTrackingId = "raid-7";
        // Only the details are taken from the offer. The battle data is built separately, with 0
        // as the index of the tier to start at.
        Game.Get<IContextSwitches>()->GoToBattleContext(
            {MakeBattleOffer(payload, Design())->Details,
             std::make_shared<GuildRaidBossDataWrapper>(payload.RaidBossProgressionData, 0, healthLeft,
                                                        Design()),
             GetPlayerBattleCharacterBuilds(Team()), std::move(items)});
        return WaitForBattle(Game);
    }

    /// Against the player's own team.
    BattlePlay& OpenDuel(int secondsLeft) {
        // One profile plays two parts: it is the opponent's in the details and the player's own in
        // the server's answer to the end.
        const auto profile = std::make_shared<PvpPlayerProfile>();
        profile->League = DataReference(*Design().GetAll<PvpLeagueData>().front()->Uid);
        profile->PlayerTitle = profile->PlayerPortrait = DataReference("any");
        const auto response = std::make_shared<PvpBattleEndResponse>();
        response->PlayerLeague = profile->League;
        response->PvpProfile = profile;
        AnswerEndWith(response, DuelEnd);
        // The reply keeps its default values. It is registered before the duel opens because the
        // game sends these requests while the duel runs.
        Game.Server.Answer([](Call&, const KeepBattleLoopAliveRequest&, KeepBattleLoopAliveResponse&) {});

        const auto details = std::make_shared<PvpBattleDetails>();
        details->BattleUid = DataReference("duel");
        details->FactionUid =
            DataReference(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Villain)));
        details->OpponentProfile = profile;
        std::vector<std::shared_ptr<const ICharacterDataWrapper>> characters;
        // Both lists grow in the same step, so an index means the same character in
        // OpponentCharacters and in characters.
        for (const auto& character : Team()) {
            const auto enemy = std::make_shared<BattleEnemyData>();
            enemy->EnemyCharacterRef = DataReference(character->Uid());
            details->OpponentCharacters.push_back(enemy);
            characters.push_back(character->Data());
        }
        const auto data = std::make_shared<PvpBattleDataWrapper>(
            details->OpponentCharacters, Design(), PvPService::GetLeagueBackground(), characters, false);
        data->BattleLoopUuid = "loop-1";
        // The time left equals the limit, so the duel starts with a full clock. The wrapper counts
        // in milliseconds: 300 seconds become 300000.
        data->TimeLeftInMilliseconds = data->TimeLimitInMilliseconds = secondsLeft * 1000;
        Game.Get<IContextSwitches>()->GoToBattleContext(
            {details, data, GetPlayerBattleCharacterBuilds(Team())});
        return WaitForBattle(Game);
    }

    // Members are destroyed in reverse order, so Game goes first and these two, which the server's
    // handlers refer to, outlive it. Keep them declared above Game.
    std::shared_ptr<const GuildRaidBossBattleEndRequest> RaidEnd;
    std::shared_ptr<const PvpBattleEndRequest> DuelEnd;
    TestGame Game;
};

// Damage is reported per tier, in the order fought. The first boss enters with 40 health left and
// falls, which gives 40 and not its full health; the second is left 3500 below its maximum, which
// gives 3500.
TEST_F(BattleKinds, ARaidReportsTheDamageToEachTierFought) {
    BattlePlay& battle = OpenRaid(40);
    Game.Play().Tap("AutoPlay");
    Game.Play().WaitUntil("the next boss has come", [&] { return battle.Model.CurrentPhaseIndex() == 1; });
    // Autoplay is switched off and the battle waited for before the health is set, since a move
    // still under way could change it afterwards.
    battle.ToggleAutoplay(false);
    WaitForBattle(Game);
    StatModel& health = battle.Model.EnemyTeam.RaidBossMainPart()->Health();
    // The health is set from the maximum, which overwrites any damage autoplay has already done to
    // the second boss. The reported number therefore doesn't depend on how the gems fell.
    health.Set(health.Max() - 3500);

    LoseBattle(Game);
    ASSERT_TRUE(RaidEnd);
    EXPECT_THAT(RaidEnd->DamageDealtPerTier, ElementsAre(40, 3500));
    EXPECT_EQ(RaidEnd->EventTrackingId, "raid-7");
    LeaveResults(Game);
}

TEST_F(BattleKinds, ALostBattleThatOnlySomeMayFightProposesThose) {
    // The battle is copied before the restriction is added, so the entry in the shared design data
    // stays unchanged.
    const auto data = std::make_shared<BattleData>(*Design().Get<BattleData>("battle-siege"));
    data->BattleRestrictions = {DataReference("heroes-only")};
    const auto details = std::make_shared<FtueBattleDetails>();
    details->BattleUid = DataReference("battle-siege");
    details->MissionUid = "mission-incident-villain";
    details->FactionUid = DataReference(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Hero)));
    const auto response = std::make_shared<FtueBattleEndResponse>();
    response->MissionUid = details->MissionUid;
    // The suggestions shown after a defeat travel in the session of the end response, so the
    // answer carries those from the battle config.
    const auto session = std::make_shared<BattleSessionState>();
    session->DefeatSuggestions = Design().GetConfig<BattleConfig>()->DefeatSuggestions;
    response->BattleSession = session;
    std::shared_ptr<const BattleEndRequest> end;
    AnswerEndWith(response, end);
    Game.Get<IContextSwitches>()->GoToBattleContext(
        {details, std::make_shared<BattleDataWrapper>(data, Design(), BattleType::Campaign),
         GetPlayerBattleCharacterBuilds(Team())});
    WaitForBattle(Game);

    LoseBattle(Game);
    Game.Play().Wait(1);
    Game.Play().SavePicture("battle/defeat-with-proposals");
    const auto cards = Game.Play().Get("Proposals").GetComponentsInChildren<PortraitSmall>();
    // Without this check the loop below would pass even if no card were shown.
    EXPECT_FALSE(cards.empty());
    for (const PortraitSmall* const card : cards) {
        EXPECT_TRUE(card->Model()->IsRecruited());
        // The restriction admits heroes only, and the details name the hero faction, so each
        // proposed card has to match it.
        EXPECT_EQ(card->Model()->Data()->Faction()->Uid, details->FactionUid->Uid);
    }
}

TEST_F(BattleKinds, AnItemIsTakenOffWhenTheServerHasAnswered) {
    const auto all = Design().GetAll<BattleItemResource>();
    // The search result is dereferenced at once, so the design data must contain an item that
    // targets the board.
    const auto data = *std::ranges::find(all, BattleItemTargetType::Board, &BattleItemResource::TargetType);
    const auto item = Game.Get<ArmoryModel>()->GetBattleItem(*data->Uid);
    // The player owns two before the battle opens. The server's answer subtracts the requested
    // amount from the same two, so using one item leaves one.
    item->UpdateOwnedAmount(2);
    Game.Server.Answer(
        [](Call&, const BattleUseBattleItemRequest& request, BattleUseBattleItemResponse& response) {
            response.BattleItemUid = request.BattleItemUid;
            response.NewAmount = 2 - request.Amount;
            response.NewResourceAmounts.emplace().Set(request.BattleItemUid, response.NewAmount);
        });
    BattlePlay& battle = OpenRaid(5000, {BattleItemBattleViewPayload(item)});

    const auto pressItem = [&] {
        Game.Play().TapAt(Game.Play().CenterOf("Item0"));
        // A double click would only choose it.
        Game.Play().Wait(0.6);
    };
    // During autoplay a press on the item only brings up a notice. The single request counted at
    // the end shows that this press sent nothing.
    battle.ToggleAutoplay(true);
    pressItem();
    EXPECT_THAT(Game.Play().TextOf("FloatingNotificationObject/Text"), testing::HasSubstr("autoplay"));
    Game.Play().SavePicture("battle/item-in-autoplay");
    battle.ToggleAutoplay(false);
    WaitForBattle(Game);

    // The first press chooses the item and the second drops the choice again, so nothing is
    // selected afterwards.
    pressItem();
    pressItem();
    EXPECT_FALSE(battle.Model.BattleItemSelected);
    // The third press chooses it once more, and the tap on the board target then uses it.
    pressItem();
    Game.Play().Tap("ItemTargets/Board/Touch");
    // The owned amount goes from 2 to 1 through the server's answer, so the test waits for that
    // instead of checking right after the tap.
    Game.Play().WaitUntil("the answer has come", [&] { return item->AmountOwned() == 1; });
    EXPECT_EQ(Game.Server.Journal.Count("hv.battle.use.battleItem"), 1u);
}

TEST_F(BattleKinds, FleeingADuelDuringAutoplaySendsExactlyOneEnd) {
    BattlePlay& battle = OpenDuel(300);
    // The team that was saved last may be another.
    Game.Get<PlayerStateService>()->Get<TeamsState>()->FactionsTeams.clear();
    Game.Play().SavePicture("battle/duel");
    Game.Play().Tap("AutoPlay");
    // Fleeing while a cascade is running puts the end of the duel in the middle of a move, where
    // autoplay could still carry on.
    Game.Play().WaitUntil("gems fly", [&] { return battle.Model.IsCascadeActive(); });
    FleeBattle(Game);
    WaitForResults(Game);
    // The extra wait gives a second end request time to arrive, so that the count below would
    // catch it.
    Game.Play().Wait(5);

    EXPECT_EQ(Game.Server.Journal.Count(End), 1u);
    // A flight counts as a defeat but not as one by timeout.
    EXPECT_FALSE(DuelEnd->Results->BattleWon);
    EXPECT_FALSE(DuelEnd->LostByTimeout);
    // All five attackers are reported although the saved teams were cleared above, so the list
    // comes from the battle and not from the saved state.
    EXPECT_EQ(DuelEnd->AttackerTeam.size(), 5u);
    EXPECT_EQ(DuelEnd->EnemiesHpLeft.size(), 5u);
    EXPECT_TRUE(Game.Get<PvpModel>()->PostBattlePvpPlayerProfile());
}

// The clock runs on behind the pause menu. Of the 40 seconds, 32 pass in the explicit wait and the
// rest while waiting for the results, and one keep-alive request is expected in that time.
TEST_F(BattleKinds, ADuelIsKeptAliveAndRunsOutEvenWhilePaused) {
    OpenDuel(40);
    Game.Play().Tap("BattleView/Pause");
    Game.Play().Wait(32);
    WaitForResults(Game);
    EXPECT_EQ(Game.Server.Journal.Count("hv.pvp.keepBattleLoopAlive"), 1u);
    EXPECT_TRUE(DuelEnd->LostByTimeout);
    // Running out of time also closes the pause menu, which nobody has tapped away.
    EXPECT_FALSE(Game.Play().Sees("PauseMenu"));
}

TEST_F(BattleKinds, ADuelTakesItsTimeFromTheServerAfterTheGameWasAway) {
    BattlePlay& battle = OpenDuel(300);
    // The answer is in place before the pause, because the game asks for the state of the duel
    // when it comes back.
    Game.Server.Answer([](Call&, const CheckPvpBattleStateRequest&, CheckPvpBattleStateResponse& response) {
        response.IsBattleGoingOn = true;
        response.TimeLeft = 90'000;
    });
    Game.Frames().SetPaused(true);
    Game.Frames().SetPaused(false);
    // The clock starts at 300, so falling below 200 this soon can only come from the server's
    // 90000 milliseconds. The tolerance of one second covers the time that passes before the
    // check.
    Game.Play().WaitUntil("the clock is set", [&] { return battle.Model.TimeRemainingInSeconds < 200; });
    EXPECT_NEAR(battle.Model.TimeRemainingInSeconds, 90, 1);
}

}  // namespace
}  // namespace Havrel
