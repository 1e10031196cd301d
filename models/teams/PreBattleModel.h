#pragma once

#include <array>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "data/constants/GameConstants.h"
#include "models/requirements/RequirementModel.h"
#include "models/teams/AbstractPreBattleModel.h"
#include "models/teams/AbstractTeamSelectionModel.h"

namespace Havrel {

class ArmoryModel;
class BattleItemModel;
class RosterCharacterModel;
class RosterModel;
struct TeamState;

/// A battle item in a team. A guest is lent by the battle.
struct TeamBattleItem {
    std::shared_ptr<BattleItemModel> Item;  // null in an empty slot
    bool IsGuest = false;
};

/// The choice of a team for a battle of the campaign or of an event, with guests and battle items.
class PreBattleModel final : public AbstractPreBattleModel {
public:
    PreBattleModel(PreBattleSetup battle, std::vector<RequirementModel> requirementModels,
                   Ref<Havrel::RosterModel> roster, Ref<Havrel::ArmoryModel> armory)
        : AbstractPreBattleModel(std::move(battle), std::move(requirementModels), std::move(roster),
                                 std::move(armory)) {}

    void UpdateCurrentTeamModels() override;
    /// The team of a restricted battle keeps its edits.
    void CancelModifications() override;
    /// Takes those who don't meet the requirements out of all neutral teams, if the battle is fought with
    /// one.
    void ClearMissionEventTeam();

    void SetGuestCharacter(std::shared_ptr<RosterCharacterModel> guest, int index);
    bool HasCharacterAsGuest(const RosterCharacterModel& guest) const;
    /// Those that the player hasn't recruited.
    int GetGuestCount() const;
    int CurrentNonGuestTeamCount() const;

    /// By slot.
    std::span<const TeamBattleItem> CurrentBattleItems() const noexcept { return _items; }
    TeamSlotIndex GetIndexForBattleItem(std::string_view uid) const;
    /// -1 when all are taken.
    int FirstEmptyBattleItemSlot() const;
    /// Guests take the slots from the first on.
    void AddGuestBattleIItem(std::shared_ptr<BattleItemModel> guest);
    void AddBattleItem(int index, std::string_view uid);
    void RemoveBattleItem(std::string_view uid);
    void ClearBattleItems();

private:
    TeamCharacter ResolveCharacter(int slot, std::string_view uid) const override;
    TeamBattleItem ResolveBattleItem(std::size_t slot, const TeamState& team) const;
    std::shared_ptr<RosterCharacterModel> FindRecruited(std::string_view uid) const;

    std::array<std::shared_ptr<RosterCharacterModel>, GameConstants::MaxCharactersInTeam> _guests;
    std::vector<std::shared_ptr<BattleItemModel>> _guestItems;
    std::array<TeamBattleItem, GameConstants::MaxBattleItems> _items;
};

}  // namespace Havrel
