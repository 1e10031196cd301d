#pragma once

#include "game/features/pre-battle/preparation/AbstractPreBattleController.h"

namespace Havrel {

class PreBattleModel;
class PreBattleView;
struct RaidBossBattleDetails;

/// Before a battle of the campaign, of an event, of a raid or of the tutorial. These may lend guests, and a
/// raid takes battle items.
class PreBattleController final : public AbstractPreBattleController {
public:
    PreBattleController(Context& context, PreBattleView& view, PreBattleModel& model,
                        Handler<> battleStartAction);

private:
    void PrepareTeam() override;
    void ApplyTeamRequirements() override;
    void FillScreen() override;

    void UpdateCharacterSelection(bool setActive) override;
    void OnEditPanelOpened();
    void OnTeamIndexChanged(int teamIndex) override;
    void CancelModifications() override;
    bool CanRemoveFrom(int slot) const override { return slot == 0 || !IsAtModifyTeamTutorialStep(); }
    void ForceSetCharacter(const std::string& uid, int slotIndex) override;
    bool IsAtModifyTeamTutorialStep() const;
    bool IsAtAddWyssandraTutorialStep() const;

    int GetGuestCount() const override;
    CharacterStrength EnemyStrength() const override;
    bool IsGuided() const override;
    void StartBattle() override;
    void SendStart(const auto& request);
    Task<> StartRaid(RaidBossBattleDetails raid);
    void GoToBattleContext() const override;

    void OnEnemyTeamDetailPressed();
    Routine LoadEnemyTeamView();
    void OnEnemyTeamPopupClosed();

    // Battle items
    void SetBattleItems() const;
    void OnEditBattleItemClicked();
    void ToggleBattleItem(const std::string& itemUid);
    void UpdateBattleItemSelection() const;

    const Ref<PreBattleView> _view;
    const Ref<PreBattleModel> _model;
    /// From the tap until it has closed.
    bool _showsEnemyTeam = false;
};

}  // namespace Havrel
