/*
 * Adds lent characters and battle items to the choice of a team. Guests are held in this model
 * beside the team state, and when the slots are rebuilt they take precedence over what the team
 * names. Own characters appear only if recruited, own items only if some are left. Changes to
 * characters, items or guests end in UpdateCurrentTeamModels, which keeps both slot lists in step
 * with the team.
 */
#include "models/teams/PreBattleModel.h"

#include <algorithm>
#include <string>

#include "core/errors/Errors.h"
#include "data/CharacterTeamState.h"
#include "data/DataReference.h"
#include "data/FactionTeamsState.h"
#include "data/TeamState.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/BattleItemModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

void PreBattleModel::UpdateCurrentTeamModels() {
    // The base fills the character slots and reaches this class's ResolveCharacter on the way.
    AbstractPreBattleModel::UpdateCurrentTeamModels();
    const auto team = CurrentTeamState();
    for (std::size_t slot = 0; slot < _items.size(); ++slot)
        _items[slot] = ResolveBattleItem(slot, *team);
}

std::shared_ptr<RosterCharacterModel> PreBattleModel::FindRecruited(std::string_view uid) const {
    const auto character = _roster->GetCharacter(uid);
    return character && character->IsRecruited() ? character : nullptr;
}

TeamCharacter PreBattleModel::ResolveCharacter(int slot, std::string_view uid) const {
    // The slot is a valid index here, as the guest array and the base's slot list are both
    // MaxCharactersInTeam long.
    if (_guests[slot]) return {_guests[slot], true};
    return {FindRecruited(uid)};
}

TeamBattleItem PreBattleModel::ResolveBattleItem(std::size_t slot, const TeamState& team) const {
    // Guest items cover the first slots without erasing what the team has there. With one guest,
    // slot 0 shows it whatever the team names, and slot 1 still comes from the team.
    if (slot < _guestItems.size() && _guestItems[slot]) return {_guestItems[slot], true};
    if (slot >= team.BattleItems.size() || team.BattleItems[slot].Uid.empty()) return {};

    const std::string& uid = team.BattleItems[slot].Uid;
    const auto item = IsFtue() ? _armory->GetFtueBattleItem(uid) : _armory->GetBattleItem(uid);
    // An item that has run out leaves the slot empty, though the team goes on naming it.
    return {item && item->AmountOwned() > 0 ? item : nullptr};
}

void PreBattleModel::CancelModifications() {
    // Must stand before the reset: it takes the restricted team from the working copy that still
    // has the edits. After the reset it would find the saved state instead.
    LoadRestrictedTeamFromModifiedTeamsState();
    ResetTeamStates();
    ClearMissionEventTeam();
    ChangeCurrentTeam(CurrentTeamIndex());
}

void PreBattleModel::ClearMissionEventTeam() {
    const auto meetsRequirements = [this](const std::string& uid) {
        return std::ranges::any_of(RequirementsMetCharacters, [&](const TeamCharacter& met) {
            return met.Character && met.Character->Uid() == uid;
        });
    };
    // Other factions' teams and restricted teams are left alone.
    if (_faction == PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral) && !HasTeamRestrictions()) {
        for (const auto& team : GetCurrentFactionTeamsState().Teams) {
            for (const auto& slot : team->CharacterTeamStates) {
                // Relies on RequirementsMetCharacters being filled beforehand. While that list is
                // empty nobody passes, and the neutral teams are emptied.
                if (slot->Character && !meetsRequirements(slot->Character->Uid))
                    slot->Character = DataReference();
            }
        }
    }
    UpdateCurrentTeamModels();
}

void PreBattleModel::SetGuestCharacter(std::shared_ptr<RosterCharacterModel> guest, int index) {
    ThrowIfNull(guest, "guest");
    // Set before the uid is added, because adding rebuilds the slots. An unrecruited guest would
    // otherwise resolve to an empty slot.
    ElementAt(_guests, index) = guest;
    AddCharacterToTeam(index, guest->Uid());
}

bool PreBattleModel::HasCharacterAsGuest(const RosterCharacterModel& guest) const {
    // Compares the objects, not the uids, so the player's own model of the same character doesn't
    // count as the guest.
    return std::ranges::any_of(_guests, [&](const auto& each) { return each.get() == &guest; });
}

int PreBattleModel::GetGuestCount() const {
    // With two guests, one of whom the player has recruited too, the result is 1.
    return static_cast<int>(std::ranges::count_if(
        _guests, [this](const auto& guest) { return guest && !FindRecruited(guest->Uid()); }));
}

int PreBattleModel::CurrentNonGuestTeamCount() const {
    return static_cast<int>(
        std::ranges::count_if(_characters, [](const auto& slot) { return slot.Character && !slot.IsGuest; }));
}

TeamSlotIndex PreBattleModel::GetIndexForBattleItem(std::string_view uid) const {
    for (int index = 0; const auto& [item, isGuest] : _items) {
        if (item && item->Uid() == uid) return {index, isGuest};
        ++index;
    }
    return {};
}

int PreBattleModel::FirstEmptyBattleItemSlot() const {
    const auto empty = std::ranges::find_if(_items, [](const auto& slot) { return !slot.Item; });
    return empty == _items.end() ? -1 : static_cast<int>(empty - _items.begin());
}

void PreBattleModel::AddGuestBattleIItem(std::shared_ptr<BattleItemModel> guest) {
    // Guests beyond MaxBattleItems are kept in the list but get no slot.
    _guestItems.push_back(std::move(guest));
    UpdateCurrentTeamModels();
}

void PreBattleModel::AddBattleItem(int index, std::string_view uid) {
    ElementAt(CurrentTeamState()->BattleItems, index).Uid = uid;
    UpdateCurrentTeamModels();
}

void PreBattleModel::RemoveBattleItem(std::string_view uid) {
    const auto team = CurrentTeamState();
    // Searches the team state, so an item that is hidden by a guest or has run out can be removed
    // as well. Of several entries with the same uid the first is cleared.
    const auto found = std::ranges::find(team->BattleItems, uid, &DataReference::Uid);
    if (found == team->BattleItems.end()) return;
    found->Uid.clear();
    UpdateCurrentTeamModels();
}

void PreBattleModel::ClearBattleItems() {
    // Also brings the list to its full length, whatever size the saved team had. Guest items stay.
    CurrentTeamState()->BattleItems.assign(_items.size(), DataReference());
    UpdateCurrentTeamModels();
}

}  // namespace Havrel
