/*
 * Declares the character screen as seen from outside: panels and events for the controller,
 * methods that draw a character, and methods that play effects. Presses leave the view as events,
 * and results come back as calls such as ApplyStateData or PlayStatUpMfx. The private parts are
 * filled in while the layout is built and are used by the drawing methods afterwards. A copy of
 * the roster models and the shown character are the state that those methods share.
 */
#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "game/features/characters/CharacterHeader.h"
#include "game/features/characters/CharacterTrainPanel.h"
#include "game/features/characters/abilities/SpecialMovesPanel.h"
#include "game/features/characters/gear/GearPanel.h"
#include "game/features/characters/gear/GearSlotInfoPanel.h"
#include "game/services/economy/characters/CharacterChange.h"
#include "game/ui/puppets/effects/StatUpMfx.h"
#include "game/ui/upgrades/EquipmentSlots.h"
#include "game/ui/upgrades/ManagementView.h"
#include "game/ui/widgets/characters/AbilityIconComponent.h"
#include "models/roster/RosterViewModels.h"

namespace Havrel {

/// One character with its level, gear and abilities, and the menus that raise them.
class CharacterManagementView final : public ManagementView {
public:
    using Character = std::shared_ptr<RosterCharacterModel>;

    // Fills in the Wired members, so it has to run before the methods that use them.
    static void Build(Builder<CharacterManagementView>& ui);

    Wired<CharacterHeader> Header;
    Wired<EquipmentSlots> GearSlots;
    Wired<CharacterTrainPanel> CharacterTrainMenuPanel;
    // The member has the same name as its type and hides it inside the class, so the type has to
    // be written with its namespace.
    Wired<Havrel::GearSlotInfoPanel> GearSlotInfoPanel;
    Wired<GearPanel> GearMenuPanel;
    Wired<Havrel::SpecialMovesPanel> SpecialMovesPanel;

    Event<> OnQuickTrainPressedAction;
    // Raised by a long press on the same button whose short click raises
    // OnQuickTrainPressedAction.
    Event<> TrainMenuButtonHeldAction;
    Event<> OnGearTierUpPressedAction;
    Event<> OnEquipAllPressedAction;
    // Both ability icons raise this one event, and the argument tells which of them was pressed.
    Event<AbilityType> OnSpecialMovesButtonPressedAction;
    Event<> ColorWheelPressed;
    Event<> GoToGachaAction;

    void SetRosterViewModel(const RosterViewModels& models);
    /// For a new character the menus close and the effects stop.
    void ApplyStateData(Character character, int maxTrainLevel, bool canBeFoundInGacha,
                        int maxTrainLevelForResources, bool isNewCharacter);
    /// The slots, and the buttons that depend on them.
    void UpdateGearSlotsStates() const;
    /// While the train menu is open, also that of a higher level.
    void UpdatePowerScore() const;

    void ShowTrainMenu(int maxLevel) const;
    void ShowGearSlotInfoPanel(int slotIndex) const;
    void HideMenus() const;
    void LeaveView();

    /// Each stat that has risen, one after the other, and then the power.
    void PlayStatUpMfx(const ShownStats& before, const ShownStats& after, bool powerScoreUp);
    void PlayGearTierUpMfx(int newGearTier, Handler<> done);
    // Lasts until the next UpdateGearSlotsStates, which decides anew whether the button shows.
    void HideTierUpButton() const { Activate(_gearTierUpButton, false); }
    void StopMfx() const;

    Routine OnLoseFocus() override;
    void OnBackOut() override;

private:
    // By is the gain and To the value reached: a stat that goes from 100 to 120 has 20 and 120.
    struct Rise {
        CharacterStatType Stat;
        int By;
        int To;
    };

    void BuildStage(const Builder<RectTransform>& stage);
    void BuildGearRow(const Builder<RectTransform>& row);
    void BuildFooter(const Builder<RectTransform>& footer);

    void ShowLevel(int maxTrainLevel) const;
    void ShowGearTier() const;
    void ShowAbilities() const;
    void SetupGearSlot(int index) const;
    StatUpMfx& GetStatUpMfx(CharacterStatType statType) const;
    // Takes the queue by value, as it removes the front entry and hands the rest to the next step.
    // The queue must not be empty.
    void PlayRises(std::deque<Rise> rises, const Handler<>& atEnd);

    Wired<Image> _tierLayoutGroup;
    Wired<TextComponent> _gearTier;
    Wired<GameObject> _gearTierLabel;
    Wired<GameObject> _gearTierMaxLabel;
    Wired<Button> _equipAllButton;
    Wired<Image> _equipAllImage;
    Wired<TextComponent> _equipAllText;
    Wired<Button> _gearTierUpButton;
    Wired<TextComponent> _powerRating;
    Wired<AbilityIconComponent> _powerMoveAbility;
    Wired<AbilityIconComponent> _passiveAbility;
    // For a given character one of three footer parts is active: this one if recruited, otherwise
    // the way to the gacha or the text that there is none.
    Wired<GameObject> _levelSection;
    Wired<TextComponent> _levelProgress;
    Wired<InGameNotificationBlip> _trainingNotification;
    Wired<Button> _trainButton;
    Wired<Image> _trainImage;
    Wired<GameObject> _trainCosts;
    Wired<TextComponent> _trainMetatopes;
    Wired<TextComponent> _trainCredits;
    Wired<GameObject> _goToGachaButton;
    Wired<GameObject> _unavailableCharacterText;
    // Ends a chain of stat rises when asked to, and also plays together with the tier effect
    // below.
    Wired<StatUpMfx> _powerScoreUpMfx;
    Wired<StatUpMfx> _tierGearUpMfx;
    Wired<StatUpMfx> _attackUpAnimation;
    Wired<StatUpMfx> _healthUpAnimation;
    Wired<StatUpMfx> _defenseUpAnimation;

    // Set through SetRosterViewModel, which has to come before the first ApplyStateData.
    RosterViewModels _models;
    // Null until the first ApplyStateData. The drawing methods use it without a check.
    Character _characterModel;
};

}  // namespace Havrel
