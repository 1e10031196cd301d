/*
 * Tests the choice of a team before a battle: which saved team is shown, what edits do to it, and
 * how guests, restrictions and an opponent's faction change it. The fixture saves two teams for
 * the neutral faction, and Open builds a model over the battle setup and applies that saved state.
 * Tests therefore fill Battle and Saved before they call Open. Shown turns the current team into a
 * list of names with gaps, so that positions are checked too.
 */
#include <gmock/gmock.h>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/errors/Errors.h"
#include "data/BasicBattleDetails.h"
#include "data/BattleItemResource.h"
#include "data/BattleRestriction.h"
#include "data/CharacterTeamState.h"
#include "data/DataReference.h"
#include "data/FactionTeamsState.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpPlayerProfile.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/requirements/RequirementModel.h"
#include "models/resources/BattleItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/teams/AbstractPreBattleModel.h"
#include "models/teams/AbstractTeamSelectionModel.h"
#include "models/teams/PreBattleModel.h"
#include "models/teams/PvPPreBattleModel.h"
#include "tests/data/kit/Make.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using Uids = std::vector<std::string>;
using PseudoEnums::Faction;

std::string UidOf(Faction faction) { return std::string(PseudoEnumConverter::GetUid(faction)); }

// Pads the names to five, so that an empty place still has its slot state, and adds four empty
// places for battle items. The names are taken by value because resize changes them.
std::shared_ptr<TeamState> TeamOf(Uids uids) {
    uids.resize(5);
    return Make<TeamState>([&](auto& team) {
        for (const std::string& uid : uids)
            team.CharacterTeamStates.push_back(
                Make<CharacterTeamState>([&](auto& slot) { slot.Character = ToReference(uid); }));
        team.BattleItems.resize(4);
    });
}

// An empty slot becomes an empty name and is not skipped, which keeps the index of those behind
// it.
Uids Shown(const AbstractTeamSelectionModel& model) {
    Uids uids;
    for (const auto& slot : model.CurrentTeamCharacters())
        uids.push_back(slot.Character ? slot.Character->Uid() : "");
    return uids;
}

class PreBattleModelTest : public testing::Test, protected SmallPlayer {
protected:
    PreBattleModelTest() {
        for (const char* uid : {"a", "b", "c", "locked"})
            AddHero(uid);
        // The character "locked" has design data but is not recruited, so it can stand in a saved
        // team without being the player's own.
        for (const char* uid : {"a", "b", "c"})
            Recruit(uid);
        Database.Add<BattleItemResource>("bomb");
        Start();
        Saved->FactionsTeams.Set(UidOf(Faction::Neutral), Make<FactionTeamsState>([](auto& teams) {
                                     teams.Teams = {TeamOf({"a", "locked", "b"}), TeamOf({"c"})};
                                     // With 1 stored here, Open shows the first team, while
                                     // ChangeCurrentTeam(1) goes to the second. The saved index
                                     // and the model's index must not be mixed up.
                                     teams.CurrentFactionTeamIndex = 1;
                                 }));
        Battle.BattleDetails = std::make_shared<BasicBattleDetails>();
    }

    std::unique_ptr<PreBattleModel> Open() {
        auto model =
            std::make_unique<PreBattleModel>(Battle, std::vector<RequirementModel>(), &Roster, &Armory);
        model->ApplyStateData(Saved);
        return model;
    }

    // The order of calls matters when there are several restrictions, since the last one decides
    // which team is used.
    void Restrict(const char* uid) {
        Battle.BattleRestrictions.push_back(Make<BattleRestriction>([&](auto& each) { each.Uid = uid; }));
    }

    const std::shared_ptr<TeamsState> Saved = std::make_shared<TeamsState>();
    PreBattleSetup Battle;
};

// The saved team names "locked" in slot 1, but the player lacks that character and the slot shows
// empty. Edits to the second team stay out of Saved, so applying it again brings back "c" and
// drops "a", with the second team still selected.
TEST_F(PreBattleModelTest, EditsACopyAndKeepsTheSelectionThroughARefresh) {
    const auto model = Open();
    EXPECT_THAT(Shown(*model), ElementsAre("a", "", "b", "", ""));
    EXPECT_EQ(model->FirstEmptySlot(), 1);

    model->ChangeCurrentTeam(1);
    model->AddCharacterToTeam(4, "a");
    model->RemoveCharacterFromTeam("c");
    EXPECT_THAT(Shown(*model), ElementsAre("", "", "", "", "a"));
    model->ApplyStateData(Saved);
    EXPECT_THAT(Shown(*model), ElementsAre("c", "", "", "", ""));

    // Two teams are saved, so 0 and 1 are the valid indices and 2 is the first that throws.
    EXPECT_THAT([&] { model->ChangeCurrentTeam(2); },
                testing::ThrowsMessage<Exception>("New team index + 2 is invalid."));
    EXPECT_THROW(model->ChangeCurrentFaction("pirates"), Exception);
    Saved->FactionsTeams.clear();
    EXPECT_THROW(Open(), Exception);
}

// The saved team is a, locked, b. Canceling drops the added "c" although it is allowed to play,
// and also "a", which is in neither list. "locked" is not owned, so "b" remains alone and keeps
// slot 2.
TEST_F(PreBattleModelTest, CancelsToTheSavedTeamWithoutThoseWhoMayNotPlay) {
    const auto model = Open();
    model->RequirementsMetCharacters = {{Roster.GetCharacter("b")}, {Roster.GetCharacter("c")}};
    model->AddCharacterToTeam(1, "c");
    model->CancelModifications();
    EXPECT_THAT(Shown(*model), ElementsAre("", "", "b", "", ""));
}

// The guest "locked" takes the place of "a", so the team is locked, b and c, where "b" alone is no
// guest. GetGuestCount gives 1 here, so it cannot be replaced by the team count less the
// non-guests, 3 - 1 = 2.
TEST_F(PreBattleModelTest, PutsGuestsBeforeThePlayersOwn) {
    const auto model = Open();
    model->SetGuestCharacter(Roster.GetCharacter("locked"), 0);
    model->SetGuestCharacter(Roster.GetCharacter("c"), 3);
    EXPECT_EQ(model->GetIndexForCharacter("locked"), (TeamSlotIndex{0, true}));
    EXPECT_EQ(model->CurrentTeamCount(), 3);
    EXPECT_EQ(model->CurrentNonGuestTeamCount(), 1);
    EXPECT_EQ(model->GetGuestCount(), 1);

    model->AddBattleItem(1, "bomb");
    EXPECT_EQ(model->GetIndexForBattleItem("bomb").Index, -1) << "the player has none";
    Resources.ApplyResourceChanges(AmountsByUid{{"bomb", 1}}, ClientContext::None, &Armory, nullptr,
                                   std::nullopt);
    // The model remembered the bomb in slot 1 while the player had none. Once one is in stock,
    // this update is what makes it appear there.
    model->UpdateCurrentTeamModels();
    EXPECT_EQ(model->GetIndexForBattleItem("bomb"), (TeamSlotIndex{1, false}));

    model->AddGuestBattleIItem(
        std::make_shared<BattleItemModel>(Database.Get<BattleItemResource>("bomb"), 2, 1, &Database));
    // Removing takes away the player's own bomb and leaves the guest's, which holds slot 0. The
    // first free slot is then 1 again.
    model->RemoveBattleItem("bomb");
    EXPECT_EQ(model->GetIndexForBattleItem("bomb"), (TeamSlotIndex{0, true}));
    EXPECT_EQ(model->FirstEmptyBattleItemSlot(), 1);
}

// Opening creates a team for "new" as well, though "known" is the one shown. The cleanup removes
// the second "a" from a, b, a and asks for one save. Canceling afterwards keeps "c" in slot 4,
// unlike in a faction's team, where it undoes the edit.
TEST_F(PreBattleModelTest, FightsARestrictedBattleWithTheTeamOfItsLastRestriction) {
    Restrict("new");
    Restrict("known");
    Saved->RestrictedTeams.Set("known", TeamOf({"a", "b", "a"}));
    const auto model = Open();
    EXPECT_TRUE(Saved->RestrictedTeams.Contains("new"));

    int saves = 0;
    model->CleanupRestrictedTeamState([&] { ++saves; });
    EXPECT_EQ(saves, 1);
    model->AddCharacterToTeam(4, "c");
    model->CancelModifications();
    EXPECT_THAT(Shown(*model), ElementsAre("a", "b", "", "", "c"));
    EXPECT_EQ(model->CurrentTeamIndex(), 0) << "its screen has a single page";
}

// The battle names the hero faction, and the model must pick the villains' team. No team is saved
// for the heroes, and the neutral one starts with "a", so showing "b" proves the choice.
TEST_F(PreBattleModelTest, FightsAnotherPlayerWithTheOtherFaction) {
    Saved->FactionsTeams.Set(UidOf(Faction::Villain),
                             Make<FactionTeamsState>([](auto& teams) { teams.Teams = {TeamOf({"b"})}; }));
    Battle.BattleDetails = Make<PvpBattleDetails>(
        [](auto& details) { details.FactionUid = DataReference(UidOf(Faction::Hero)); });
    PvpPlayerProfile opponent;
    opponent.Rank = 12;

    PvPPreBattleModel model(Battle, {}, opponent, {}, &Roster, &Armory);
    model.ApplyStateData(Saved);
    EXPECT_THAT(Shown(model), ElementsAre("b", "", "", "", ""));
    EXPECT_EQ(model.LeaderboardRank(), 12);
}

}  // namespace
}  // namespace Havrel
