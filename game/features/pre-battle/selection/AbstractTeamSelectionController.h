#pragma once

#include <string>

#include "core/events/Handler.h"
#include "data/presentation/sounds/Sound.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/requirements/CharacterMatching.h"
#include "models/roster/CharacterSort.h"

namespace Havrel {

class AbstractTeamSelectionModel;
class AbstractTeamSelectionView;
class IBottomBar;
class IDatabaseService;
class NavigationManager;
class RosterModel;

/// What all screens share on which the player puts characters into a team of five: who may join, what a tap
/// does, and what is shown about the team. Each screen saves in its own way.
class AbstractTeamSelectionController : public Trackable {
public:
    /// Draws the teams anew, with all that is told about the current one.
    virtual void SetPlayerTeams();
    /// Takes it out of the team, or puts it into the first free slot. Guests stay.
    void ToggleCharacter(const std::string& uid);
    /// Fills the slots of all but the guests with the strongest who may join, and empties those of others.
    virtual void SetRecommendedPlayerTeam();
    /// Explains the group of a character. The handler gets the uid of a member who is tapped.
    void DisplayGroupBonusPopup(const std::string& characterUid,
                                Handler<std::string> characterSelected = {}) const;

protected:
    using Character = std::shared_ptr<RosterCharacterModel>;

    /// The action gets the uid of a character whose portrait is held.
    AbstractTeamSelectionController(Context& context, AbstractTeamSelectionView& view,
                                    AbstractTeamSelectionModel& model,
                                    Handler<std::string> characterLongPressAction);

    /// Hands the view its model, and listens to it from now on.
    void InitializeCharacterSelectionEvents();

    virtual void SaveModifications() = 0;
    virtual void OnIntroAnimationDone() {}
    virtual void OnCharacterInspected(const Character& character);
    void OnCharacterSelected(const std::string& uid);

    // The edit panel
    virtual void OnEditTeamClicked();
    virtual void OnEditTeamClosed() {}
    /// Refills its lists, and opens it if asked to.
    virtual void UpdateCharacterSelection(bool setActive);
    virtual void CancelModifications();
    void CancelEditTeam();

    // The saved teams
    /// Drops what hasn't been saved.
    virtual void OnTeamIndexChanged(int teamIndex);
    void ChangeTeam(int teamIndex);

    // The slots
    virtual bool CanRemoveFrom(int /*slot*/) const { return true; }
    /// In place of whoever stands there.
    void SetCharacter(const std::string& uid, int slotIndex);
    /// One step of the recommendation. Who is in the team already moves.
    virtual void ForceSetCharacter(const std::string& uid, int slotIndex);
    void EmptySlot(int slotIndex);
    void DrawSlot(int slotIndex) const;
    CharacterList TeamMembers() const;
    int GetPlayerTeamPowerRating() const;

    // After the team has changed
    /// Whether any has changed.
    bool UpdateRequirementsMet();
    virtual void ListCharacters();
    void UpdateAvailableCharacters();
    void SetupTeamInfo() const;

    void Play(Sound sound) const;

    const Ref<Context> _context;
    const Ref<IDatabaseService> _database;
    const Ref<NavigationManager> _navigation;
    const Ref<IBottomBar> _bottomBar;
    const Ref<RosterModel> _roster;

private:
    void OnSortCharacters(CharacterSortingStrategy sortingStrategy);
    void OnGroupBannerPressed(const std::string& characterUid) const;
    void OnCharacterGroupBonusPressed(const Character& character, int count) const;
    void Refresh();
    void DrawTeam(int teamIndex) const;
    void SetColorWheel() const;
    void UpdateGroupBonuses() const;
    void RefreshGroupBonusCache() const;
    /// Each member, with the number of team mates with whom it has a synergy.
    std::vector<std::pair<Character, int>> GetGroupBonusesPerCharacter() const;

    const Ref<AbstractTeamSelectionView> _view;
    const Ref<AbstractTeamSelectionModel> _model;
    const Handler<std::string> _characterLongPressAction;
};

}  // namespace Havrel
