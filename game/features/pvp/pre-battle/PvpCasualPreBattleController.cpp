/*
 * Runs the casual screen: it picks the team to open on, shows the opponent's portraits and
 * recommends colours by the power that the enemies bring in each colour. The chosen slot is
 * written to the preferences when a team is saved and when a battle starts, and PrepareTeam reads
 * it back on a later visit.
 */
#include "game/features/pvp/pre-battle/PvpCasualPreBattleController.h"

#include <algorithm>

#include "data/FactionTeamsState.h"
#include "data/SaveBattleTeamResponse.h"
#include "game/features/pvp/pre-battle/PvpCasualPreBattleView.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/pvp/PvpPreferences.h"
#include "game/ui/widgets/texts/ColorUtil.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/teams/PvPPreBattleModel.h"

namespace Havrel {

PvpCasualPreBattleController::PvpCasualPreBattleController(Context& context, PvpCasualPreBattleView& view,
                                                           PvPPreBattleModel& model,
                                                           std::shared_ptr<PvpBattleDataWrapper> battle)
    : AbstractPvpPreBattleController(context, view, model, std::move(battle), {}), _view(&view) {
    // The reply itself isn't read: what is remembered is the team that is current when the answer
    // arrives.
    context.GetBinding<ServerDispatcher>()->OnResponse<SaveBattleTeamResponse>() +=
        {this, [this](const SaveBattleTeamResponse&) { RememberTeam(); }};
}

void PvpCasualPreBattleController::PrepareTeam() {
    // With no usable slot saved, the first team, index 0, is opened.
    _model->ChangeCurrentTeam(
        PvpPreferences::GetSavedAttackTeamSavedSlot(_model->GetCurrentFactionTeamsState().Teams.size())
            .value_or(0));
}

void PvpCasualPreBattleController::FillScreen() {
    _view->SetEnemyPortraits(_model->EnemyCharacterModels());
    SetRecommendedSection();
}

void PvpCasualPreBattleController::SetRecommendedSection() const {
    using Total = std::pair<ColorType, int>;
    // A list and not a map, so that colours stay in the order in which they first appear. Enemies
    // of red 300, blue 500 and red 250 give red 550 and blue 500.
    std::vector<Total> totals;
    for (const auto& enemy : _model->EnemyCharacterModels()) {
        const ColorType color = enemy->Data()->Color();
        const auto known = std::ranges::find(totals, color, &Total::first);
        (known == totals.end() ? totals.emplace_back(color, 0) : *known).second += enemy->GetPowerRating();
    }
    // Without enemies there is no first colour to read below.
    if (totals.empty()) return;
    // Strongest first; the stable sort leaves colours of equal power in their order of appearance.
    std::ranges::stable_sort(totals, std::greater(), &Total::second);
    // A team of one colour has no second total, so its only colour serves for both
    // recommendations.
    ShowRecommendedColors(ColorUtil::GetRecommendedColor(totals[0].first),
                          ColorUtil::GetRecommendedColor(totals[totals.size() > 1 ? 1 : 0].first));
}

void PvpCasualPreBattleController::OnPvpBattleStarted() const { RememberTeam(); }

void PvpCasualPreBattleController::RememberTeam() const {
    PvpPreferences::SaveAttackTeamSlotIndex(_model->CurrentTeamIndex());
}

}  // namespace Havrel
