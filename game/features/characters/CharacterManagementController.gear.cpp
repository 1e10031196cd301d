/*
 * Handles the gear side of the character screen: taps on the slots, the gear menu, the way to the
 * item locator, and the effects after crafting, equipping and a tier rise. A tap on a slot leads
 * to one of three ends: the item is equipped, its gear menu opens, or the locator opens for it.
 * Equipping goes through Run as a task, and its result comes back to OnEquipped. UpdateGear is the
 * shared step that brings the slots and the open gear panels up to date, and it ends in
 * OpenGearSlotInfoPanel when that panel is open.
 */
#include "game/features/characters/CharacterManagementController.h"

#include "data/GearItemResource.h"
#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/characters/CharacterService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "support/text/LetterCase.h"

namespace Havrel {

void CharacterManagementController::OpenGearSlotInfoPanel(int slotIndex) {
    // The tutorial's pointer may come when the player has gone on to a hero whom he hasn't.
    if (!_model->IsRecruited()) return;
    if (_model->AtMaxGearTier())
        return ShowFloatingNotification(LocalizationUtil::Localize("IDS_MGMT_TIER_MAX_TITLE"));
    // A slot for which no item is found opens nothing. UpdateGear passes through here too, so
    // these checks also hold when the open panel is shown anew.
    if (FindSlotItem(*_model, slotIndex, *_models.ResourceModel)) _view->ShowGearSlotInfoPanel(slotIndex);
}

void CharacterManagementController::OnGearSlotButtonPressed(int slotIndex) {
    const auto item = FindSlotItem(*_model, slotIndex, *_models.ResourceModel);
    if (!item) return;
    const bool isSimple = item->GetComponents().empty();
    // An item without components is equipped as soon as one is owned, with no look at the level
    // here. One with components also needs its level: owned once but below that level, it goes to
    // the gear menu.
    if (item->GetOwnedAmount() > 0 && (isSimple || _model->IsItemRequiredLevelReached(slotIndex)))
        return Run(_spending->InTurn(_characters, &CharacterService::Equip, _model, slotIndex),
                   &CharacterManagementController::OnEquipped);
    // A simple item has no parts to choose among, so it is both the main and the selected item.
    isSimple ? Find(item->Data(), item->Data()) : GoToGearMenu(slotIndex);
}

void CharacterManagementController::GoToGearMenu(int slotIndex) {
    ClearStage();
    _view->GearMenuPanel->Show(_model, slotIndex);
    // The pushed state is taken off again by the Pop in HideGearMenu, so the two must stay paired.
    _menuState.Push(Bind<&CharacterManagementController::HideGearMenu>(this));
}

void CharacterManagementController::HideGearMenu() {
    _menuState.Pop();
    _view->GearMenuPanel->HideWithoutNotify();
    UpdateGear();
}

void CharacterManagementController::UpdateGear() {
    _view->UpdateGearSlotsStates();
    if (_view->GearMenuPanel->IsOpen()) _view->GearMenuPanel->Refresh();
    // Showing the panel again for its own slot index makes it read the model afresh.
    if (_view->GearSlotInfoPanel->IsOpen()) OpenGearSlotInfoPanel(_view->GearSlotInfoPanel->SlotIndex());
}

void CharacterManagementController::Find(
    const std::shared_ptr<const EquipableItemResource>& mainGearItem,
    const std::shared_ptr<const EquipableItemResource>& selectedGearItem) {
    _context->GetBinding<IHomeNavigationController>()->OpenLocator(
        {.Resource = selectedGearItem,
         .MainGearItem = mainGearItem,
         .Character = _model,
         .CharacterScene = _scene,
         .Source = LocatorSource::GearMenu},
        Bind<&CharacterManagementController::UpdateGear>(this));
    // The two names are joined and lowered as one text: "Hero" and "Sword" give "hero_sword". A
    // missing item name goes through OrEmpty first.
    _context->GetBinding<GameInteractionDi2Analytics>()->SendFindClickedEvent(
        ToLower(_model->Data()->FriendlyName() + "_" + OrEmpty(mainGearItem->FriendlyName)));
}

void CharacterManagementController::OnCrafted(const CharacterChange&) {
    PlaySound(Sound::GearCrafted);
    if (_view->GearMenuPanel->IsOpen()) _view->GearMenuPanel->OnGearCrafted();
    // Refresh redraws the view from the model but leaves an open gear menu and slot panel as they
    // were, so UpdateGear has to follow.
    Refresh();
    UpdateGear();
}

void CharacterManagementController::OnEquipped(const CharacterChange& change) {
    PlaySound(Sound::GearEquipped);
    // The tutorial speaks only after the flash.
    HideMenus();
    Refresh();
    _view->PlayStatUpMfx(change.Before, change.After, true);
    Handler<> done = Bind<&CharacterManagementController::TutorialAnimationDone>(this);
    // The first slot takes the handler and leaves an empty one behind, so the tutorial is told
    // once. For slots 2 and 4, slot 2 gets it and slot 4 gets nothing.
    for (const int slot : change.Slots)
        _view->GearSlots->PlayGearEquip(slot, std::exchange(done, {}));
}

void CharacterManagementController::OnTierUp(const CharacterChange& change) {
    PlaySound(Sound::GearTierIncrease);
    PlaySound(Sound::GearTierIncreaseVoiceOver, SoundType::VoiceOver);
    // They would show the items of the former tier.
    HideMenus();
    // Refresh waits for the end of the tier effect, so until then nothing else here would take the
    // button away.
    _view->HideTierUpButton();
    _view->PlayStatUpMfx(change.Before, change.After, false);
    _scene->PlayTierUpMfx();
    _view->PlayGearTierUpMfx(_model->GearTier(), Bind<&CharacterManagementController::Refresh>(this));
}

}  // namespace Havrel
