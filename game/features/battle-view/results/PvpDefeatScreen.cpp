/*
 * Adds a button to the roster to the shared result page and fills that page for a defeat, where
 * the currency earned comes from fallen enemies alone.
 */
#include "game/features/battle-view/results/PvpDefeatScreen.h"

#include "data/PvpBattleEndResponse.h"
#include "data/PvpLeagueData.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void PvpDefeatScreen::Build(Builder<PvpDefeatScreen>& ui) {
    BuildPage({ui, ui.Self()}, "IDS_BATTLE_LOSE_TITLE", Theme::Bad);
    // BuildPage must have run, since it creates "Buttons" and puts "Continue" there; moving this
    // one to the front places it before "Continue".
    ui.Find("Buttons")
        .SecondaryButton("Roster", "IDS_RAID_BOSS_IMPROVE_BTN")
        .OnClick(&PvpDefeatScreen::OnRosterPressed)
        .Rectangle()
        .SetAsFirstSibling();
}

void PvpDefeatScreen::Init(const IDatabaseService& database, const PvpBattleEndResponse& response) {
    Show(database, response, response.DefeatedEnemyResources);
    ShowLeague(database.Get<PvpLeagueData>(response.PlayerLeague.Uid).get());
    _rankText->SetText("1");
}

}  // namespace Havrel
