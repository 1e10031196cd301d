/*
 * Declares the screen of one stronghold: its parts, the events it raises and the calls that fill
 * it. The controller sets the models, calls ApplyStateData after each change, and listens to the
 * events here and on the three public panels. The view changes no model itself; a press becomes an
 * event, and the result comes back as another ApplyStateData or as an effect with a callback.
 */
#pragma once

#include "game/features/strongholds/StrongholdTrainPanel.h"
#include "game/features/strongholds/tech/TechPanel.h"
#include "game/ui/puppets/effects/BaseMfx.h"
#include "game/ui/upgrades/EquipmentSlots.h"
#include "game/ui/upgrades/ManagementView.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"

namespace Havrel {

/// One stronghold with its level, stars and tech, and the menus that raise them.
class StrongholdManagementView final : public ManagementView {
public:
    static void Build(Builder<StrongholdManagementView>& ui);

    // Public because the controller binds to their events and opens or closes the menus itself.
    Wired<EquipmentSlots> TechSlots;
    Wired<StrongholdTrainPanel> TrainMenuPanel;
    Wired<TechPanel> TechMenuPanel;

    Event<> OnLevelUpMenuButtonPressedAction;
    Event<> OnEvolveFindButtonPressedAction;
    Event<> OnGoUpTechTierButtonPressedAction;
    Event<> RecruitSequenceButtonPressedAction;
    /// In place of `BackOutExitAction`, after `LeaveToLivingWorld`.
    Event<> HomeButtonExitAction;

    void SetRosterViewModel(const StrongholdRosterViewModels& models);
    // The stronghold is kept for the later calls, such as UpdatePowerScore and the effects, so
    // this has to come before them. `maxLevelUpLevel` is the highest level the player can afford
    // now.
    void ApplyStateData(const StrongholdModel& stronghold, int maxLevelUpLevel);
    void UpdatePowerScore(int level) const;

    /// While it is off, so is the back key.
    void SetAnimatorActive(bool isActive) const { _page->SetActive(isActive); }
    void ShowRecruitAnimation(bool isShown) const;

    // `newStarIndex` counts from 0: it is 3 when the stronghold has just gained its fourth star.
    void PlayStarRankUpMfx(int newStarIndex, Handler<> endCallback) const;
    /// Calls back when both sides have ended.
    void PlayTechTierUpMfx(Handler<> endCallback);
    void StopMfx() const { _evolveAnimation->Stop(); }

    // The way out for back. LeaveToLivingWorld goes through it as well, after noting that the
    // player is going home.
    void LeaveView() const;
    void LeaveToLivingWorld();

    void OnBackOut() override;

private:
    void BuildHeader(const Builder<RectTransform>& header);
    void BuildTechRow(const Builder<RectTransform>& row);
    void BuildFooter(const Builder<RectTransform>& footer);

    void SetupMainView() const;
    void SetMiddleButton() const;
    void SetupShardButton() const;
    void SetupTechSlot(int index) const;
    std::string WithCost(std::string_view key, std::int64_t credits) const;

    // Raises exactly one of the two events, and the controller unloads the context in the handler
    // of either.
    void OnExit() override { _leavesForTheMap ? HomeButtonExitAction() : BackOutExitAction(); }

    Wired<GameObject> _recruitSequenceButton;
    Wired<Image> _factionColor;
    Wired<ImageComponent> _factionIcon;
    Wired<TextComponent> _strongholdName;
    Wired<TextComponent> _locationName;
    Wired<StarTierComponent> _starTiers;
    Wired<StarEvolvedMfx> _evolveAnimation;
    Wired<GameObject> _techTierBadge;
    Wired<TextComponent> _techTierLabel;
    Wired<TextComponent> _techTier;
    Wired<GameObject> _tierUpButton;
    Wired<TextComponent> _tierUpText;
    Wired<TextComponent> _powerRating;
    Wired<ImageComponent> _shardImage;
    Wired<NumericProgressBarComponent> _tierProgress;
    Wired<Button> _findEvolveButton;
    Wired<TextComponent> _findEvolveButtonText;
    Wired<GameObject> _levelSection;
    Wired<TextComponent> _level;
    Wired<Button> _levelUpButton;

    StrongholdRosterViewModels _models;
    // Null until the first ApplyStateData, and replaced by each further one.
    Ref<const StrongholdModel> _model;
    // Set by LeaveToLivingWorld and read in OnExit.
    bool _leavesForTheMap = false;
};

}  // namespace Havrel
