#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "models/requirements/RequirementModel.h"

namespace Havrel {

class ArmoryModel;
class RosterCharacterModel;
class RosterModel;
struct FactionTeamsState;
struct TeamState;
struct TeamsState;

/// A character in a team, or offered for one. A guest is lent by the battle.
struct TeamCharacter {
    std::shared_ptr<RosterCharacterModel> Character;  // null in an empty slot
    bool IsGuest = false;
};

/// Where somebody or something stands in a team.
struct TeamSlotIndex {
    int Index = -1;  // for nowhere
    bool IsGuest = false;

    friend bool operator==(const TeamSlotIndex&, const TeamSlotIndex&) = default;
};

/// The player's saved teams while a screen edits them: a working copy, the team that is selected in it, and
/// the characters of that team.
class AbstractTeamSelectionModel : public Trackable {
public:
    /// Takes a new working copy. The selected team stays selected; at first it is team 0.
    virtual void ApplyStateData(std::shared_ptr<TeamsState> teams);
    /// Goes back to the saved teams.
    virtual void CancelModifications();
    /// The same for the working copy alone: the slots stay as they are.
    void ResetTeamStates();

    const std::shared_ptr<TeamsState>& OriginalTeamsState() const noexcept { return _original; }
    const std::shared_ptr<TeamsState>& ModifiedTeamsState() const noexcept { return _modified; }
    const Ref<Havrel::RosterModel>& RosterModel() const noexcept { return _roster; }
    const Ref<Havrel::ArmoryModel>& ArmoryModel() const noexcept { return _armory; }

    /// Its uid.
    const std::string& CurrentFaction() const noexcept { return _faction; }
    /// The slots stay as they are.
    void ChangeCurrentFaction(std::string_view factionUid);
    FactionTeamsState& GetCurrentFactionTeamsState() const;

    int CurrentTeamIndex() const noexcept { return _teamIndex; }
    void ChangeCurrentTeam(int teamIndex);
    virtual std::shared_ptr<TeamState> CurrentTeamState() const;

    /// By slot.
    const std::vector<TeamCharacter>& CurrentTeamCharacters() const noexcept { return _characters; }
    int CurrentTeamCount() const noexcept;
    /// -1 when the team is full.
    int FirstEmptySlot() const noexcept;
    TeamSlotIndex GetIndexForCharacter(std::string_view uid) const;

    void AddCharacterToTeam(int index, std::string_view uid);
    void RemoveCharacterFromTeam(std::string_view uid);
    /// Fills the slots anew from the selected team.
    virtual void UpdateCurrentTeamModels();
    /// Empties the slots that repeat an earlier one, and saves if there were any.
    void CleanupRestrictedTeamState(const std::function<void()>& saveAction);

    bool IsFtue() const noexcept { return _isFtue; }
    void SetIsFtue(bool isFtue) noexcept { _isFtue = isFtue; }

    // The screen evaluates and fills these.
    std::vector<RequirementModel> RequirementModels;
    std::vector<TeamCharacter> RequirementsMetCharacters;
    std::vector<TeamCharacter> RequirementsNotMetCharacters;

protected:
    AbstractTeamSelectionModel(std::vector<RequirementModel> requirementModels,
                               Ref<Havrel::RosterModel> roster, Ref<Havrel::ArmoryModel> armory);

    static std::shared_ptr<TeamState> MakeEmptyTeam();

    /// Who stands in a slot for which the team names that uid, which may be empty.
    virtual TeamCharacter ResolveCharacter(int slot, std::string_view uid) const;
    /// After new saved teams have come; `before` is the working copy until then, or null.
    virtual void SelectTeam(const TeamsState* before);

    Ref<Havrel::RosterModel> _roster;
    Ref<Havrel::ArmoryModel> _armory;
    std::shared_ptr<TeamsState> _original;
    std::shared_ptr<TeamsState> _modified;
    std::string _faction;
    std::vector<TeamCharacter> _characters;

private:
    int _teamIndex = 0;
    bool _isFtue = false;
};

}  // namespace Havrel
