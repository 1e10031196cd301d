/*
 * Tests single pieces of the battle feature without opening a battle on screen: game speed, speech
 * lines, offers, proposals after a defeat and restart requests. Where a piece needs battle data,
 * Thugs copies a battle from the design data and lets the test alter the copy before wrapping it.
 * The pieces are then called directly, in the order a battle would call them, and judged by their
 * return values or by the global time scale. The restart requests need no running game and are
 * tested without the fixture.
 */
#include <gmock/gmock.h>

#include "battle/rules/BattleController.h"
#include "battle/rules/BattleDesign.h"
#include "data/BattleConfig.h"
#include "data/BattleSpeechBubble.h"
#include "data/BattleSpeechBubbleSequence.h"
#include "data/FtueBattleRestartRequest.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/LivingWorldBattleEndResponse.h"
#include "data/MissionEventBattleDetails.h"
#include "data/MissionEventBattleRestartRequest.h"
#include "data/PhaseData.h"
#include "data/PvpBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/application/PlayerSettings.h"
#include "engine/loop/Time.h"
#include "game/features/battle/entry/BattleOffer.h"
#include "game/features/battle/play/BattleSpeedController.h"
#include "game/features/battle/play/SpeechBubbleController.h"
#include "game/features/battle/server/BattleRequests.h"
#include "game/features/battle/server/TeamRequirements.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle/BattleModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/LivingWorldPreBattlePayload.h"
#include "models/events/EventsModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "tests/app/kit/TestGame.h"
#include "tests/battle/rules/kit/SampleBattles.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class BattleParts : public testing::Test {
protected:
    void SetUp() override { Game.Start(); }

    const IDatabaseService& Design() { return *Game.Get<IDatabaseService>(); }
    /// Two thugs, after the change.
    auto Thugs(
        BattleType type, const std::function<void(BattleData&)>& change = [](BattleData&) {}) {
        // The change is applied to a copy, so the shared design data keeps its own values. By
        // default nothing is changed.
        const auto data = std::make_shared<BattleData>(*Design().Get<BattleData>("battle-thugs"));
        change(*data);
        return std::make_shared<BattleDataWrapper>(data, Design(), type);
    }

    TestGame Game;
};

TEST_F(BattleParts, TheSpeedAppliesFromTheBoardsArrivalUntilTheEnd) {
    // The stored index 5 is higher than the last speed level. The constructor lowers it to 2 and
    // writes that back to the settings.
    PlayerSettings::SetInt("EventBattleSpeedIndex", 5);
    BattleSpeedController speed(*Design().GetConfig<BattleConfig>(), *Thugs(BattleType::Event), {});
    EXPECT_EQ(PlayerSettings::GetInt("EventBattleSpeedIndex"), 2) << "the highest that there is";

    // The first entry is taken after construction but before the board arrives, and is still 1:
    // creating the controller doesn't change the speed.
    std::vector<float> scales{Time::Scale()};
    // Index 2 means speed 3, which applies once the board has spawned. Disabling gives 1 and
    // enabling 3 again; pausing gives 0 and resuming 3. Cycling wraps from the last level to 1 and
    // then goes to 2. Finish resets to 1, and lifting a pause after that must not bring the 2
    // back.
    const std::function<void()> steps[] = {
        [&] { speed.OnBoardSpawned(); },        [&] { speed.EnableBattleSpeed(false); },
        [&] { speed.EnableBattleSpeed(true); }, [&] { speed.PauseBattle(true); },
        [&] { speed.PauseBattle(false); },      [&] { speed.CycleBattleSpeed(); },
        [&] { speed.CycleBattleSpeed(); },      [&] { speed.Finish(); },
        [&] { speed.PauseBattle(false); }};
    for (const auto& step : steps) {
        step();
        scales.push_back(Time::Scale());
    }
    EXPECT_THAT(scales, ElementsAre(1, 3, 1, 3, 0, 3, 1, 2, 1, 1));
}

TEST_F(BattleParts, WithoutLevelsOfSpeedOnlyThePauseWorks) {
    BattleSpeedController speed(BattleConfig(), *Thugs(BattleType::Campaign), {});
    // An empty config logs exactly one error. TakeErrors collects it here, where it is expected.
    EXPECT_THAT(Game.TakeErrors(), ElementsAre(testing::HasSubstr("missing data for the BattleSpeed")));
    EXPECT_FALSE(speed.IsFeatureEnabled());
    // With no levels to step through, cycling has to do nothing. The scale of 1 after the pause
    // confirms that it left no other speed behind.
    speed.CycleBattleSpeed();
    speed.PauseBattle(true);
    EXPECT_EQ(Time::Scale(), 0);
    speed.PauseBattle(false);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(BattleParts, LinesAreBoundToTheirSpeakersAndSaidAtTheirMoments) {
    using enum SpeechBubbleTrigger;
    // Builds a sequence with a single bubble, in which the character that triggers the line is
    // also the one who says it.
    const auto line = [](SpeechBubbleTrigger trigger, bool ofPlayer, int index, bool isOnce) {
        const auto bubble = std::make_shared<BattleSpeechBubble>();
        bubble->IsPlayerTeam = ofPlayer;
        bubble->CharacterIndex = index;
        const auto sequence = std::make_shared<BattleSpeechBubbleSequence>();
        sequence->Trigger = trigger;
        sequence->TriggerCharacterOnPlayerTeam = ofPlayer;
        sequence->CharacterIndexForTrigger = index;
        sequence->ShouldTriggerOnlyOnce = isOnce;
        sequence->Sequence = {bubble};
        return sequence;
    };
    BattleSetup setup = SampleBattleSetup("battle-thugs", 1);
    // With three heroes the valid indices are 0 to 2, so the line made for index 5 below points
    // past the end of the team.
    setup.Heroes.resize(3);
    setup.Data = Thugs(BattleType::Campaign, [&](BattleData& data) {
        // Each phase is a copy of its own, so the two can carry different lines while their other
        // data stays the same.
        const auto first = std::make_shared<PhaseData>(*data.PhasesData.front());
        const auto second = std::make_shared<PhaseData>(*first);
        first->SpeechBubbleSequences = {{line(PowerMoveCast, true, 5, true), line(Spawn, false, 1, false)}};
        second->SpeechBubbleSequences = {{line(PowerMoveReady, true, 0, false)}};
        data.PhasesData = {first, second};
    });
    BattleController battle(SampleBattleDesign(), setup);
    SpeechBubbleController speech(*battle.Model());
    battle.Start();
    const auto& heroes = battle.Model()->PlayerTeam.All();
    const auto& enemies = battle.Model()->EnemyTeam.All();
    // The enemies are passed in after Start, from the team the battle has by then, so that lines
    // can be bound to them.
    speech.ResolveEnemyCharacters(enemies, nullptr);

    // Asking for the wrong hero returns nothing and doesn't use up the line, which the next call
    // still receives.
    EXPECT_THAT(speech.TakeSequencesForTrigger(PowerMoveCast, heroes[0]), IsEmpty());
    const auto cast = speech.TakeSequencesForTrigger(PowerMoveCast, heroes[2]);
    ASSERT_THAT(cast, SizeIs(1));
    // Index 5 has been bound to the third hero, the last of the team, both for the trigger and for
    // the speaker.
    EXPECT_EQ(cast.front()->SpeechBubbles.front().Character, heroes[2]);
    EXPECT_THAT(speech.TakeSequencesForTrigger(PowerMoveCast, heroes[2]), IsEmpty()) << "only once";

    EXPECT_THAT(speech.TakeSequencesForTrigger(Spawn, enemies[0]), IsEmpty());
    // This line isn't limited to one use, so the same enemy gets it both times.
    for (int time = 0; time < 2; ++time)
        EXPECT_THAT(speech.TakeSequencesForTrigger(Spawn, enemies[1]), SizeIs(1));
    // The battle is still in its first phase, so a line of the second stays silent even for the
    // right hero.
    EXPECT_THAT(speech.TakeSequencesForTrigger(PowerMoveReady, heroes[0]), IsEmpty()) << "of a later phase";
}

TEST_F(BattleParts, AChoiceIsReplayableAndARaidBeyondItsTiersNamesTheLastBoss) {
    const auto& location = *Game.Get<LivingWorldModel>()->Locations().front();
    LivingWorldPreBattlePayload choice;
    // Taking the front needs at least one choice node in the first location.
    choice.Node = location.GetAllNodesOfType<ChoiceNodeModel>().front();
    choice.FactionUid = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Villain);
    choice.MissionUid = "mission-incident-villain";
    const auto offer = MakeBattleOffer(choice, Design());
    EXPECT_EQ(offer->Type, BattleType::ChoiceMission);
    EXPECT_TRUE(RecordCast<LivingWorldBattleDetails>(offer->Details)->IsReplayable);
    EXPECT_TRUE(offer->Details->LocalizedBattleName);

    RaidPrebattlePayload raid;
    raid.RaidBossProgressionData = Design().Get<GuildRaidBossProgressionData>("mx6bin8p");
    raid.TierIndex = 3;
    // Tier indices count from zero, so index 3 is shown as tier 4. The number keeps rising past
    // the defined tiers while the name stays that of the last boss.
    EXPECT_EQ(MakeBattleOffer(raid, Design())->Details->LocalizedBattleName, "Korvash Unbound, tier 4");
    // A PvP payload gets no offer, so callers have to expect null.
    EXPECT_FALSE(MakeBattleOffer(PvPPreBattlePayload(), Design()));
}

TEST_F(BattleParts, AfterADefeatThoseWhoMeetARestrictionAreProposedOnce) {
    RosterModel& roster = *Game.Get<RosterModel>();
    // The sorted list is the measure for the counts below, so it is built first.
    roster.SortCharacters();
    // Each call creates a new battle that differs only in its restrictions, so differences between
    // the results come from those alone.
    const auto proposed = [&](std::vector<DataReference> restrictions) {
        const BattleModel battle(
            Thugs(BattleType::Campaign, [&](BattleData& data) { data.BattleRestrictions = restrictions; }),
            nullptr, std::make_shared<LivingWorldBattleDetails>(), Design());
        return GetCharactersMeetingRequirements(battle, roster, *Game.Get<EventsModel>(),
                                                LivingWorldBattleEndResponse());
    };
    const DataReference heroesOnly("heroes-only");
    const auto heroes = proposed({heroesOnly});
    // Without restrictions nobody is filtered out, and the proposals are as many as the whole
    // roster.
    EXPECT_THAT(proposed({}), SizeIs(roster.SortedCharacters().size()));
    // The count must lie strictly between none and all; otherwise a filter that blocks or admits
    // everyone would pass.
    EXPECT_THAT(heroes.size(),
                testing::AllOf(testing::Gt(0u), testing::Lt(roster.SortedCharacters().size())));
    // Meeting the same restriction twice must not list a character twice or change the order.
    EXPECT_EQ(proposed({heroesOnly, heroesOnly}), heroes);
}

TEST(BattleRequests, AReplayNamesTheMissionAndOfAnEventAlsoItsPlaceInIt) {
    MissionEventBattleDetails event;
    event.MissionUid = "mission";
    event.EventUid = "event";
    event.MissionIndex = 2;
    const auto request = RecordCast<MissionEventBattleRestartRequest>(CreateBattleRestartRequest(event));
    // A request of another kind fails the cast, and the test stops here before the pointer is
    // used.
    ASSERT_TRUE(request);
    EXPECT_EQ(request->MissionUid, "mission");
    EXPECT_EQ(request->EventUid, "event");
    EXPECT_EQ(request->MissionIndex, 2);

    // A living world battle is restarted with the same request type as an FTUE battle, while a
    // duel can't be replayed and yields null.
    EXPECT_TRUE(RecordCast<FtueBattleRestartRequest>(CreateBattleRestartRequest(LivingWorldBattleDetails())));
    EXPECT_FALSE(CreateBattleRestartRequest(PvpBattleDetails()));
}

}  // namespace
}  // namespace Havrel
