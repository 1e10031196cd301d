/*
 * Runs the ranked screen: it fills in the factions and the rank, keeps the energy display current,
 * and answers the buttons for the requirements and for buying energy. The energy is never counted
 * here; it is read anew from the resource model, with its maximum from the config, whenever
 * resources change.
 */
#include "game/features/pvp/pre-battle/PvpPreBattleController.h"

#include "data/PvpConfig.h"
#include "data/ResourceData.h"
#include "game/features/pvp/PvpEnergy.h"
#include "game/features/pvp/pre-battle/PvpPreBattleView.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "models/campaign/LivingWorldUtil.h"
#include "models/requirements/RequirementService.h"
#include "models/resources/ResourceModel.h"
#include "models/teams/PvPPreBattleModel.h"

namespace Havrel {

PvpPreBattleController::PvpPreBattleController(Context& context, PvpPreBattleView& view,
                                               PvPPreBattleModel& model,
                                               std::shared_ptr<PvpBattleDataWrapper> battle,
                                               Handler<> battleStartAction)
    : AbstractPvpPreBattleController(context, view, model, std::move(battle), std::move(battleStartAction)),
      _view(&view) {
    view.BattleRestrictionPressed += Bind<&PvpPreBattleController::OnBattleRestrictionPressed>(this);
    view.BuyEnergyPressed += Bind<&PvpPreBattleController::BuyEnergy>(this);
    // The cause of the change is ignored, because the amount is read again in any case.
    context.GetBinding<ResourceModel>()->ResourcesUpdated +=
        {this, [this](ClientContext) { UpdateEnergyResource(); }};
}

void PvpPreBattleController::FillScreen() { _view->SetPvPDetails(*_model); }

void PvpPreBattleController::UpdateEnergyResource() {
    const auto [energy, amount] =
        _context->GetBinding<ResourceModel>()->GetResourceAmount<ResourceData>(PvpEnergyUid);
    // Updates come from the resource model and not from the screen, hence the check that there is
    // still a view to write to.
    if (_view) _view->UpdatePvPEnergy(energy, amount, _database->GetConfig<PvpConfig>()->MaxPvpEnergy);
}

void PvpPreBattleController::BuyEnergy() const {
    _context->GetBinding<UpsellService>()->ShowBuyMoreUpsellPopup(PvpEnergyUid, ClientContext::PvPBattle);
}

void PvpPreBattleController::OnBattleRestrictionPressed() const {
    using enum PseudoEnums::Faction;
    // Holds one entry at most. A faction without a requirement leaves it empty, and the details
    // are shown all the same.
    std::vector<std::shared_ptr<const Requirement>> requirements;
    // Whatever isn't the heroes' faction is treated as the villains'.
    if (const auto ofFaction =
            LivingWorldUtil::GetFactionRequirement(*_database, IsFaction(Hero) ? Hero : Villain))
        requirements.push_back(ofFaction->Requirement);
    // The recommendations come from the faction's requirement looked up above, while the listed
    // requirements are the model's own.
    _view->RequirementDetails().ShowWithRequirements(
        {.DisplayRequirementMetStatus = false,
         .Recommendations =
             _context->GetBinding<RequirementService>()->GetRecommendationsForRequirement(requirements),
         .Requirements = _model->RequirementModels});
}

}  // namespace Havrel
