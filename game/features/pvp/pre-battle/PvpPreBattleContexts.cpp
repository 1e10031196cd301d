/*
 * Opens the casual or the ranked screen as a context of its own. The constructor wraps the battle
 * details; LoadContext then waits for the view, lets Setup bind the model and hide the top bar,
 * and hands view, model and battle to a new controller. Model and controller share one battle
 * wrapper, so what is written to it on one side is seen on the other. Disposing of the context
 * shows the top bar again.
 */
#include "game/features/pvp/pre-battle/PvpPreBattleContexts.h"

#include "data/BattleEnemyData.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpPlayerProfile.h"
#include "data/TeamsState.h"
#include "game/features/pvp/pre-battle/PvpBattleData.h"
#include "game/features/pvp/pre-battle/PvpCasualPreBattleController.h"
#include "game/features/pvp/pre-battle/PvpCasualPreBattleView.h"
#include "game/features/pvp/pre-battle/PvpPreBattleController.h"
#include "game/features/pvp/pre-battle/PvpPreBattleView.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/CharacterUtil.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/teams/PvPPreBattleModel.h"

namespace Havrel {

namespace {

/// One for each slot, whether or not the profile tells its gear.
std::vector<std::shared_ptr<RosterCharacterModel>> CreateCharacterRosterModels(
    const PvpBattleDetails& details, const Ref<const IDatabaseService>& database) {
    // Gear is matched to enemies by index. With three enemies and two entries, the third gets an
    // empty list, as does a slot whose entry is null.
    const auto& gears = OrEmpty(details.OpponentProfile->GearsEquippedPerCharacters);
    std::vector<std::shared_ptr<RosterCharacterModel>> models;
    for (std::size_t slot = 0; slot < details.OpponentCharacters.size(); ++slot)
        models.push_back(GetRosterCharacterModel(
            *details.OpponentCharacters[slot],
            slot < gears.size() && gears[slot] ? *gears[slot] : std::vector<bool>(), database));
    return models;
}

}  // namespace

// The order of the fields in the header matters: _details is initialized before _battleData, which
// reads it. The parameter has been moved from by then. The last argument marks the battle as not
// part of the tutorial.
AbstractPvpPreBattleContext::AbstractPvpPreBattleContext(Context& parent,
                                                         std::shared_ptr<const PvpBattleDetails> details)
    : Context(parent),
      _details(std::move(details)),
      _battleData(WrapPvpBattle(*_details, *parent.GetBinding<IDatabaseService>(), false)) {}

PvPPreBattleModel& AbstractPvpPreBattleContext::Setup() {
    const auto model = CreateAndBind<PvPPreBattleModel>(
        PreBattleSetup{.Data = _battleData, .BattleDetails = _details}, std::vector<RequirementModel>(),
        *_details->OpponentProfile, CreateCharacterRosterModels(*_details, GetBinding<IDatabaseService>()),
        GetBinding<RosterModel>(), GetBinding<ArmoryModel>());
    // The teams have to be in the model before a controller gets it, since the casual one counts
    // them to choose which to open.
    model->ApplyStateData(GetBinding<PlayerStateService>()->Get<TeamsState>());
    GetBinding<ITopBar>()->HideBar();
    return *model;
}

void AbstractPvpPreBattleContext::OnContextDispose() {
    // Setup needs the bar, but disposal has to get through even when it is no longer bound.
    if (const auto topBar = TryGetBinding<ITopBar>()) topBar->ShowBar();
}

Routine PvpCasualPreBattleContext::LoadContext() {
    GetBinding<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&Context::UnloadSelf>(this)});
    // Must finish before the next statement, which fetches this view from the bindings.
    co_yield GoToAndRegisterView<PvpCasualPreBattleView>(this);
    // Setup runs as an argument, so the model is bound and filled before the controller's
    // constructor begins.
    CreateAndBind<PvpCasualPreBattleController>(*this, *GetBinding<PvpCasualPreBattleView>(), Setup(),
                                                _battleData)
        ->InitializePreBattle();
    co_yield Context::LoadContext();
}

Routine PvpPreBattleContext::LoadContext() {
    co_yield GoToAndRegisterView<PvpPreBattleView>(this);
    // Unlike the casual controller, which gives its base an empty handler, this one passes on the
    // start action received from the parent.
    CreateAndBind<PvpPreBattleController>(*this, *GetBinding<PvpPreBattleView>(), Setup(), _battleData,
                                          _pvpStartAction)
        ->InitializePreBattle();
    co_yield Context::LoadContext();
}

}  // namespace Havrel
