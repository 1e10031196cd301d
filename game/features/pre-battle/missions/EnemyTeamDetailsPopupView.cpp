/*
 * Builds a dialog with a cropped backdrop and fills it with the enemy waves of one battle. Build
 * wires the parts and Inject supplies the database; Initialize relies on both. OnLeaveView drops
 * the listeners and resets the waves at the end of a visit.
 */
#include "game/features/pre-battle/missions/EnemyTeamDetailsPopupView.h"

#include "data/PhaseData.h"
#include "data/SpriteDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/battle-definitions/EnemyStrength.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/roster/RosterCharacterUtil.h"
#include "models/teams/AbstractPreBattleModel.h"

namespace Havrel {

void EnemyTeamDetailsPopupView::Build(Builder<EnemyTeamDetailsPopupView>& ui) {
    const auto dialog = ui.Dialog().Pad(Space::Medium, 48);
    dialog.Title("IDS_PRE_ENEMY_TEAM_TITLE");
    const auto stage = dialog.Well().Pad(Space::Tiny, Space::Large).Clipped();
    const auto backdrop = stage.Backdrop().Named("Background").Pin(Align::Stretch, Align::Start).Height(1500);
    backdrop->SetCrops(true);
    ui->_background = backdrop;
    ui->_waves = stage.Add<EnemyWaves>();
    dialog.CloseCross().OnClick(&EnemyTeamDetailsPopupView::OnBackOut);
}

void EnemyTeamDetailsPopupView::Inject(IServiceProvider& services) { Fill(services, _database); }

void EnemyTeamDetailsPopupView::Initialize(const PreBattleSetup& battle) const {
    const auto& phases = battle.Data->PhasesData();
    // The first phase that has a background decides for the whole popup: if phase 0 has none and
    // phase 1 has one, that of phase 1 stands behind all the waves.
    const auto scenic = std::ranges::find_if(
        phases, [](const auto& phase) { return !SpriteBundledRef(phase->Background).ReferenceIsNull(); });
    if (scenic != phases.end()) {
        _background->ShowWithImage(SpriteBundledRef((*scenic)->Background));
    } else {
        HvLogger::LogWarning(
            "[ENEMY TEAM POPUP] Battle Data doesn't contain any background, hiding background");
        _background->Hide();
    }
    // The callback holds the setup by reference, so it is good only as long as the caller's battle
    // lives.
    _waves->Show(*battle.Data,
                 battle.Data->GetEnemyTeamPowerRatingText(GetDefaultEnemyStrength(*battle.BattleDetails)),
                 [&](const BattleEnemyData& enemy) {
                     return RosterCharacterUtil::CreateRosterCharacter(enemy, *_database,
                                                                       battle.BattleDetails.get());
                 });
}

Routine EnemyTeamDetailsPopupView::OnLeaveView() {
    // The opener subscribes on each opening; without this, a view that is used again would call
    // the old handlers as well.
    ClosePressed.Clear();
    _waves->Reset();
    return TrackedView::OnLeaveView();
}

}  // namespace Havrel
