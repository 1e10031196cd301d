/*
 * Keeps the roster's list sorted and filtered and opens the screen of a chosen character. The
 * order and the filter live in the shared roster model, so RefreshView changes the model first and
 * then has the view redraw from it. The view's events, updates of the player's state, queued
 * commands and the tutorial all lead either to RefreshView or to GoToCharacterManagement, which
 * ignores a uid that the roster doesn't have.
 */
#include "game/features/roster/CharacterRosterController.h"

#include "data/RosterState.h"
#include "data/constants/StaticDataUids.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

CharacterRosterController::CharacterRosterController(Ref<Context> context, Ref<CharactersRosterTab> view)
    : _context(std::move(context)),
      _view(std::move(view)),
      _rosterModel(_context->GetBinding<RosterModel>()) {
    using Self = CharacterRosterController;
    const auto resources = _context->GetBinding<ResourceModel>();
    // Computed before the view gets the models, so that it doesn't start with needs that are out
    // of date.
    resources->ComputeCharacterNeeds(*_rosterModel);
    _view->SetModels(_rosterModel, resources);
    _view->ViewEntered += Bind<&Self::OnViewEntered>(this);
    _view->CharacterSelected += Bind<&Self::GoToCharacterManagement>(this);
    _view->RecruitClicked += Bind<&Self::GoToCharacterManagement>(this);
    _view->CharacterInspected += Bind<&Self::OnCharacterInspected>(this);
    _view->Sort += Bind<&Self::OnSortCharacters>(this);
    // A changed filter leaves the player's state as it was, so UpdateWithPlayerState is skipped
    // and only the filters are applied.
    _view->Filter += {this, [this] { RefreshView(false); }};

    // An update that comes while the tab is inactive is passed over here; OnViewEntered makes up
    // for it with a full refresh.
    _context->GetBinding<PlayerStateService>()->RegisterUpdateListener<RosterState>(
        {this, [this](const auto&) {
             // The character screen steps through the list, which has to stay in its order until then.
             if (_view && _view->IsActiveAndEnabled()) RefreshView(true);
         }});
    PrepareFtueCharacterPress();
}

void CharacterRosterController::ExecuteControllerCommands() const {
    // The command is taken off the queue only when it is meant for this controller, so another's
    // stays there.
    const ControllerCommand command =
        _context->GetBinding<ControllerCommandsModel>()->PopControllerCommandIfControllerMatches(
            CommandTarget::CharacterRosterController);
    if (command.Command == "GoToCharacter") GoToCharacterManagement(command.Parameter);
}

void CharacterRosterController::OnViewEntered() const {
    RefreshView(true);
    // Taken out of the model as it is read, so the next entry shows the list and doesn't jump to
    // the same character again.
    const auto wanted = std::exchange(_rosterModel->CharacterToShowOnContextSwitch, nullptr);
    // Blocks taps on the list while the other screen opens. An entry with nobody wanted passes
    // false and so lifts an earlier block.
    _view->BlockInput(wanted != nullptr);
    if (wanted) GoToCharacterManagement(wanted->Uid());
}

void CharacterRosterController::RefreshView(bool sortingChanged) const {
    _rosterModel->SortCharacters();
    _rosterModel->FilterCharacters();
    if (sortingChanged) _view->UpdateWithPlayerState();
    _view->ApplyFilters();
}

void CharacterRosterController::OnSortCharacters(CharacterSortingStrategy strategy) const {
    _rosterModel->SortingStrategy = strategy;
    RefreshView(true);
}

void CharacterRosterController::OnCharacterInspected(const CharacterPortrait::Character& character) const {
    RuntimeHook::StartCoroutine(_context->GetBinding<ITooltipService>()->ShowCharacterTooltip(character));
}

void CharacterRosterController::GoToCharacterManagement(const std::string& uid) const {
    // A link may name anybody.
    if (_rosterModel->GetCharacter(uid))
        _context->GetBinding<IHomeNavigationController>()->GoToCharacterManagement(uid);
}

void CharacterRosterController::PrepareFtueCharacterPress() {
    using namespace StaticDataUids::Tutorial;
    const auto tutorial = _context->TryGetBinding<ITutorial>();
    if (!tutorial || !_context->GetBinding<TutorialModel>()->IsAtStep(FtueMain, FtueMainRosterPoltrane))
        return;
    // Set during construction, before the first refresh that OnViewEntered can cause, so the list
    // is sorted with these two from the start.
    _rosterModel->FtueSortingOverride = {std::string(KorvashUid), std::string(FeskelUid)};
    tutorial->SetForcedFlowAction(Handler<>{this, [this] {
                                                GoToCharacterManagement(std::string(KorvashUid));
                                                // The override lasts only for this step; once the
                                                // forced press is done, later sorts follow the
                                                // player's strategy again.
                                                _rosterModel->FtueSortingOverride.clear();
                                            }});
}

}  // namespace Havrel
