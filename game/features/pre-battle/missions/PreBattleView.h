#pragma once

#include "game/features/pre-battle/preparation/AbstractPreBattleView.h"
#include "game/ui/widgets/battle-items/BattleItemSelection.h"
#include "game/ui/widgets/battle-items/PrebattleBattleItemButton.h"

namespace Havrel {

class ITutorial;
class PreBattleModel;
class RequirementService;
class TutorialModel;

/// The screen before a mission or a raid. It adds what the battle asks of the team or pays more for, and the
/// battle items.
class PreBattleView final : public AbstractPreBattleView {
public:
    static void Build(Builder<PreBattleView>& ui);

    Event<> EditBattleItemClickedEvent;
    /// With its uid, from a slot or from the list.
    Event<std::string> BattleItemSelectedEvent;
    Event<> EnemyTeamPopupPressed;

    void ShowMission(Ref<const PreBattleModel> model, std::string enemyPower);

    void ToggleBattleItems(bool active) const { _battleItemsButtonsContainer->SetActive(active); }
    void SetBattleItem(int slot, std::shared_ptr<BattleItemModel> item, bool equipping, bool asGuest);
    /// Opens the list, or refills it. The slot is highlighted, unless it is -1.
    void SetEditBattleItemPanel(std::vector<std::shared_ptr<BattleItemModel>> items, int slotIndex);
    bool IsEditBattleItemPanelActive() const { return _editBattleItemPanel->GetGameObject()->IsActiveSelf(); }

    void CloseEditTeam() override;
    bool IsEditing() const override { return EditTeamIsOpen() || IsEditBattleItemPanelActive(); }
    void CheckForPlayerTeamConditionsMet() override;
    void Inject(IServiceProvider& services) override;

private:
    /// A line of text, ticked once the team does what it says.
    struct Note {
        Wired<GameObject> Container;
        Wired<Label> Text;
        Wired<GameObject> Checkmark;
    };

    bool CanPressBottomButton() const override;
    void OnIntroAnimationDone() override;
    void SetRequirements() const;
    void UpdateCheckmarks() const;
    void OnBattleItemClicked(int slot, BattleItemModel* item);
    void OnEditBattleItemIndexVisible(const std::shared_ptr<BattleItemModel>& item, BattleItemListItem& entry,
                                      int slotIndex);
    void HighlightSlot(int slotIndex) const;

    Note _battleRestrictions;
    Note _bonusRewards;
    Wired<GameObject> _battleItemsButtonsContainer;
    std::vector<Wired<PrebattleBattleItemButton>> _battleItems;
    Wired<BattleItemSelection> _editBattleItemPanel;

    Ref<const PreBattleModel> _model;
    Ref<RequirementService> _requirementService;
    Ref<TutorialModel> _tutorialModel;
    Ref<ITutorial> _tutorial;
};

}  // namespace Havrel
