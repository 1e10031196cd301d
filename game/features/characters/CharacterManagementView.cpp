/*
 * Draws one character from its model and plays the effects when its stats or gear tier rise.
 * ApplyStateData stores the model and redraws the parts from it, and the smaller update methods
 * then read that stored model again. So the roster models must be set first and a character
 * applied next, before the other methods run. Stat effects form a chain in which the end of one
 * starts the next. The menus are panels of their own, which this code opens, closes and puts in
 * order for the back button.
 */
#include "game/features/characters/CharacterManagementView.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "data/AbilityData.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/GearItemRarityData.h"
#include "data/GearItemResource.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "data/stats/CharacterStats.h"
#include "game/ui/upgrades/AmountTexts.h"
#include "models/resources/Credits.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterNotificationHelper.h"

namespace Havrel {

namespace {

// Slots count from zero, so the last index is one less than their number.
constexpr int LastGearSlotIndex = GameConstants::GearSlotsNumber - 1;

/// That of the last slot's item. None, and reported, where the design has a gap.
std::optional<int> GetTierRarity(const RosterCharacterModel& character, const IDatabaseService& database) {
    // At the highest tier the top rarity is taken directly, with no look at the slots.
    if (character.AtMaxGearTier()) return Theme::RarityCount - 1;
    // The size is checked first, so a character with too few slots gives a null item and ends in
    // the log below. std::ssize is signed, like the index it is compared with.
    const auto item = std::ssize(character.GetGearSlots()) > LastGearSlotIndex
                          ? character.GetGearSlotItem(LastGearSlotIndex)
                          : nullptr;
    // Either lookup may come back empty: the item itself, or the rarity data for it. Both cases
    // fall through to the log and give no rarity.
    if (const auto rarity = item ? GetData<GearItemRarityData>(item->Rarity, database) : nullptr)
        return rarity->RarityValue;
    HvLogger::LogError(
        fmt::format("CharacterManagementView - {}: {} at gear tier: {}",
                    item ? "GearItemRarityData of " : "Can't find last gear slot item of character",
                    character.Data()->FriendlyName(), character.GearTier()));
    return std::nullopt;
}

}  // namespace

void CharacterManagementView::SetRosterViewModel(const RosterViewModels& models) {
    // The view keeps these for its own drawing, which reads them without a null check. The two
    // panels get the same set here, and not with each character.
    _models = models;
    GearMenuPanel->SetRosterViewModels(models);
    SpecialMovesPanel->SetRosterViewModels(models);
}

void CharacterManagementView::ApplyStateData(Character character, int maxTrainLevel, bool canBeFoundInGacha,
                                             int maxTrainLevelForResources, bool isNewCharacter) {
    // Stored before anything else, since the methods called below read the member and not the
    // parameter.
    _characterModel = std::move(character);
    if (isNewCharacter) {
        StopMfx();
        HideMenus();
    }
    const bool isRecruited = _characterModel->IsRecruited();
    Header->Show(*_characterModel->Data());
    _levelSection->SetActive(isRecruited);
    Activate(_tierLayoutGroup, isRecruited);
    _goToGachaButton->SetActive(!isRecruited && canBeFoundInGacha);
    _unavailableCharacterText->SetActive(!isRecruited && !canBeFoundInGacha);
    // Called for characters who are not recruited as well, since it is also what hides their slots
    // and gear buttons.
    UpdateGearSlotsStates();
    ShowAbilities();
    // Someone not recruited has no level to show, so the rating is the one for
    // GameConstants::MaxPlayerLevel. The rest needs a recruited character and is left out.
    if (!isRecruited)
        return _powerRating->SetText(_characterModel->GetPowerRating(GameConstants::MaxPlayerLevel));

    ShowLevel(maxTrainLevel);
    ShowGearTier();
    CharacterTrainMenuPanel->Initialize(maxTrainLevel, maxTrainLevelForResources, _characterModel,
                                        _models.ResourceModel);
    // Comes after the panel's Initialize, because the score reads from that panel whether it is
    // open and which level it has reached.
    UpdatePowerScore();
}

void CharacterManagementView::ShowLevel(int maxTrainLevel) const {
    const RosterCharacterModel& character = *_characterModel;
    const ResourceModel& resources = *_models.ResourceModel;
    const std::int64_t credits = GetCredits(resources);
    _trainingNotification->SetUpNotification(
        {RosterNotificationHelper::CanTrain(character, resources, credits, maxTrainLevel)});
    _levelProgress->SetText(fmt::format("{}/{}", character.Level(), maxTrainLevel));
    // Disabled just at the character's own highest level. At level 10 with a present limit of 10,
    // but more levels to come later, the button stays usable, turns muted and hides its costs.
    _trainButton->SetInteractable(!character.AtMaxLevel());
    // Here, too, a tap tells why.
    const bool canRise = character.Level() < maxTrainLevel;
    _trainImage->SetSprite(Theme::ButtonSprite(canRise ? Tone::Positive : Tone::Muted));
    _trainCosts->SetActive(canRise);
    if (!canRise) return;

    // Plans a single level, the same step that the quick training takes. It is skipped above when
    // no further level is allowed.
    const TrainingPlan plan = PlanTraining(resources, character, character.Level() + 1);
    // A need below zero is shown as 0, so -20 becomes 0.
    _trainMetatopes->SetText(AmountTexts::OwnedOfNeeded(plan.XpOwned, std::max(plan.XpNeeded, 0)));
    _trainCredits->SetText(AmountTexts::OwnedOfNeeded(credits, plan.Price));
}

void CharacterManagementView::ShowGearTier() const {
    const bool isHighest = _characterModel->AtMaxGearTier();
    isHighest ? _gearTier->Hide() : _gearTier->SetText(_characterModel->GearTier());
    _gearTierLabel->SetActive(!isHighest);
    _gearTierMaxLabel->SetActive(isHighest);
    // With no rarity found, the tile keeps the sprite it had. The clamp keeps data outside the
    // range from asking for a missing sprite: -1 becomes 0, and RarityCount becomes RarityCount -
    // 1.
    if (const auto rarity = GetTierRarity(*_characterModel, *_models.DbService))
        _tierLayoutGroup->SetSprite(Theme::RaritySprite(std::clamp(*rarity, 0, Theme::RarityCount - 1)));
}

void CharacterManagementView::ShowAbilities() const {
    const RosterCharacterModel& character = *_characterModel;
    const auto costs = _models.DbService->GetConfig<AbilityLevelCostConfig>();
    const auto show = [&](AbilityIconComponent& icon, AbilityType type, const auto& ability, int level) {
        // Recruitment is tested first, so the notification helper is not asked about a character
        // the player does not have.
        const bool canRise = character.IsRecruited() &&
                             RosterNotificationHelper::CanUpgradeAbility(*_models.ResourceModel, character,
                                                                         *costs, ability.get(), type, level);
        // The ability may be null. It is passed on as a raw pointer, and the last argument is then
        // false without touching its levels.
        icon.Initialize(type, {canRise}, ability.get(), ability && !ability->LevelDatas.empty());
    };
    // ApplyStateData gets here before its early return, so the state must exist for characters who
    // are not recruited too.
    const CharacterState& state = *character.RemoteCharacterState();
    show(*_powerMoveAbility, AbilityType::PowerMove, character.Data()->PowerMoveAbility(),
         state.PowerMoveAbilityLevel);
    show(*_passiveAbility, AbilityType::Passive, character.Data()->PassiveAbility(),
         state.PassiveAbilityLevel);
}

void CharacterManagementView::SetupGearSlot(int index) const {
    GearSlots->Setup(index, _characterModel->AsEquipper(),
                     _models.ResourceModel->MainEquippableItemModels(EquipmentKind::Gear),
                     *_models.DbService);
}

void CharacterManagementView::UpdateGearSlotsStates() const {
    const bool isRecruited = _characterModel->IsRecruited();
    const bool isReady = isRecruited && _characterModel->IsReadyForNextGearTier();
    Activate(GearSlots, isRecruited);
    // A recruited character shows exactly one of these two buttons: tier up when ready for the
    // next tier, equip all otherwise. Someone not recruited shows neither.
    Activate(_gearTierUpButton, isReady);
    Activate(_equipAllButton, isRecruited && !isReady);
    if (!isRecruited) return;

    for (int index = 0; index < GearSlots->Count(); ++index)
        SetupGearSlot(index);
    // It only looks locked: a tap tells why.
    std::int64_t cost = 0;
    // The call fills in the cost through its reference. That number is used just when the answer
    // is true, and otherwise the price passed on is 0.
    const bool canEquip = _characterModel->ReadyForEquipAll(*_models.ResourceModel, cost);
    _equipAllImage->SetSprite(Theme::ButtonSprite(canEquip ? Tone::Positive : Tone::Muted));
    _equipAllText->SetLocalizedText(
        AmountTexts::WithPrice("IDS_MGMT_EQUIPALL_BTN", canEquip ? cost : 0, *_models.ResourceModel));
}

void CharacterManagementView::UpdatePowerScore() const {
    const int current = _characterModel->GetPowerRating();
    const TrainPanel& training = *CharacterTrainMenuPanel;
    // With the train menu open, the target is the rating at the level chosen there. If the rating
    // is 500 now and 540 at that level, the text gets 500 and 540. With the menu closed it gets
    // 500 twice.
    const int target = training.IsOpen() ? _characterModel->GetPowerRating(training.LevelReached()) : current;
    _powerRating->SetText(AmountTexts::WithPreview(current, target));
}

// ---- Menus

void CharacterManagementView::ShowTrainMenu(int maxLevel) const {
    Header->HideRoleTooltip();
    CharacterTrainMenuPanel->SetupLevelUpMenu(_characterModel->Level(), maxLevel);
    CharacterTrainMenuPanel->SetActive(true);
    // Has to follow both calls above: the score shows a preview if the panel is open, and takes
    // the level from what was set up there.
    UpdatePowerScore();
}

void CharacterManagementView::ShowGearSlotInfoPanel(int slotIndex) const {
    Header->HideRoleTooltip();
    GearSlotInfoPanel->Show(*_characterModel, slotIndex, _models, *GearSlots->Slot(slotIndex).GetTransform());
}

void CharacterManagementView::HideMenus() const {
    // The power score is not redrawn in this method. After closing an open train menu, a caller
    // needs UpdatePowerScore or ApplyStateData to drop the preview.
    CharacterTrainMenuPanel->SetActive(false);
    GearMenuPanel->HideWithoutNotify();
    SpecialMovesPanel->Hide();
    GearSlotInfoPanel->Hide();
}

void CharacterManagementView::LeaveView() {
    StopMfx();
    HideMenus();
    FadeOut();
}

Routine CharacterManagementView::OnLoseFocus() {
    Header->HideRoleTooltip();
    return ManagementView::OnLoseFocus();
}

void CharacterManagementView::OnBackOut() {
    if (IsLeaving()) return;
    // The others have a state on the bottom bar.
    const bool isOnTop = !ShowsBeautyShot() && !GearMenuPanel->IsOpen() && !SpecialMovesPanel->IsOpen();
    // The train menu goes before the slot panel. With both open, the first press closes the train
    // menu and the second the slot panel. With neither, or with something above them, the press
    // goes on to BackPressed.
    if (isOnTop && CharacterTrainMenuPanel->IsOpen()) return CharacterTrainMenuPanel->ClosePressed();
    isOnTop && GearSlotInfoPanel->IsOpen() ? GearSlotInfoPanel->Hide() : BackPressed();
}

// ---- Effects

StatUpMfx& CharacterManagementView::GetStatUpMfx(CharacterStatType statType) const {
    // Several stat types may count as attack, and these share one effect. A type that matches none
    // of the tests throws, so a risen stat given to PlayStatUpMfx must have an effect here.
    if (IsAttackStat(statType)) return *_attackUpAnimation;
    if (statType == CharacterStatType::Health) return *_healthUpAnimation;
    if (statType == CharacterStatType::Defense) return *_defenseUpAnimation;
    throw ArgumentOutOfRangeException("statType");
}

void CharacterManagementView::PlayStatUpMfx(const ShownStats& before, const ShownStats& after,
                                            bool powerScoreUp) {
    std::deque<Rise> rises;
    for (const auto& [stat, value] : after) {
        // A stat missing from the earlier values counts as 0 there. From 100 to 120 gives a rise
        // of 20 to 120, and with no earlier value the rise is 120. Equal or lower values are left
        // out.
        if (const int by = value - before.TryGet(stat).value_or(0); by >= 1)
            rises.push_back({stat, by, value});
    }
    const Handler<> atEnd{this, [this, powerScoreUp] {
                              if (powerScoreUp) _powerScoreUpMfx->PlayPowerScoreUp();
                          }};
    // With no stat risen, the closing step runs at once, so the power effect does not depend on a
    // rise.
    rises.empty() ? atEnd() : PlayRises(std::move(rises), atEnd);
}

void CharacterManagementView::PlayRises(std::deque<Rise> rises, const Handler<>& atEnd) {
    // Copied and not referenced, because pop_front destroys the element in the queue.
    const Rise rise = rises.front();
    rises.pop_front();
    // The handler holds its own copy of what is left, since this call is over by the time it runs.
    // Three rises leave two, then one, then none.
    const Handler<> next{this, [this, rises, atEnd] { PlayRises(rises, atEnd); }};
    // Just one of the two handlers is filled. While rises are left, the first starts the next one;
    // for the last rise it is empty and the other carries the closing step.
    GetStatUpMfx(rise.Stat).Play(rise.By, rise.To, rises.empty() ? Handler<>() : next,
                                 rises.empty() ? atEnd : Handler<>(), {});
}

void CharacterManagementView::PlayGearTierUpMfx(int newGearTier, Handler<> done) {
    const auto showTier = [this, newGearTier] {
        _powerScoreUpMfx->PlayGearTierPowerScoreUp();
        _tierGearUpMfx->PlayGearTierUp(newGearTier);
    };
    // Called back while the effect runs, so it reads the character stored at that moment. The test
    // covers a change to someone who is not recruited, for whom the slots are not set up.
    const auto setUp = [this](int index) {
        if (_characterModel->IsRecruited()) SetupGearSlot(index);
    };
    GearSlots->PlayTierUp({this, setUp}, {this, showTier}, std::move(done));
}

void CharacterManagementView::StopMfx() const {
    GearSlots->StopEquipEffects();
    // The list holds the addresses of the members, so the loop stops the effects through them
    // without copying a Wired.
    for (const auto* const effect :
         {&_powerScoreUpMfx, &_attackUpAnimation, &_healthUpAnimation, &_defenseUpAnimation})
        (*effect)->Stop();
}

}  // namespace Havrel
