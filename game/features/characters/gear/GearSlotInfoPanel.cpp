/*
 * Fills a floating panel for one gear slot and works out which action it offers. Show finds the
 * slot's item, moves the panel level with the slot, lists the stat gains and ends with
 * ShowNextStep, which picks the texts and buttons from three states: equipped, owned, or missing.
 * The slot index is stored early, because ShowNextStep and both click events read it from the
 * member rather than take it as a parameter.
 */
#include "game/features/characters/gear/GearSlotInfoPanel.h"

#include <fmt/ranges.h>

#include "data/EquipableItemResource.h"
#include "data/GearSlot.h"
#include "data/constants/GameConstants.h"
#include "data/localization/LocalizationUtil.h"
#include "data/stats/CharacterStats.h"
#include "game/ui/upgrades/AmountTexts.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void GearSlotInfoPanel::Build(Builder<GearSlotInfoPanel>& ui) {
    ui.AsColumn().On(Surface::Panel).Width(620).Pin(Align::Center, Align::Center).Hidden().Plays(Fade(0.1f));
    // The arrows sit 40 units outside the left and right edges; Show leaves just one of them on.
    ui->_leftArrow = ui.Icon("shape triangle turn=90 fill=#FFD35C", IconSize::Small)
                         .Named("Left")
                         .Pin(Align::Start, Align::Center, {-40, 0});
    ui->_rightArrow = ui.Icon("shape triangle turn=-90 fill=#FFD35C", IconSize::Small)
                          .Named("Right")
                          .Pin(Align::End, Align::Center, {40, 0});
    ui->_title = ui.Heading().Named("Title").ContentX(Align::Center);
    const auto item = ui.Row().Gap(Space::Medium);
    ui->_rewardComponent = item.Add<RewardComponent>("Item");
    ui->_stats = item.Paragraph().Named("Stats").Grow().Tint(Theme::Good);
    ui->_topLabelText = ui.Paragraph().Named("Hint").ContentX(Align::Center);
    ui->_alreadyEquippedText =
        ui.Heading("IDS_MGMT_EQUIPPED_TITLE").Named("Equipped").ContentX(Align::Center).Tint(Theme::Good);
    // The caption starts empty, since ShowNextStep sets it together with the colour.
    const auto button = ui.PositiveButton("Action", "").OnClick(&GearSlotInfoPanel::OnButtonClicked);
    button.With<TutorialButton>()->TutorialButtonID = "CharacterEquip";
    ui->_button = button;
    ui->_bottomLabelText = ui.Text().Named("Requirement").ContentX(Align::Center).Tint(Theme::Bad);
    ui->_lowerButton =
        ui.TextButton("Recipe", "IDS_MGMT_CRAFT_RECIPE_BTN").OnClick(&GearSlotInfoPanel::OnLabelClicked);
    ui.CloseCross().OnClick(&GearSlotInfoPanel::Hide);
}

void GearSlotInfoPanel::Show(const RosterCharacterModel& character, int slotIndex,
                             const RosterViewModels& models, const Transform& slot) {
    const auto item = FindSlotItem(character, slotIndex, *models.ResourceModel);
    // For another item it is another button, whatever the former still waits for.
    if (std::exchange(_gearSlotIndex, slotIndex) != slotIndex) Activate(_button, false);
    GetGameObject()->SetActive(true);
    Vector3 place = GetTransform()->LocalPosition();
    // Takes over just the slot's height, converted to the parent's space because the two may have
    // different parents; X and Z stay as they were.
    place.Y = GetTransform()->Parent()->InverseTransformPoint(slot.Position()).Y;
    GetTransform()->SetLocalPosition(place);
    // The first half of the indices counts as the left column: if there were 6 slots, 0 to 2 would
    // get the left arrow and 3 to 5 the right.
    const bool isLeft = slotIndex < GameConstants::GearSlotsNumber / 2;
    _leftArrow->SetActive(isLeft);
    _rightArrow->SetActive(!isLeft);

    _title->SetLocalizationKey(OrEmpty(item->Data()->LocalizationKey));
    // An equipped piece counts as one more, so an item with none in stock but one worn shows 1 of
    // 1 rather than 0 of 1.
    const std::int64_t amount = item->GetOwnedAmount() + character.IsGearEquipped(slotIndex);
    RewardUtil::SetupRewardComponent(*_rewardComponent, item->Data(), amount, *models.DbService);
    _rewardComponent->SetAmountNeeded(amount, 1);
    std::vector<std::string> lines;
    for (const auto& [stat, difference] : GetSlotStatDifferences(character, slotIndex))
        lines.push_back(LocalizationUtil::Localize(GetLocalizationKey(stat)) + " " +
                        AmountTexts::Signed(difference));
    _stats->SetText(fmt::to_string(fmt::join(lines, "\n")));
    ShowNextStep(character, *item, *models.ResourceModel);
}

void GearSlotInfoPanel::ShowNextStep(const RosterCharacterModel& character,
                                     const MainEquippableItemModel& item,
                                     const ResourceModel& resources) const {
    const bool isEquipped = character.IsGearEquipped(_gearSlotIndex);
    const bool isOwned = item.GetOwnedAmount() > 0;
    const bool isSimple = item.GetComponents().empty();
    const bool isLevelReached = character.IsItemRequiredLevelReached(_gearSlotIndex);

    _alreadyEquippedText->SetActive(isEquipped);
    // The recipe gets its own button only where the main one is hidden or equips; for a missing
    // item with components the main button already offers it.
    _lowerButton->SetActive(!isSimple && (isEquipped || isOwned));
    // Both hints start hidden, as the paths below set them only in some cases and a former slot's
    // text would stay.
    _topLabelText->Hide();
    _bottomLabelText->Hide();
    Activate(_button, !isEquipped);
    if (isEquipped) return;

    isOwned ? _button->SetLocalizedText(AmountTexts::WithPrice(
                  "IDS_MGMT_EQUIP_BTN", character.GetEquipSoftCashCost(_gearSlotIndex), resources))
            : _button->SetLocalizationKey(isSimple ? "IDS_MGMT_FIND_BTN" : "IDS_MGMT_CRAFT_RECIPE_BTN");
    // Level holds back equipping alone; finding an item or viewing its recipe stays possible below
    // it.
    _button->SetInteractable(!isOwned || isLevelReached);
    isOwned ? _button->SetGreenBackground() : _button->SetBlueBackground();
    if (!isLevelReached)
        _bottomLabelText->SetText(AmountTexts::WithCharacterLevel(
            "IDS_REQ_CHARLVL_DESC", character.GetGearSlot(_gearSlotIndex).RequiredLevel));
    if (isOwned) return;
    // A craftable item below the required level gets no upper hint, as the lower one already names
    // the level.
    if (!item.IsItemCraftable()) {
        _topLabelText->SetLocalizationKey(isSimple ? "IDS_MGMT_GEAR_MISSING_DESC"
                                                   : "IDS_MGMT_MATERIAL_MISSING_DESC");
    } else if (isLevelReached) {
        _topLabelText->SetLocalizationKey("IDS_MGMT_CRAFT_REQ_DESC");
    }
}

}  // namespace Havrel
