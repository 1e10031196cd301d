#pragma once

#include "game/features/pre-battle/selection/AbstractTeamSelectionView.h"
#include "game/ui/widgets/objectives/BattleObjectivesSection.h"

namespace Havrel {

class AbstractPreBattleModel;
struct SpriteDataRef;

/// The frame of a screen before a battle: its name, its backdrop, the enemies' power and the objectives. The
/// bottom button starts the battle, unless something is being edited.
class AbstractPreBattleView : public AbstractTeamSelectionView {
public:
    /// Adds "Enemies" to the stage, a column for the screen to fill.
    static void Build(Builder<AbstractPreBattleView>& ui);

    /// The button has disabled itself by then.
    Event<> StartBattleClickedEvent;

    void Initialize(Ref<const AbstractPreBattleModel> model);
    void CloseEditTeam() override;
    void CheckForPlayerTeamConditionsMet() override { SetBottomButtonEnabled(CanPressBottomButton()); }

protected:
    virtual bool CanPressBottomButton() const;
    void SetStageName(std::string name) const { _stageName->SetLocalizedText(std::move(name)); }
    void SetEnemyTeamPower(std::string power) const;

private:
    void OnBottomButtonPressed() override;
    void OnObjectiveTabPressed();

    Wired<TextComponent> _stageName;
    Wired<ImageComponent> _battleBg;
    Wired<TextComponent> _enemyTeamPowerText;
    Wired<GameObject> _battleObjectivesAnchor;
    Wired<Animator> _battleObjectivesAnimator;
    Wired<BattleObjectivesSection> _battleObjectivesSection;
    Ref<const AbstractPreBattleModel> _model;
    bool _objectiveTabOpen = false;
};

}  // namespace Havrel
