/*
 * Shows the recipe of the item in a stronghold's tech slot, and lets the player walk down into its
 * parts and back up. _path runs from the slot's own item at the front to the selected one at the
 * back, and UpdateTechTree draws tree, buttons and needing strongholds from it. Show starts a new
 * path; after that, Fly adds or removes the last item. _gearTransitioning stays set through the
 * flight and the fade-in that follows, so that one move ends before the next begins.
 */
#include "game/features/strongholds/tech/TechPanel.h"

#include <algorithm>
#include <fmt/ranges.h>

#include "core/events/SetListener.h"
#include "data/GearItemRarityData.h"
#include "data/GearSlot.h"
#include "data/TechItemResource.h"
#include "data/localization/LocalizationUtil.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "data/stats/CharacterStats.h"
#include "engine/loop/Time.h"
#include "game/ui/upgrades/AmountTexts.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/resources/ComponentEquippableItemModel.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "support/text/LetterCase.h"

namespace Havrel {

namespace {

// Seconds that an item flies between the row and the top. GearTree's fade takes 0.12, so the tree
// should be out of sight before Fly rebuilds it.
constexpr float GearLerpTime = 0.25f;

// An item without components gives 0. One made of a part that itself has plain components gives 2,
// and among several components the deepest counts.
int MaxDepthRecursive(const EquippableItemModel& item) {
    int depth = 0;
    for (const auto& component : item.GetComponents())
        depth = std::max(depth, 1 + MaxDepthRecursive(*component));
    return depth;
}

}  // namespace

void TechPanel::Build(Builder<TechPanel>& ui) {
    ui.AsColumn()
        .On(Surface::Panel)
        .Cover(Space::Tiny)
        .Gap(Space::Medium)
        .Hidden()
        .Plays(Pop(0.2f).Then(&TechPanel::OnTechPanelAnimationFinish));
    ui->_gearName = ui.Title().Named("Name").ContentX(Align::Center);
    const auto rarity = ui.Pill("Rarity").Shows("panel fill=#FFFFFF,#909090 radius=20");
    ui->_rarityBackground = rarity;
    ui->_rarityText = rarity.Number().FontSize(32);

    // Its two children share one place: UpdateTechTree shows the stats and level for the slot's
    // own item, and the name for a component.
    const auto info = ui.Overlay("Info").Height(120);
    const auto main = info.Row("Main").Gap(Space::Large);
    ui->_mainGearInfoRoot = main;
    ui->_gearDescList = main.Text().Named("Stats").Tint(Theme::Good);
    const auto level = main.Pill("Level").Shows("panel radius=20");
    ui->_levelBackground = level;
    ui->_levelRequired = level.Number();
    ui->_componentName = info.Heading().Named("Component");

    const auto room = ui.Overlay("Recipe").On(Surface::Well).Grow();
    ui->_rarityGlow = room.Picture("light glow");
    const auto tree = room.Column("Tree").Gap(0).Height(420);
    ui->_gearTree = tree.With<GearTree>();
    ui->_selectedGearBranch = tree.Add<TechBranch>("Top").AlignX(Align::Center);
    ui->_components.Parent = tree.Row("Components").Gap(0).ContentX(Align::Center);
    // A sibling of the tree and not a part of it, so the tree's fade leaves it in sight while it
    // flies.
    ui->_flyingSlot = room.Add<EquipmentSlot>("Flying").Pin(Align::Center, Align::Center).Hidden();
    ui->_levelIndicator =
        room.Add<GearLevelIndicatorGroup>("Depth").Pin(Align::End, Align::Center, {-Space::Large, 0});
    ui->_upButton = room.IconButton("Up", "arrow-up-bold")
                        .Pin(Align::Start, Align::Start, {Space::Medium, -Space::Medium})
                        .OnClick(&TechPanel::OnUpPressed);

    const auto buttons = ui.Row().Centered().Height(Theme::ButtonHeight);
    ui->_mainActionButton =
        buttons.PositiveButton("Action", ui->_mainActionButtonText).OnClick(&TechPanel::OnMainActionPressed);
    ui->_findButton =
        buttons.SecondaryButton("Find", "IDS_MGMT_FIND_BTN").OnClick(&TechPanel::OnFindButtonPressed);
    ui->TechNeededSection = ui.Add<Havrel::TechNeededSection>("Needed");
}

// Hides first, so a slot without an item leaves the panel closed, and a flight begun for the
// former slot can't change the new path.
bool TechPanel::Show(const StrongholdModel& stronghold, int slotIndex) {
    Hide();
    const auto record =
        slotIndex < std::ssize(stronghold.GetTechSlots()) ? stronghold.GetTechSlotItem(slotIndex) : nullptr;
    const auto item =
        record ? _models.ResourceModel->GetMainEquipableItemModel(EquipmentKind::Tech, *record->Uid)
               : nullptr;
    if (!item) return false;

    _strongholdModel = &stronghold;
    _slotIndex = slotIndex;
    // The slot's own item stays in the path, since OnUpPressed goes up only from more than one
    // entry. It never flies, so it needs no position.
    _path = {{item}};
    // UpdateTechTree does nothing on a hidden panel, so this has to come before the call below.
    GetGameObject()->SetActive(true);
    if (const auto rarity = item->Rarity()) {
        const std::string& name = OrEmpty(rarity->FriendlyName);
        _rarityText->SetText(ToUpper(LocalizationUtil::Localize(OrEmpty(rarity->LocalizationKey))));
        _rarityBackground->SetColor(ColorSwatches::Gear::GetGearColor(name));
        _rarityGlow->SetColor(ColorSwatches::Gear::GetGearGlowColor(name).WithAlpha(0.3f));
    }
    // One dot for the item and one for each level below it: a depth of 2 gives three dots, the
    // first of them lit.
    for (int level = 0; level <= MaxDepthRecursive(*item); ++level)
        _levelIndicator->AddLevel(level == 0);
    Activate(_levelIndicator, !item->GetComponents().empty());
    SetStats();
    UpdateTechTree();
    return true;
}

void TechPanel::Hide() {
    StopCoroutine(_flight);
    // A flight that is stopped midway never reaches the fade-in callback that clears this, and a
    // flag left set would make the panel ignore later moves.
    _gearTransitioning = false;
    _levelIndicator->Clear();
    Activate(_flyingSlot, false);
    GetGameObject()->SetActive(false);
}

// A component is measured by the amount its recipe needs, the slot's own item by the slot. With 3
// needed, owning 3 is QuantityMet, while 2 falls through to Craftable or QuantityNotMet and never
// gives CanEquip. An equipped item is Equipped even when none is left in stock, as that is asked
// first.
EquippableItemState TechPanel::GetGearState(const EquippableItemModel& item) const {
    using enum EquippableItemState;
    if (const auto* const component = dynamic_cast<const ComponentEquippableItemModel*>(&item)) {
        if (item.GetOwnedAmount() >= component->ComponentAmount()) return QuantityMet;
    } else if (_strongholdModel->AsEquipper().IsEquipped(static_cast<std::size_t>(_slotIndex))) {
        return Equipped;
    } else if (item.GetOwnedAmount() > 0) {
        return CanEquip;
    }
    return item.IsItemCraftable() ? Craftable : QuantityNotMet;
}

bool TechPanel::IsComplete(const EquippableItemModel& item) const {
    const EquippableItemState state = GetGearState(item);
    return state == EquippableItemState::Equipped || state == EquippableItemState::QuantityMet;
}

// Looks one level down only, and is true for an item without components.
bool TechPanel::AreComponentsComplete(const EquippableItemModel& item) const {
    return std::ranges::all_of(item.GetComponents(),
                               [this](const auto& component) { return IsComplete(*component); });
}

void TechPanel::SetStats() const {
    const GearSlot& slot = _strongholdModel->GetTechSlot(_slotIndex);
    std::vector<std::string> lines;
    for (const auto& [stat, value] : slot.GearSlotBonuses)
        lines.push_back(LocalizationUtil::Localize(GetLocalizationKey(stat)) + " " +
                        AmountTexts::Signed(value));
    _gearDescList->SetText(fmt::to_string(fmt::join(lines, "   ")));
    // From the front of the path, so the title stays that of the slot's own item while a component
    // is selected.
    _gearName->SetLocalizationKey(OrEmpty(_path.front().Gear->Data()->LocalizationKey));

    using namespace ColorSwatches::LevelRequired;
    const bool isReached = _strongholdModel->IsItemRequiredLevelReached(_slotIndex);
    _levelRequired->SetLocalizedText(fmt::format("loc:IDS_MGMT_LEVEL_TITLE {}", slot.RequiredLevel));
    _levelRequired->SetColor(isReached ? GetLevelReachedTextColor() : GetLevelNotReachedTextColor());
    _levelBackground->SetColor(isReached ? GetLevelReachedBgColor() : GetLevelNotReachedBgColor());
}

void TechPanel::UpdateTechTree() {
    // Before the first Show the path is empty and Selected() must not be read, so a change of the
    // player's items may be reported to a closed panel.
    if (!IsOpen()) return;
    const EquippableItemModel& item = *Selected();
    // The left and right links keep their default of false, as the top has no neighbours.
    _selectedGearBranch->SetGear(Selected(), GetGearState(item),
                                 {IsComplete(item), AreComponentsComplete(item)}, *_models.DbService);
    const bool isMain = _path.size() == 1;
    _mainGearInfoRoot->SetActive(isMain);
    _upButton->SetActive(!isMain);
    isMain ? _componentName->Hide()
           : _componentName->SetLocalizationKey(OrEmpty(item.Data()->LocalizationKey));
    SetComponents();
    SetButtons();
    SetupGearNeededSection();
}

void TechPanel::SetComponents() {
    const auto& components = Selected()->GetComponents();
    // An index past the end counts as not complete, so the last component can ask for its right
    // neighbour. With A and B complete and C short, B gets its left link lit and its right one
    // not.
    const auto isCompleteAt = [&](std::size_t index) {
        return index < components.size() && IsComplete(*components[index]);
    };
    _components.Clear();
    for (std::size_t index = 0; index < components.size(); ++index) {
        const auto& component = components[index];
        TechBranch& branch = _components.Get();
        branch.SetGear(component, GetGearState(*component),
                       {isCompleteAt(index), AreComponentsComplete(*component),
                        index > 0 && isCompleteAt(index - 1), isCompleteAt(index + 1)},
                       *_models.DbService);
        branch.SetPlace(index, components.size(), component->ComponentAmount());
        // Replaces the listener instead of adding one, because a branch from the pool may have
        // been used before.
        SetListener(branch.Pressed,
                    {this, [this](const Ref<TechBranch>& pressed) { SelectGear(*pressed, false); }});
    }
}

// The main button crafts when there is a recipe, unless the slot's own item is already owned; in
// that case, or without a recipe, it equips. A component without a recipe falls into the equip
// case too, but its button is hidden and only Find remains.
void TechPanel::SetButtons() const {
    const EquippableItemModel& item = *Selected();
    const bool hasRecipe = !item.GetComponents().empty();
    const bool isMain = _path.size() == 1;
    const bool isOwned = item.GetOwnedAmount() > 0;
    _findButton->SetActive(!hasRecipe);
    Activate(_mainActionButton, isMain ? GetGearState(item) != EquippableItemState::Equipped : hasRecipe);
    if (hasRecipe && !(isMain && isOwned)) {
        _mainActionButtonText->SetLocalizedText(FontUtil::GetFormattedButtonCostString(
            "IDS_MGMT_CRAFT_BTN", item.GetCraftingCost(), PseudoEnums::CurrencyType::SC_Credits,
            *_models.ResourceModel->ResourceState()));
        _mainActionButton->SetInteractable(item.IsItemCraftable());
    } else {
        _mainActionButtonText->SetLocalizedText(
            AmountTexts::WithPrice("IDS_MGMT_EQUIP_BTN", _strongholdModel->GetEquipSoftCashCost(_slotIndex),
                                   *_models.ResourceModel));
        // Equipping asks for both an owned item and the slot's level.
        _mainActionButton->SetInteractable(isOwned &&
                                           _strongholdModel->IsItemRequiredLevelReached(_slotIndex));
    }
}

void TechPanel::SetupGearNeededSection() const {
    std::vector<Ref<const StrongholdModel>> needing;
    // Needs are listed on main items only, so the uid is looked up among those; where none is
    // found the list stays empty.
    if (const auto item =
            _models.ResourceModel->GetMainEquipableItemModel(EquipmentKind::Tech, Selected()->Uid())) {
        for (const std::string& uid : item->EquippersNeedingThisItem) {
            if (const StrongholdModel* const stronghold = _models.RosterModel->GetStronghold(uid))
                needing.emplace_back(stronghold);
        }
    }
    // Brings the stronghold in view to the front and keeps the order of the others: A, B, this, C
    // becomes this, A, B, C.
    std::ranges::stable_partition(needing,
                                  [this](const auto& stronghold) { return stronghold == _strongholdModel; });
    TechNeededSection->Show(needing);
}

// Takes the item and its position out of the branch now, as the row is rebuilt at the end of the
// flight. The position is kept in the path for the way back up.
void TechPanel::SelectGear(const TechBranch& branch, bool goesOn) {
    if (!_gearTransitioning)
        _flight =
            StartCoroutine(Fly({branch.Item(), branch.Slot().GetTransform()->Position()}, false, goesOn));
}

void TechPanel::OnUpPressed() {
    if (!_gearTransitioning && _path.size() > 1) _flight = StartCoroutine(Fly(_path.back(), true, false));
}

// Holds its own copy of the item, which is still needed after the path has dropped its last entry.
// The path changes only after the flight, so until then Selected() is the item the player leaves.
Routine TechPanel::Fly(GearWrapper item, bool isUp, bool goesOn) {
    _gearTransitioning = true;
    _gearTree->FadeOut();
    Activate(_flyingSlot);
    ShowInSlot(*_flyingSlot, *item.Gear, GetGearState(*item.Gear), *_models.DbService);
    const Vector3 top = _selectedGearBranch->Slot().GetTransform()->Position();
    // The share grows by frame time over 0.25, so a frame of 0.05 seconds moves the slot a fifth
    // of the way. Going up runs the same line backwards.
    for (float share = 0; share < 1; share += Time::FrameTime() / GearLerpTime) {
        _flyingSlot->GetTransform()->SetPosition(
            Lerp(item.PositionAsComponent, top, isUp ? 1 - share : share));
        co_yield NextFrame;
    }
    // The loop ends without drawing a share of 1, so the slot is put exactly on its goal here.
    _flyingSlot->GetTransform()->SetPosition(isUp ? item.PositionAsComponent : top);
    isUp ? _path.pop_back() : _path.push_back(std::move(item));
    UpdateTechTree();
    _levelIndicator->ChangeLevel(isUp);
    _gearTree->FadeIn({this, [this, goesOn] {
                           Activate(_flyingSlot, false);
                           _gearTransitioning = false;
                           // Only after the flag is cleared, because SelectGear refuses to start
                           // while it is set.
                           if (goesOn) AutoFocusLowestComponent();
                       }});
}

void TechPanel::OnTechPanelAnimationFinish() {
    AutoFocusLowestComponent();
    // Raised once the first step down has been started, not when the whole walk is over.
    Opened();
}

// Takes one step, and the flight's end calls it again. The walk stops at an item that is in any
// state but QuantityNotMet, or where each component is either there in full or has no recipe. A
// craftable part is still flown to, and the walk ends on it.
void TechPanel::AutoFocusLowestComponent() {
    using enum EquippableItemState;
    if (_selectedGearBranch->State() != QuantityNotMet) return;
    for (const auto& branch : _components.InUse()) {
        if (branch->State() != QuantityMet && !branch->Item()->GetComponents().empty())
            return SelectGear(*branch, true);
    }
}

}  // namespace Havrel
