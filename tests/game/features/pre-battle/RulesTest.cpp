/*
 * Checks the rules for preparing a battle: the difficulty limit, recommended colours, lent guests
 * and items, the lists of available characters and the enemy previews. The fixture starts a
 * TestGame before each of its tests and builds battles and restrictions in memory on top of the
 * game's database. Tests about guests make a restriction with Lending, pass it to ModelOf for a
 * PreBattleModel and then call Lend, which fills the model's team for the assertions to read.
 * Changes to the roster come before Lend, because the choice between guest and own character falls
 * there.
 */
#include <gmock/gmock.h>

#include "data/BattleEnemyData.h"
#include "data/BattleRestriction.h"
#include "data/GuestBattleItem.h"
#include "data/GuestCharacter.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/Mission.h"
#include "data/PhaseData.h"
#include "data/PreBattleData.h"
#include "data/SlotRestriction.h"
#include "data/TeamsState.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "game/features/pre-battle/missions/Guests.h"
#include "game/features/pre-battle/missions/RecommendedColors.h"
#include "game/features/pre-battle/preparation/AbstractPreBattleController.h"
#include "game/features/pre-battle/selection/AvailableCharacters.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/requirements/SetupRequirementModels.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/teams/PreBattleModel.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {
namespace {

using enum ColorType;
using namespace StaticDataUids::Tutorial;

class PreBattleRules : public testing::Test {
protected:
    void SetUp() override { Game.Start(); }

    Ref<IDatabaseService> Database() { return Game.Get<IDatabaseService>(); }

    /// One wave. A name that ends in "!" is its boss.
    std::shared_ptr<BattleDataWrapper> BattleOf(std::vector<std::string> enemies) {
        const auto phase = std::make_shared<PhaseData>();
        for (std::string& uid : enemies) {
            const auto enemy = std::make_shared<BattleEnemyData>();
            // std::erase cuts the mark out of the uid itself and returns how many it removed, so
            // "olvessa!" becomes a boss with the uid "olvessa". This has to run before the
            // reference is made, or the mark would end up in the reference.
            enemy->Boss = std::erase(uid, '!') > 0;
            enemy->EnemyCharacterRef = DataReference(uid);
            enemy->Level = 7;
            phase->Enemies.push_back(enemy);
        }
        // Works on a copy, so that the object the database returned stays as it is. The copy keeps
        // the other fields of battle-thugs, while its phases and pre-battle data are replaced by
        // new objects.
        const auto battle = std::make_shared<BattleData>(*Database()->Get<BattleData>("battle-thugs"));
        battle->PhasesData = {phase};
        battle->PreBattleData = std::make_shared<PreBattleData>();
        return std::make_shared<BattleDataWrapper>(battle, *Database(), BattleType::Campaign);
    }

    // Builds the model in _model and returns a reference to it. Each call destroys the previous
    // model, so a test must not go on using what an earlier call returned. The restriction goes in
    // twice: as part of the setup and as the source of the requirement models.
    PreBattleModel& ModelOf(std::shared_ptr<const BattleRestriction> restriction,
                            LivingWorldNodeType node = LivingWorldNodeType::Campaign,
                            std::shared_ptr<const Mission> mission = nullptr) {
        const auto details = std::make_shared<LivingWorldBattleDetails>();
        details->NodeType = node;
        const std::vector restrictions{restriction};
        _model.emplace(
            PreBattleSetup{.BattleDetails = details, .BattleRestrictions = restrictions, .Mission = mission},
            SetupRequirementModels(restrictions), Game.Get<RosterModel>(), Game.Get<ArmoryModel>());
        _model->ApplyStateData(Game.Get<PlayerStateService>()->Get<TeamsState>());
        return *_model;
    }

    // Makes one slot per uid, in the given order, with the same level for each guest. An empty
    // list gives a restriction without slots, to which a test can add battle items alone.
    static std::shared_ptr<BattleRestriction> Lending(std::vector<std::string_view> uids, int level) {
        const auto restriction = std::make_shared<BattleRestriction>();
        restriction->Uid = "lending";
        for (const std::string_view uid : uids) {
            const auto guest = std::make_shared<GuestCharacter>();
            guest->Character = DataReference(std::string(uid));
            guest->Level = level;
            guest->GearTier = guest->PowerMoveAbilityLevel = guest->PassiveAbilityLevel = 1;
            const auto slot = std::make_shared<SlotRestriction>();
            slot->Character = guest;
            restriction->SlotRestrictions.push_back(slot);
        }
        return restriction;
    }

    void Lend(PreBattleModel& model) { SetGuests(model, *Game.Get<LivingWorldModel>(), Database()); }

    TestGame Game;

private:
    // Declared after Game and so destroyed before it, since the model is built from the game's
    // roster and armory. Empty until the first ModelOf.
    std::optional<PreBattleModel> _model;
};

TEST(Difficulty, IsJudgedInSinglePrecision) {
    // 1700 is exactly 70% above 1000 and still allowed. The float 0.7f is slightly smaller than
    // 0.7, so the same ratio worked out in double, 700 / 1000, would exceed it and turn this
    // result around.
    EXPECT_FALSE(IsTooDifficult(1000, 1700, 0.7f));
    EXPECT_TRUE(IsTooDifficult(1000, 1701, 0.7f));
    EXPECT_TRUE(IsTooDifficult(0, 1, 0.7f));
    // The ratio here is -0.001, which is greater than -1, so a bare comparison with the limit
    // would answer true.
    EXPECT_FALSE(IsTooDifficult(1000, 999, -1));
}

// In these cases the second colour answers the most frequent enemy colour: two purples of three
// give Yellow, two blues of three give Green. The first colour covers something else, such as the
// single red (Blue) or the purple boss (Yellow). A boss that shares the crowd's colour still adds
// a first colour that differs from the second: two greens give NoColor and Red, but Blue and Red
// once one of them is the boss.
TEST_F(PreBattleRules, RecommendsColoursAgainstTheBossAndTheCrowd) {
    // Cindral is red, Olvessa green, Tessmor blue and Nimmet purple.
    const std::pair<std::vector<std::string>, RecommendedColors> cases[] = {
        {{}, {NoColor, NoColor}},
        {{"olvessa", "olvessa"}, {NoColor, Red}},
        {{"olvessa", "olvessa!"}, {Blue, Red}},
        {{"cindral", "nimmet", "nimmet"}, {Blue, Yellow}},
        {{"tessmor", "tessmor", "nimmet!"}, {Yellow, Green}},
        {{"tessmor!", "tessmor", "olvessa"}, {Red, Green}},
    };
    for (const auto& [enemies, colors] : cases)
        EXPECT_EQ(RecommendColors(*BattleOf(enemies), *Database()), colors)
            << testing::PrintToString(enemies);
}

TEST_F(PreBattleRules, ThePlayersOwnCharacterReplacesAWeakerGuestAndASixthStaysOut) {
    const auto own = Game.Get<RosterModel>()->GetCharacter(KorvashUid);
    own->RemoteCharacterState()->Level = 20;
    // The level was written straight into the state, so values computed from it earlier have to be
    // dropped, or the old ones could still be used.
    own->ClearCachedComputedValues();
    PreBattleModel& model =
        ModelOf(Lending({KorvashUid, FeskelUid, "tessmor", "olvessa", "nimmet", "cindral"}, 5));
    Lend(model);

    // Compared by pointer: at level 20 against 5, slot 0 holds the roster's own model. Even so it
    // doesn't count as a non-guest below, and cindral, the sixth uid, gets the index -1.
    EXPECT_EQ(model.CurrentTeamCharacters()[0].Character, own);
    EXPECT_EQ(model.CurrentTeamCharacters()[1].Character->Level(), 5);
    EXPECT_EQ(model.CurrentNonGuestTeamCount(), 0);
    EXPECT_EQ(model.GetIndexForCharacter("cindral").Index, -1);
}

TEST_F(PreBattleRules, GuestsOfAChoiceMissionAreScaledButNeverToNothing) {
    // The guest's level 9 doesn't come through: a multiplier of 2.5 gives level 2, and 0.5 gives 1
    // rather than 0.
    for (const auto [multiplier, level] : {std::pair(2.5, 2), {0.5, 1}}) {
        const auto mission = std::make_shared<Mission>();
        mission->GuestStatMultiplier = multiplier;
        PreBattleModel& model = ModelOf(Lending({"tessmor"}, 9), LivingWorldNodeType::Choice, mission);
        Lend(model);
        EXPECT_EQ(model.CurrentTeamCharacters()[0].Character->Level(), level);
    }
}

TEST_F(PreBattleRules, AGuestItemWithoutAmountLeavesNoGap) {
    const auto restriction = Lending({}, 1);
    // The item with amount 0 comes first on purpose. If it took a slot, field-kit would land at
    // index 1 and the first empty slot would be 2.
    for (const auto& [uid, amount] : {std::pair("depth-charge", 0), {"field-kit", 2}}) {
        const auto item = std::make_shared<GuestBattleItem>();
        item->BattleItem = DataReference(uid);
        item->Amount = amount;
        restriction->GuestBattleItems.push_back(item);
    }
    PreBattleModel& model = ModelOf(restriction);
    Lend(model);
    EXPECT_EQ(model.GetIndexForBattleItem("field-kit"), (TeamSlotIndex{0, true}));
    EXPECT_EQ(model.FirstEmptyBattleItemSlot(), 1);
}

TEST_F(PreBattleRules, ARequirementThatHasItsCountLetsEverybodyInOnlyBeforeABattle) {
    PreBattleModel& model = ModelOf(Database()->Get<BattleRestriction>("with-brumhald"));
    model.RequirementModels.push_back(model.RequirementModels.front());
    // Reads the sizes at the moment of the call, so it has to be called after each new listing.
    const auto listed = [&] {
        return std::pair(model.RequirementsMetCharacters.size(), model.RequirementsNotMetCharacters.size());
    };

    ListAvailableCharactersAgainst(model, {});
    const auto heroes = listed();
    EXPECT_EQ(heroes.first, 5u) << "Each once, though there are two requirements";

    // Marks the requirements as met by hand, without putting anyone on the team.
    // ListAvailableCharacters must then still give the earlier counts, whereas
    // ListAvailableCharactersAgainst must account for the whole roster.
    for (RequirementModel& requirement : model.RequirementModels)
        requirement.IsMet = true;
    ListAvailableCharacters(model);
    EXPECT_EQ(listed(), heroes);
    ListAvailableCharactersAgainst(model, {});
    EXPECT_EQ(listed().first + listed().second, Game.Get<RosterModel>()->CharacterModels().size());
}

TEST_F(PreBattleRules, AnEnemysPreviewHasTheLevelOfItsEntry) {
    // The battle itself has only olvessa, at level 7, while the list of enemies to show has three
    // entries. That difference is what the assertions below rely on.
    const PreBattleSetup battle{.Data = BattleOf({"olvessa"}),
                                .BattleDetails = std::make_shared<LivingWorldBattleDetails>(),
                                .EnemiesData = CharacterDataWrapper::CreateCharacterDataWrappers(
                                    *Database(), {"", "olvessa", "nimmet"})};
    EnemyPreviews previews;
    const CharacterList portraits = previews.PopulateEnemies(battle, Database());
    // Stops the test on a wrong size, because the next lines index into the list. An entry without
    // a portrait keeps its place as a null pointer, so positions match those in EnemiesData.
    ASSERT_EQ(portraits.size(), 3u);
    EXPECT_EQ(portraits[0], nullptr);
    EXPECT_EQ(portraits[1]->Level(), 7);
    EXPECT_EQ(previews.Find("olvessa")->GetStat(CharacterStatType::Health),
              portraits[1]->GetComputedStat(CharacterStatType::Health));
    // nimmet is shown but has no entry in the battle's phase, so there is a portrait and no
    // preview to find.
    EXPECT_TRUE(portraits[2] && !previews.Find("nimmet"));
}

}  // namespace
}  // namespace Havrel
