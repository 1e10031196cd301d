#pragma once

#include <map>
#include <string>

#include "game/features/characters/group-bonuses/GroupBonusEntry.h"
#include "game/ui/portraits/group-bonuses/GroupBonusDescriptionList.h"
#include "game/ui/portraits/lists/CharacterSelection.h"
#include "game/ui/puppets/effects/BaseMfx.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "models/roster/RosterViewModels.h"

namespace Havrel {

/// A character's partners and its group, and what the selected one gives.
class GroupBonusPanel final : public Component {
public:
    static void Build(Builder<GroupBonusPanel>& ui);

    // With the uid of a character who is recruited, and of one who isn't
    Event<std::string> CharacterSelectionAction;
    Event<std::string> CharacterFindAction;
    Event<> GroupBonusDetailsUpdated;

    void SetRosterViewModels(const RosterViewModels& models) { _models = models; }

    /// Selects the first partner whose bonus is open, else the group. A refresh keeps the selection.
    void Show(std::shared_ptr<const RosterCharacterModel> character, bool refresh,
              bool ignoreUnrecruitedAllies);
    void UpdateAllyGroupBonusNotifications() const;
    void PlayLevelUp(Handler<> endAction) const;
    void Hide();

private:
    /// Whether its bonus is open.
    bool AddAlly(const std::string& uid, const RosterCharacterModel& ally);
    GroupBonusEntry& AddEntry(const std::string& uid);
    int LevelWith(const std::string& allyUid) const;
    int RequiredLevel() const;
    void Select(const std::string& uid);
    void ShowAlly(const RosterCharacterModel& ally) const;
    void ShowGroup(const GroupBonusData& group) const;
    void BindMember(const CharacterPortrait::Character& member, GroupBonusCharacterPortrait& card);
    void OnFindShardsPressed() { CharacterFindAction(std::string(_selectedUid)); }

    ChildPool<GroupBonusEntry> _buttons;
    Wired<GameObject> _allyGroupBonusPanel;
    Wired<TextComponent> _allyName;
    Wired<TextComponent> _allyGroupBonusLevel;
    Wired<TextComponent> _allyGroupBonusDesc;
    Wired<GameObject> _findShardsButton;
    Wired<GameObject> _groupBonusPanel;
    Wired<TextComponent> _groupBonusName;
    Wired<TextComponent> _membersText;
    Wired<CharacterSelectionGroupBonus> _groupBonusCharactersSelection;
    Wired<GroupBonusDescriptionList> _groupBonusDescriptionList;
    Wired<BaseMfx> _levelUpAnim;

    RosterViewModels _models;
    std::shared_ptr<const RosterCharacterModel> _character;
    /// By the uid of a partner, or of the group.
    NotCloned<std::map<std::string, Ref<GroupBonusEntry>>> _entries;
    std::string _selectedUid;
};

}  // namespace Havrel
