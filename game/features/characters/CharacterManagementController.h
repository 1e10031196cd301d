/*
 * Declares the link between the character screen's view and the services behind it. A press
 * reaches one of the private handlers, which builds a task and gives it to Run together with the
 * member function that is to show the result. The handlers share the current model, the menu
 * states and the training flags. Their bodies are grouped by subject, with gear and training apart
 * from each other.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client-kit/sound/HvSoundController.h"
#include "core/tasks/Task.h"
#include "game/features/characters/CharacterManagementView.h"
#include "game/features/characters/CharacterScene.h"
#include "game/ui/navigation/bars/MenuBarState.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

class CharacterService;
class Context;
class LoadedShowroom;
class Spending;

/// The character screen's logic. It has the service carry out what the player asks for, and plays the outcome
/// if that character is still shown.
class CharacterManagementController final : public Trackable {
public:
    CharacterManagementController(Ref<Context> context, Ref<CharacterManagementView> view,
                                  Ref<LoadedShowroom> room);

    void SetCharacter(std::string_view uid);
    void SetCharacter(std::shared_ptr<RosterCharacterModel> model);
    /// Tells the tutorial in the next frame.
    void TutorialAnimationDone();

private:
    using Outcome = void (CharacterManagementController::*)(const CharacterChange&);

    void SetViewActions();
    void ApplyStateDataToView(bool isNewCharacter = false) const;
    // Passes false for a new character. In the view it is the true flag that closes the menus and
    // stops the effects, so a plain refresh leaves both alone.
    void Refresh() const { ApplyStateDataToView(); }
    // The task is moved into Await, so a caller has to build a new one for each command. The
    // outcome is a member pointer with the signature of Outcome, such as OnTrained or OnEquipped.
    void Run(Task<CharacterChange> command, Outcome play) { KeepPressed(Await(std::move(command), play)); }
    Task<> Await(Task<CharacterChange> command, Outcome play);

    void ChangeCharacter(int direction);
    void GoToCharacter(const std::string& uid) { SetCharacter(uid); }
    void OnViewGainedFocus();
    void OnBannerPressed();
    void OnColorWheelPressed() const;
    void GoToGacha();
    void BackOutExitAction();

    void HideMenus();
    void CloseMenus();
    void OnAllShown();
    void ShowBeautyShot(bool isActive);

    void ShowFloatingNotification(std::string text) const;
    void PlaySound(Sound sound, SoundType type = SoundType::SoundEffect) const;
    bool IsAtTutorialStep(std::string_view step) const;
    /// For a menu, over which effects and the card about the role would lie.
    void ClearStage() const;

    // Training
    int GetMaxLevelTraining() const;
    // Limited by GetMaxLevelTraining, which it passes on as the cap.
    int GetMaxLevelForCurrentResources() const;
    void QuickTrainCharacter();
    void CharacterTrainCharacter(int level);
    void OnTrainMenuHeldButton() const;
    void ChangeLevelToTrainTo(int level) const;
    void OnTrained(const CharacterChange& change);
    void OnTrainedFromMenu(const CharacterChange& change);
    void PrepareFtueGearSlotPress();

    // Gear
    void OpenGearSlotInfoPanel(int slotIndex);
    void OnGearSlotButtonPressed(int slotIndex);
    void GoToGearMenu(int slotIndex);
    // Undoes GoToGearMenu: pops the state that was pushed there, hides the menu and updates the
    // gear.
    void HideGearMenu();
    void UpdateGear();
    void Find(const std::shared_ptr<const EquipableItemResource>& mainGearItem,
              const std::shared_ptr<const EquipableItemResource>& selectedGearItem);
    void OnCrafted(const CharacterChange& change);
    void OnEquipped(const CharacterChange& change);
    void OnTierUp(const CharacterChange& change);

    // Abilities
    void GoToSpecialMovesMenu(AbilityType moveType);
    void UpgradeAbility(AbilityType type, const Handler<>& feedback);
    void UpgradeCharacterSynergyAbility(const std::string& partnerUid);
    Task<> AwaitUpgrade(Task<CharacterChange> command);
    void OnAbilityUpgraded(const CharacterChange& change);

    // These references are const and so are bound once, in the constructor. C++ initialises
    // members in the order of their declaration, so one that is made from another has to stand
    // below it.
    const Ref<Context> _context;
    const Ref<CharacterManagementView> _view;
    const Ref<LoadedShowroom> _room;
    const Ref<CharacterScene> _scene;
    const Ref<CharacterService> _characters;
    const Ref<Spending> _spending;
    const Ref<IBottomBar> _bottomBar;
    const RosterViewModels _models;
    MenuBarState _menuState;
    /// Apart from the menus, as an answer that comes late closes those.
    MenuBarState _beautyShotState;

    // The handlers use it without a null check, so a character has to be set before they run. It
    // is handed to the gear menu and the locator as well.
    std::shared_ptr<RosterCharacterModel> _model;
    // Empty until the first quick training, so that one cannot count as the second of two taps.
    std::optional<std::int64_t> _lastTrainTimestamp;
    // Set by a quick second tap, then read and cleared in OnTrained. While the train menu is open
    // it is not read and keeps its value.
    bool _shouldOpenTrainPopup = false;
    /// Those under way.
    int _commands = 0;
};

}  // namespace Havrel
