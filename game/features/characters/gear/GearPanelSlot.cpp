/*
 * Lays out one cell of the recipe tree and fills it for an item. Build stacks the branch lines,
 * the pressable cell, the trunk and the row for components from top to bottom, and Show may then
 * run again for another item in the same cell. Selection is left alone by Show and set apart
 * through SetSelected.
 */
#include "game/features/characters/gear/GearPanelSlot.h"

#include "data/EquipableItemResource.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/resources/EquippableItemModel.h"

namespace Havrel {

void GearPanelSlot::Build(Builder<GearPanelSlot>& ui) {
    constexpr float CellSize = Width - Space::Small;
    ui.AsColumn().Gap(0).MinWidth(Width).AlignY(Align::Start);
    ui->Branch = ui.Add<GearBranchContainer>("Branch");
    const auto cell =
        ui.Overlay("Cell").Size(CellSize).AlignX(Align::Center).OnClick(&GearPanelSlot::OnPressed);
    ui->_cell = cell;
    const auto tile = cell.Add<RewardComponent>().Size(CellSize);
    ui->_rewardComponent = tile;
    ui->_look = tile;
    // The tile lies over the cell that carries the click handler, so it lets input through.
    ui->_look->BlocksInput = false;
    ui->_selection = cell.Backdrop(Surface::Outline).Named("Selected").Cover(6).Hidden();
    ui->_craftableMark = cell.Icon("shape circle fill=#6BE585,#25A244 border=#0C4F20 icon=wrench", 44)
                             .Named("Craftable")
                             .Pin(Align::End, Align::Start, {8, 8});
    ui->_craftAnimation = cell.Add<BaseMfx>("Crafted");
    ui->Trunk = GearBranchContainer::AddLine(Builder(ui.Rectangle()), "Trunk");
    ui->Components = ui.Row("Components").Gap(0).ContentX(Align::Center);
}

void GearPanelSlot::Show(const EquippableItemModel& item, int neededAmount, State state,
                         const IDatabaseService& database) {
    _itemUid = item.Uid();
    _cell->SetName(OrEmpty(item.Data()->FriendlyName));
    RewardUtil::SetupRewardComponent(*_rewardComponent, item.Data(), item.GetOwnedAmount(), database);
    _rewardComponent->SetAmountNeeded(item.GetOwnedAmount(), neededAmount);
    // Only Disabled dims the tile, to 0.55; Craftable adds the wrench mark at full opacity, and
    // Ready has neither.
    _look->Alpha = state == State::Disabled ? 0.55f : 1;
    _craftableMark->SetActive(state == State::Craftable);
}

}  // namespace Havrel
