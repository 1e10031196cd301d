/*
 * Applies what the player does on a team screen to the model, then brings the view into line with
 * it. Events of the view lead to handlers here, which change a slot in the model, redraw that slot
 * and then refresh requirements, lists and team info. Drawing reads from the model, so the model
 * has to change first. InitializeCharacterSelectionEvents must run before any tap can have an
 * effect.
 */
#include "game/features/pre-battle/selection/AbstractTeamSelectionController.h"

#include <algorithm>

#include "client-kit/sound/HvSoundController.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/TeamState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/UidOf.h"
#include "game/features/pre-battle/selection/AbstractTeamSelectionView.h"
#include "game/features/pre-battle/selection/AvailableCharacters.h"
#include "game/features/pre-battle/selection/MembersOf.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "models/requirements/RequirementService.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/teams/AbstractTeamSelectionModel.h"

namespace Havrel {

using Selection = AbstractTeamSelectionController;

// The roster is the model's own, so a sorting strategy set through it here is the one the view
// reads in SetModel.
AbstractTeamSelectionController::AbstractTeamSelectionController(
    Context& context, AbstractTeamSelectionView& view, AbstractTeamSelectionModel& model,
    Handler<std::string> characterLongPressAction)
    : _context(&context),
      _database(context.GetBinding<IDatabaseService>()),
      _navigation(context.GetBinding<NavigationManager>()),
      _bottomBar(context.GetBinding<IBottomBar>()),
      _roster(model.RosterModel()),
      _view(&view),
      _model(&model),
      _characterLongPressAction(std::move(characterLongPressAction)) {}

void AbstractTeamSelectionController::InitializeCharacterSelectionEvents() {
    // The model goes in first, as the view fills its edit panel from it. Both this and the view's
    // SetModel add their handlers with +=, so this is meant to be called once.
    _view->SetModel(_model);
    _view->EditTeamClickedEvent += Bind<&Selection::OnEditTeamClicked>(this);
    _view->EditTeamClosedEvent += Bind<&Selection::OnEditTeamClosed>(this);
    _view->CharacterSelectedEvent += Bind<&Selection::OnCharacterSelected>(this);
    _view->GroupBonusSelectedEvent += Bind<&Selection::OnGroupBannerPressed>(this);
    _view->SaveTeamEvent += Bind<&Selection::SaveModifications>(this);
    _view->CharacterInspected += Bind<&Selection::OnCharacterInspected>(this);
    _view->IntroAnimationDone += Bind<&Selection::OnIntroAnimationDone>(this);
    _view->SetRecommendedTeamPressed += Bind<&Selection::SetRecommendedPlayerTeam>(this);
    _view->GetEditTeamPanel().Sort += Bind<&Selection::OnSortCharacters>(this);
    _view->PlayerTeams().OnTeamIndexChanged += Bind<&Selection::OnTeamIndexChanged>(this);
    _view->PlayerTeams().CharacterGroupBonusPressed += Bind<&Selection::OnCharacterGroupBonusPressed>(this);
}

void AbstractTeamSelectionController::OnCharacterInspected(const Character& character) {
    if (character && _characterLongPressAction) _characterLongPressAction(character->Uid());
}

// ---- The edit panel

void AbstractTeamSelectionController::OnEditTeamClicked() {
    // A second tap while it opens would leave a second state on the bar.
    if (_view->EditTeamIsOpen()) return;
    // While editing, the back button closes the panel and drops the changes instead of leaving the
    // screen.
    _bottomBar->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&Selection::CancelEditTeam>(this)});
    UpdateCharacterSelection(true);
}

void AbstractTeamSelectionController::UpdateCharacterSelection(bool setActive) {
    _view->SetEditTeamPanel(setActive);
}

void AbstractTeamSelectionController::CancelEditTeam() {
    // The team is restored before the panel closes, since CloseEditTeam ends by checking whether
    // the button may be pressed, and that check reads the model.
    CancelModifications();
    _view->CloseEditTeam();
}

void AbstractTeamSelectionController::CancelModifications() {
    // Everything after this reads the model, so the undo comes first. The requirements follow at
    // once, because SetPlayerTeams ends in SetupTeamInfo, which has the view judge them.
    _model->CancelModifications();
    UpdateRequirementsMet();
    UpdateAvailableCharacters();
    SetPlayerTeams();
}

void AbstractTeamSelectionController::OnSortCharacters(CharacterSortingStrategy sortingStrategy) {
    _roster->SortingStrategy = sortingStrategy;
    UpdateAvailableCharacters();
    // Fills the lists in their new order without opening the panel.
    UpdateCharacterSelection(false);
}

// ---- The saved teams

void AbstractTeamSelectionController::SetPlayerTeams() {
    const int current = _model->CurrentTeamIndex();
    // Where the pages don't scroll, the current team alone is drawn.
    if (_view->PlayerTeams().IsScrollEnabled()) {
        const auto saved = std::ssize(_model->GetCurrentFactionTeamsState().Teams);
        // The pages are set up before the loop, because DrawTeam uses the page number as an index
        // into the saved teams without checking it.
        _view->PlayerTeams().ShowPages(static_cast<int>(saved));
        for (int team = 0; team < _view->PlayerTeams().PageCount(); ++team) {
            // The others are drawn as saved, while the current one is drawn below from the model,
            // with its unsaved changes. With three teams and index 1, DrawTeam gets 0 and 2, and
            // DrawSlot fills 1.
            if (team != current) DrawTeam(team);
        }
    }
    for (int slot = 0; slot < std::ssize(_model->CurrentTeamCharacters()); ++slot)
        DrawSlot(slot);
    _view->PlayerTeams().SetSelectedTeamIndex(current);
    SetupTeamInfo();
}

// Draws a page from the saved state. An empty slot becomes null rather than being left out, so the
// others keep their places.
void AbstractTeamSelectionController::DrawTeam(int teamIndex) const {
    CharacterList members;
    for (const auto& slot : _model->GetCurrentFactionTeamsState().Teams[teamIndex]->CharacterTeamStates)
        members.push_back(IsReferenceNull(slot->Character) ? nullptr
                                                           : _roster->GetCharacter(slot->Character->Uid));
    _view->ResetPlayerTeam(teamIndex, members);
}

void AbstractTeamSelectionController::OnTeamIndexChanged(int teamIndex) {
    // At this point the model's index is still that of the team being left. Its unsaved changes
    // are dropped and its page is redrawn as saved, then ChangeTeam moves on. Going from 0 to 2
    // redraws page 0 before page 2 is filled.
    _model->ResetTeamStates();
    DrawTeam(_model->CurrentTeamIndex());
    ChangeTeam(teamIndex);
}

void AbstractTeamSelectionController::ChangeTeam(int teamIndex) {
    // Comes first, since DrawSlot and SetupTeamInfo address the page by the model's current index.
    _model->ChangeCurrentTeam(teamIndex);
    for (int slot = 0; slot < std::ssize(_model->CurrentTeamCharacters()); ++slot)
        DrawSlot(slot);
    UpdateRequirementsMet();
    UpdateAvailableCharacters();
    SetupTeamInfo();
    UpdateCharacterSelection(false);
}

// ---- The slots

void AbstractTeamSelectionController::OnCharacterSelected(const std::string& uid) {
    const Character character = uid.empty() ? nullptr : _roster->GetCharacter(uid);
    // A character the player doesn't own gets through if it stands in the team already. Whether it
    // may then leave is decided in ToggleCharacter.
    if (character && (character->IsRecruited() || _model->GetIndexForCharacter(uid).Index >= 0))
        ToggleCharacter(uid);
}

void AbstractTeamSelectionController::ToggleCharacter(const std::string& uid) {
    // A negative slot means the character isn't in the team. If the team is full, or the character
    // is a guest or held back by CanRemoveFrom, the tap changes nothing.
    const auto [slot, isGuest] = _model->GetIndexForCharacter(uid);
    if (slot < 0) {
        if (const int free = _model->FirstEmptySlot(); free >= 0) SetCharacter(uid, free);
    } else if (!isGuest && CanRemoveFrom(slot)) {
        EmptySlot(slot);
        Play(Sound::RemoveCharacterFromSlot);
        Refresh();
    }
}

void AbstractTeamSelectionController::SetCharacter(const std::string& uid, int slotIndex) {
    // Replaces whoever stands in the slot without moving them elsewhere.
    _model->AddCharacterToTeam(slotIndex, uid);
    DrawSlot(slotIndex);
    Play(Sound::AddCharacterToSlot);
    Refresh();
}

void AbstractTeamSelectionController::ForceSetCharacter(const std::string& uid, int slotIndex) {
    // Clears the old slot first, so that nobody stands in two. Moving a character from slot 3 to
    // slot 0 empties 3, then replaces the one in 0. No refresh is needed in between, as
    // SetCharacter does it at the end.
    if (const int before = _model->GetIndexForCharacter(uid).Index; before >= 0 && before != slotIndex)
        EmptySlot(before);
    SetCharacter(uid, slotIndex);
}

void AbstractTeamSelectionController::SetRecommendedPlayerTeam() {
    const CharacterList candidates = RecommendTeam(*_model);
    // Candidates go in order into the slots that aren't a guest's. With five slots, a guest in
    // slot 0 and two candidates, they take 1 and 2, and anyone left in 3 or 4 who isn't a
    // candidate is removed. Candidates beyond the last slot are passed over.
    auto next = candidates.begin();
    for (int slot = 0; slot < std::ssize(_model->CurrentTeamCharacters()); ++slot) {
        // Read anew for each slot, because ForceSetCharacter may have emptied a later one in the
        // step before.
        const auto& [occupant, isGuest] = _model->CurrentTeamCharacters()[slot];
        if (isGuest) continue;
        if (next != candidates.end()) {
            ForceSetCharacter((*next++)->Uid(), slot);
        } else if (occupant && std::ranges::count(candidates, occupant) == 0) {
            EmptySlot(slot);
            Refresh();
        }
    }
}

// Changes and redraws the slot, no more. Callers have to see to it that Refresh follows, or power,
// requirements and lists would still tell of the old team.
void AbstractTeamSelectionController::EmptySlot(int slotIndex) {
    _model->AddCharacterToTeam(slotIndex, "");
    DrawSlot(slotIndex);
}

void AbstractTeamSelectionController::DrawSlot(int slotIndex) const {
    const auto& [character, isGuest] = _model->CurrentTeamCharacters()[slotIndex];
    _view->SetTeamMember(_model->CurrentTeamIndex(), slotIndex, character, isGuest);
}

// Callers use each member without a null check, so the list must not hold empty slots.
CharacterList AbstractTeamSelectionController::TeamMembers() const { return MembersOf(*_model); }

// ---- After the team has changed

void AbstractTeamSelectionController::Refresh() {
    // Both lists of the panel are handed over again if a requirement has flipped. Otherwise
    // updating the portraits is enough. The check comes before SetupTeamInfo, which has the view
    // decide about its button.
    const bool hasChanged = UpdateRequirementsMet();
    UpdateAvailableCharacters();
    SetupTeamInfo();
    if (hasChanged) _view->UpdateCharacterSelection();
    _view->GetEditTeamPanel().UpdateEditTeamPortraits();
}

// Checks every requirement against the current team. A named character has to be in it, and a
// general requirement is left to the service. A requirement of any other kind keeps the state it
// had.
bool AbstractTeamSelectionController::UpdateRequirementsMet() {
    const CharacterList members = TeamMembers();
    bool hasChanged = false;
    for (RequirementModel& each : _model->RequirementModels) {
        const bool wasMet = each.IsMet;
        if (const auto* named = RecordCast<SpecificCharacterRequirement>(each.Requirement.get())) {
            // GetIndexForCharacter finds guests too, so a guest can meet this.
            each.IsMet = _model->GetIndexForCharacter(named->CharacterData.Uid).Index >= 0;
        } else if (const auto* general = RecordCast<CharacterRequirement>(each.Requirement.get())) {
            each.IsMet =
                _context->GetBinding<RequirementService>()->IsCharacterRequirementMet(*general, &members);
            // These are judged one by one, so each can show its own state. They don't count as a
            // change for the return value, and a missing condition is unmet.
            for (SubRequirementModel& condition : each.SubRequirements) {
                condition.IsMet =
                    condition.SubRequirement && IsSubRequirementMet(*condition.SubRequirement, general->Count,
                                                                    general->IgnoreCount, members);
            }
        }
        // Adds up over the loop, so a later requirement that stayed the same doesn't hide an
        // earlier flip.
        hasChanged |= each.IsMet != wasMet;
    }
    return hasChanged;
}

void AbstractTeamSelectionController::ListCharacters() { ListAvailableCharacters(*_model); }

// Both depend on who is in the team, so this belongs after each change to it. ListCharacters can
// be overridden, and the group bonuses are still refreshed.
void AbstractTeamSelectionController::UpdateAvailableCharacters() {
    ListCharacters();
    RefreshGroupBonusCache();
}

void AbstractTeamSelectionController::Play(Sound sound) const {
    _context->GetBinding<HvSoundController>()->Play(sound);
}

}  // namespace Havrel
