/*
 * Draws the recipe of the item in one gear slot as a tree of cells and lets the player craft or
 * look for the piece selected there. Show sets the character and the slot, and Refresh rebuilds
 * the rest from the resource model: it places the top cell, SetCraftingComponents adds the parts
 * below by recursion, and SetGearSelected fills the bottom section. Cells are pooled in _cells, of
 * which the first _cellCount are in use. Crafting and finding are raised as events for others to
 * carry out.
 */
#include "game/features/characters/gear/GearPanel.h"

#include <fmt/core.h>

#include "data/EquipableItemResource.h"
#include "data/GearItemRarityData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "data/stats/CharacterStats.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/upgrades/AmountTexts.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/resources/ComponentEquippableItemModel.h"
#include "models/resources/Credits.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

namespace {

// Rows below the top cell; row 0 holds the main item's own components.
constexpr int RowsOfComponents = 3;
// A tree of this width is shown at scale 1.
constexpr float ColumnsThatFit = 7;

// Having enough wins over being craftable, so an item that is both shows as ready.
GearPanelSlot::State StateOf(bool isEnough, bool isCraftable) {
    return isEnough      ? GearPanelSlot::State::Ready
           : isCraftable ? GearPanelSlot::State::Craftable
                         : GearPanelSlot::State::Disabled;
}

// Gives no color for an unlit path, nor when the item's rarity has no data.
std::optional<Color> PathColor(bool isLit, const EquippableItemModel& item,
                               const IDatabaseService& database) {
    const auto rarity = isLit ? GetData<GearItemRarityData>(item.Data()->Rarity, database) : nullptr;
    return rarity ? std::optional(ColorSwatches::Gear::GetGearPathColor(OrEmpty(rarity->FriendlyName)))
                  : std::nullopt;
}

}  // namespace

void GearPanel::Build(Builder<GearPanel>& ui) {
    ui.AsColumn()
        .On(Surface::Panel)
        .Cover(Space::Tiny)
        .Pad(Space::Medium, Space::Large)
        .Gap(Space::Medium)
        .Hidden();
    ui.Plays(Pop(0.2f).Then(&GearPanel::Opened));
    ui.Title("IDS_MGMT_CRAFT_RECIPE_BTN").ContentX(Align::Center);
    const auto rarity =
        ui.Row("Rarity").On(Surface::Tile).Pad(Space::Large, Space::Tiny).AlignX(Align::Center);
    ui->_rarityBackground = rarity;
    ui->_rarityText = rarity.Number();

    const auto room = ui.Area("Recipe").Grow().On(Surface::Well);
    ui->_glowRarity = room.Picture("light glow").Named("Glow");
    ui->_tree = room.Column("Tree").Pin(Align::Center, Align::Center);

    const auto bottom = ui.Overlay("Selection").On(Surface::Card).Height(400);
    const auto open = bottom.Column("NotCrafted").Grow().Gap(Space::Medium).ContentY(Align::Center);
    ui->_notCraftedSection = open;
    const auto item = open.Row().Gap(Space::Medium);
    ui->_bottomGear = item.Add<RewardComponent>("Item");
    const auto words = item.Column().Grow().Gap(Space::Tiny);
    ui->_gearName = words.Heading().Named("Name");
    ui->_gearDescList = words.Paragraph().Named("Stats");
    const auto offer = open.Row().Gap(Space::Large).ContentX(Align::End);
    const auto cost = offer.Pill("Cost");
    cost.Icon("item coin", IconSize::Small);
    ui->_craftingCostLine = cost;
    ui->_craftingCost = cost.Number();
    const auto action = offer.PositiveButton("Action", "").OnClick(&GearPanel::OnMainActionPressed);
    action.With<TutorialButton>()->TutorialButtonID = "CharacterCraft";
    ui->_mainActionButton = action;
    ui->_fullyCraftedSection = bottom.Heading("IDS_MGMT_CRAFT_DONE_DESC").Named("Crafted").Tint(Theme::Good);
    ui.CloseCross().OnClick(&GearPanel::GearPanelHideAction);
}

void GearPanel::Show(std::shared_ptr<const RosterCharacterModel> character, int slotIndex) {
    _characterModel = std::move(character);
    _slotIndex = slotIndex;
    GetGameObject()->SetActive(true);
    Refresh();
}

// Needs the character that Show stores. Nothing of the former tree is kept except the cells
// themselves, and the selection is chosen afresh.
void GearPanel::Refresh() {
    _mainItem = FindSlotItem(*_characterModel, _slotIndex, *_models.ResourceModel);
    // Without an item the panel asks to be hidden and leaves its old contents as they are.
    if (!_mainItem) return GearPanelHideAction();
    if (const auto rarity = _mainItem->Rarity()) {
        _rarityText->SetLocalizationKey(OrEmpty(rarity->LocalizationKey));
        _rarityBackground->SetSprite(
            Theme::RaritySprite(std::clamp(rarity->RarityValue, 0, Theme::RarityCount - 1)));
    }

    // Both are reset before the tree is built: SetCraftingComponents sets the uid only while it is
    // empty, and NextCell hands out cells from _cellCount on.
    _selectedGearUid.clear();
    _cellCount = 0;
    // An equipped item counts as held even if the owned amount is zero.
    const bool isHeld = _characterModel->IsGearEquipped(_slotIndex) || _mainItem->GetOwnedAmount() > 0;
    GearPanelSlot& top = NextCell(*_tree);
    top.Show(*_mainItem, 1, StateOf(isHeld, _mainItem->IsItemCraftable()), *_models.DbService);
    // A branch joins a cell to its parent, and the top cell has none.
    Activate(top.Branch, false);
    const int columns = SetCraftingComponents(*_mainItem, top, 0, isHeld || _mainItem->IsItemCraftable());
    for (std::size_t idle = _cellCount; idle < _cells.size(); ++idle)
        Activate(_cells[idle], false);
    // Ten columns give 0.7. Narrow trees stop growing at 1.4, which is reached at five columns.
    // The count is at least 1, so it can serve as the divisor.
    _tree->SetLocalScale(Vector3::One() * std::min(ColumnsThatFit / static_cast<float>(columns), 1.4f));
    // With no missing piece found in the tree, the main item is selected.
    SetGearSelected(std::string(_selectedGearUid.empty() ? _mainItem->Uid() : _selectedGearUid));
}

// Adds a cell for each component under parentCell and returns the width in columns, which is the
// number of leaves: a parent with two parts, one of which has three parts of its own, is 3 + 1 = 4
// wide. Once a piece is held or craftable the flag stays true for everything beneath it, so those
// paths are lit as well.
int GearPanel::SetCraftingComponents(const EquippableItemModel& parent, const GearPanelSlot& parentCell,
                                     int row, bool parentIsOwnedOrCraftable) {
    std::span components(parent.GetComponents());
    // Rows 0 to 2 fit. A deeper recipe is logged and cut off here, which also bounds the
    // recursion.
    if (row >= RowsOfComponents && !components.empty()) {
        HvLogger::LogError(fmt::format("GearMenu: Cannot find gear slots for row: {}", row));
        components = {};
    }
    const IDatabaseService& database = *_models.DbService;
    Activate(parentCell.Trunk, !components.empty());
    GearBranchContainer::Light(*parentCell.Trunk, PathColor(parentIsOwnedOrCraftable, parent, database));

    int columns = 0;
    for (std::size_t index = 0; const auto& component : components) {
        const bool isEnough = component->GetOwnedAmount() >= component->ComponentAmount();
        const bool isCraftable = component->IsItemCraftable();
        GearPanelSlot& cell = NextCell(*parentCell.Components);
        cell.Show(*component, component->ComponentAmount(), StateOf(isEnough, isCraftable), database);

        const auto color =
            PathColor(parentIsOwnedOrCraftable || isCraftable || component->IsTotalOwnedAmountEnough(),
                      *component, database);
        Activate(cell.Branch);
        cell.Branch->SetPlace(index++, components.size());
        cell.Branch->SetLeftBranchesColor(color);
        cell.Branch->SetRightBranchesColor(color);
        cell.Branch->SetFillBranchesColor(color);
        columns += SetCraftingComponents(*component, cell, row + 1,
                                         parentIsOwnedOrCraftable || isEnough || isCraftable);
    }
    // Runs after the loop, so the deepest missing piece comes first: if the main item lacks A and
    // A lacks B, B is selected and A finds the uid already set. Pieces below a held or craftable
    // one don't qualify, because the flag reaches them as true.
    if (_selectedGearUid.empty() && !parentIsOwnedOrCraftable) _selectedGearUid = parent.Uid();
    return std::max(columns, 1);
}

// Takes the next pooled cell, or makes one. A cell is taken after the one it hangs from, so a
// parent has a lower index than its children in every refresh, and moving a reused cell can't put
// it beneath its own descendant.
GearPanelSlot& GearPanel::NextCell(RectTransform& parent) {
    if (_cellCount == _cells.size()) {
        _cells.emplace_back(Instantiate(TemplateOf<GearPanelSlot>(), &parent));
        // Bound once, when the cell is made; doing it on reuse would add another handler with each
        // refresh.
        _cells.back()->PressedAction += Bind<&GearPanel::SetGearSelected>(this);
    }
    GearPanelSlot& cell = *_cells[_cellCount++];
    if (cell.GetTransform()->Parent() != &parent) cell.GetTransform()->SetParent(&parent, false);
    // A reused cell may already hang here at an old position. Moving it last keeps siblings in the
    // order of the components.
    cell.GetTransform()->SetAsLastSibling();
    cell.GetGameObject()->SetActive(true);
    return cell;
}

// Also handles a press on a cell. An unknown uid is logged and leaves the former selection and
// bottom section in place.
void GearPanel::SetGearSelected(const std::string& uid) {
    const auto selected = _models.ResourceModel->GetMainEquipableItemModel(EquipmentKind::Gear, uid);
    if (!selected) return HvLogger::LogWarning("GearMenu: Cannot find gear gameobject with uid: " + uid);
    _selectedGearUid = uid;
    // An item can occur more than once in a recipe, and then all its cells are marked.
    for (const auto& cell : _cells)
        cell->SetSelected(cell->ItemUid() == uid);
    ShowBottomSection(*selected);
}

void GearPanel::ShowBottomSection(const MainEquippableItemModel& selected) const {
    if (const auto rarity = selected.Rarity())
        _glowRarity->SetColor(
            ColorSwatches::Gear::GetGearColor(OrEmpty(rarity->FriendlyName)).WithAlpha(0.45f));
    const bool isMain = selected.Uid() == _mainItem->Uid();
    // An owned component still shows its details and button; the closing text is for the main
    // item.
    const bool isDone = isMain && selected.GetOwnedAmount() > 0;
    _fullyCraftedSection->SetActive(isDone);
    _notCraftedSection->SetActive(!isDone);
    if (isDone) return;

    _gearName->SetLocalizationKey(OrEmpty(selected.Data()->LocalizationKey));
    // The differences are worked out for the slot, so they don't describe a component.
    _gearDescList->SetText(isMain ? DescribeBonuses() : "");
    RewardUtil::SetupRewardComponent(*_bottomGear, selected.Data(), selected.GetOwnedAmount(),
                                     *_models.DbService);

    const bool hasRecipe = !selected.GetComponents().empty();
    const std::int64_t credits = GetCredits(*_models.ResourceModel);
    const bool canPay = credits >= selected.GetCraftingCost();
    _craftingCostLine->SetActive(hasRecipe);
    _craftingCost->SetText(fmt::format("<style={}>{}</style>/{}", canPay ? "textBonus" : "textPenalty",
                                       credits, selected.GetCraftingCost()));
    _mainActionButton->SetLocalizationKey(hasRecipe ? "IDS_MGMT_CRAFT_BTN" : "IDS_MGMT_FIND_BTN");
    // Finding has no condition, while crafting needs both the credits and a craftable item.
    _mainActionButton->SetInteractable(!hasRecipe || (canPay && selected.IsItemCraftable()));
    hasRecipe ? _mainActionButton->SetGreenBackground() : _mainActionButton->SetBlueBackground();
}

std::string GearPanel::DescribeBonuses() const {
    std::string text;
    for (const auto& [stat, difference] : GetSlotStatDifferences(*_characterModel, _slotIndex)) {
        text +=
            fmt::format("{} <style={}>{}</style>     ", LocalizationUtil::Localize(GetLocalizationKey(stat)),
                        difference > 0 ? "textBonus" : "textPenalty", AmountTexts::Signed(difference));
    }
    return text;
}

// Looks the item up again by its uid. A piece without a recipe is sent to be found, along with the
// main item it is needed for.
void GearPanel::OnMainActionPressed() {
    const auto selected =
        _models.ResourceModel->GetMainEquipableItemModel(EquipmentKind::Gear, _selectedGearUid);
    if (!selected) return;
    selected->GetComponents().empty() ? OnFindButtonPressedAction(Item(_mainItem->Data()), selected->Data())
                                      : OnCraftEquipButtonPressedAction(selected->Uid());
}

// Idle cells may still hold the uid of an earlier item, so only those in use are searched. Call
// this before Refresh, which may select another piece.
void GearPanel::OnGearCrafted() const {
    for (const auto& cell : std::span(_cells).first(_cellCount)) {
        if (cell->ItemUid() == _selectedGearUid) cell->PlayCraftAnimation();
    }
}

}  // namespace Havrel
