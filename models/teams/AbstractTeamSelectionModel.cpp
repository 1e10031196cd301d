/*
 * Keeps the saved teams and a working copy apart while a team is edited, and mirrors the current
 * team in a list of resolved characters. ApplyStateData must run first; it makes the copy and lets
 * SelectTeam pick the team. Edits write uids into the team state and then call
 * UpdateCurrentTeamModels, which rebuilds the slots through ResolveCharacter. Subclasses change
 * the outcome by overriding CurrentTeamState, ResolveCharacter or SelectTeam.
 */
#include "models/teams/AbstractTeamSelectionModel.h"

#include <algorithm>
#include <fmt/format.h>
#include <optional>

#include "core/errors/Errors.h"
#include "data/CharacterTeamState.h"
#include "data/DataReference.h"
#include "data/FactionTeamsState.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/constants/GameConstants.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "data/player/Teams.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

// The slot list gets its full length here and keeps it, so a slot index stays valid even for an
// empty team.
AbstractTeamSelectionModel::AbstractTeamSelectionModel(std::vector<RequirementModel> requirementModels,
                                                       Ref<Havrel::RosterModel> roster,
                                                       Ref<Havrel::ArmoryModel> armory)
    : RequirementModels(std::move(requirementModels)),
      _roster(std::move(roster)),
      _armory(std::move(armory)),
      _characters(GameConstants::MaxCharactersInTeam) {}

std::shared_ptr<TeamState> AbstractTeamSelectionModel::MakeEmptyTeam() {
    auto team = std::make_shared<TeamState>();
    // Each slot gets a state object of its own, as the edits write through these pointers without
    // a null check.
    for (int slot = 0; slot < GameConstants::MaxCharactersInTeam; ++slot)
        team->CharacterTeamStates.push_back(std::make_shared<CharacterTeamState>());
    team->BattleItems.resize(GameConstants::MaxBattleItems);
    return team;
}

void AbstractTeamSelectionModel::ApplyStateData(std::shared_ptr<TeamsState> teams) {
    // Holds on to the old working copy, which the reset replaces, so that SelectTeam can still
    // read the selected index from it.
    const auto before = _modified;
    _original = std::move(teams);
    ResetTeamStates();
    SelectTeam(before.get());
}

void AbstractTeamSelectionModel::SelectTeam(const TeamsState* before) {
    // Looked up by faction. If the old copy has no teams for it, or there was no old copy, the
    // selection starts at team 0.
    const auto* teams = before ? before->FactionsTeams.FindObject(_faction) : nullptr;
    ChangeCurrentTeam(teams ? teams->CurrentFactionTeamIndex : 0);
}

void AbstractTeamSelectionModel::CancelModifications() {
    ResetTeamStates();
    ChangeCurrentTeam(_teamIndex);
}

// Without saved teams the working copy becomes null, and GetCurrentFactionTeamsState throws until
// some arrive.
void AbstractTeamSelectionModel::ResetTeamStates() { _modified = _original ? GetCopy(*_original) : nullptr; }

void AbstractTeamSelectionModel::ChangeCurrentFaction(std::string_view factionUid) {
    // Checked before the assignment, so a bad uid leaves the current faction as it was.
    if (!_modified || !_modified->FactionsTeams.Contains(factionUid))
        throw ArgumentException(fmt::format("New current faction uid {} is invalid.", factionUid));
    _faction = factionUid;
}

FactionTeamsState& AbstractTeamSelectionModel::GetCurrentFactionTeamsState() const {
    auto* teams = _modified ? _modified->FactionsTeams.FindObject(_faction) : nullptr;
    if (!teams) throw InvalidOperationException("Teams have not been initialized correctly.");
    return *teams;
}

void AbstractTeamSelectionModel::ChangeCurrentTeam(int teamIndex) {
    auto& teams = GetCurrentFactionTeamsState();
    if (teamIndex < 0 || teamIndex >= std::ssize(teams.Teams))
        throw ArgumentException(fmt::format("New team index + {} is invalid.", teamIndex));
    // Stored twice: the member serves this model, and the index in the working copy is what
    // SelectTeam reads after the next ApplyStateData.
    teams.CurrentFactionTeamIndex = _teamIndex = teamIndex;
    UpdateCurrentTeamModels();
}

std::shared_ptr<TeamState> AbstractTeamSelectionModel::CurrentTeamState() const {
    return ElementAt(GetCurrentFactionTeamsState().Teams, _teamIndex);
}

int AbstractTeamSelectionModel::CurrentTeamCount() const noexcept {
    return static_cast<int>(
        std::ranges::count_if(_characters, [](const auto& slot) { return slot.Character != nullptr; }));
}

int AbstractTeamSelectionModel::FirstEmptySlot() const noexcept {
    const auto empty = std::ranges::find_if(_characters, [](const auto& slot) { return !slot.Character; });
    return empty == _characters.end() ? -1 : static_cast<int>(empty - _characters.begin());
}

// Searches the resolved slots, not the uids in the team state. With an empty slot 0 and the
// character in slot 1 the result is 1, since empty slots count too.
TeamSlotIndex AbstractTeamSelectionModel::GetIndexForCharacter(std::string_view uid) const {
    for (int index = 0; const auto& [character, isGuest] : _characters) {
        if (character && character->Uid() == uid) return {index, isGuest};
        ++index;
    }
    return {};
}

void AbstractTeamSelectionModel::AddCharacterToTeam(int index, std::string_view uid) {
    // CurrentTeamState is virtual, so the write lands in whichever team the subclass puts forward.
    // An empty uid clears the slot.
    ElementAt(CurrentTeamState()->CharacterTeamStates, index)->Character = DataReference(std::string(uid));
    UpdateCurrentTeamModels();
}

void AbstractTeamSelectionModel::RemoveCharacterFromTeam(std::string_view uid) {
    // Does nothing for a character that isn't in a slot.
    if (const int index = GetIndexForCharacter(uid).Index; index >= 0) AddCharacterToTeam(index, "");
}

void AbstractTeamSelectionModel::UpdateCurrentTeamModels() {
    const auto team = CurrentTeamState();
    for (int slot = 0; slot < std::ssize(_characters); ++slot) {
        // Starts out empty for each slot, so a saved team with fewer entries than there are slots
        // leaves the rest without a uid. Entries beyond the last slot are ignored.
        std::string_view uid;
        if (slot < std::ssize(team->CharacterTeamStates))
            uid = UidOf(team->CharacterTeamStates[slot]->Character);
        _characters[slot] = ResolveCharacter(slot, uid);
    }
}

TeamCharacter AbstractTeamSelectionModel::ResolveCharacter(int /*slot*/, std::string_view uid) const {
    return {_roster->GetCharacter(uid)};
}

void AbstractTeamSelectionModel::CleanupRestrictedTeamState(const std::function<void()>& saveAction) {
    const auto team = CurrentTeamState();
    // Collects the references met so far, so the first occurrence stays: for A, B, A the third
    // slot is emptied.
    std::vector<std::optional<DataReference>> seen;
    bool hasChanged = false;
    for (auto& slot : team->CharacterTeamStates) {
        if (AddExclusive(seen, slot->Character)) continue;
        HvLogger::LogWarning(fmt::format("Cleaning up restricted team state for doubled character {}",
                                         UidOf(slot->Character)));
        // Puts in a new state rather than clearing the reference, so whatever else the slot's
        // state held goes as well.
        slot = std::make_shared<CharacterTeamState>();
        hasChanged = true;
    }
    // Runs after the loop, so several repeats cause one save. An empty function is allowed.
    if (hasChanged && saveAction) saveAction();
}

}  // namespace Havrel
