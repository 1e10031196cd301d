/*
 * Draws one item of a recipe: its slot, the owned and needed amounts, and the lines to its parent,
 * neighbours and components. SetGear must come before SetPlace, which reads the stored item for
 * the amount. The top item gets SetGear alone, so its upper lines stay hidden as Build left them.
 */
#include "game/features/strongholds/tech/TechBranch.h"

#include "data/EquipableItemResource.h"
#include "game/ui/upgrades/AmountTexts.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/resources/EquippableItemModel.h"

namespace Havrel {

namespace {

SlotLook LookOf(EquippableItemState state) {
    if (state == EquippableItemState::Equipped) return SlotLook::Equipped;
    if (state == EquippableItemState::QuantityMet) return SlotLook::QuantityMet;
    if (state == EquippableItemState::CanEquip) return SlotLook::CanEquip;
    // QuantityNotMet is what remains here, and it takes the Find look.
    return state == EquippableItemState::Craftable ? SlotLook::Craftable : SlotLook::Find;
}

std::optional<Color> LitIf(bool isLit) { return isLit ? std::optional(Theme::Good) : std::nullopt; }

}  // namespace

void ShowInSlot(EquipmentSlot& slot, const EquippableItemModel& item, EquippableItemState state,
                const IDatabaseService& database) {
    // The slot is where the state is kept: TechBranch::State() reads it back from here.
    slot.State = state;
    slot.Show(item.Data().get(), LookOf(state), database);
}

void TechBranch::Build(Builder<TechBranch>& ui) {
    ui.AsColumn().Gap(0).Width(200).AlignY(Align::Start);
    ui->_topLines = ui.Add<GearBranchContainer>("Branch").Hidden();
    const auto slot = ui.Add<EquipmentSlot>().AlignX(Align::Center).OnClick(&TechBranch::OnPressed);
    ui->_slot = slot;
    ui->_amount = slot.Number().Named("Amount").FontSize(32).Pin(Align::Start, Align::End, {10, 4}).Hidden();
    ui->_bottomLine = GearBranchContainer::AddLine(Builder(ui.Rectangle()), "Down");
}

void TechBranch::SetGear(Gear gear, EquippableItemState state, Links links,
                         const IDatabaseService& database) {
    // Stored first, as the lines below read the name, the components and the slot's content from
    // _gear.
    _gear = std::move(gear);
    _slot->GetGameObject()->SetName(OrEmpty(_gear->Data()->FriendlyName));
    ShowInSlot(*_slot, *_gear, state, database);
    _topLines->SetFillBranchesColor(LitIf(links.IsComplete));
    _topLines->SetLeftBranchesColor(LitIf(links.LeftComplete));
    _topLines->SetRightBranchesColor(LitIf(links.RightComplete));
    // An item without components has nothing below it to be linked to. Its ChildrenComplete may
    // still be true, but then the line isn't shown.
    Activate(_bottomLine, !_gear->GetComponents().empty());
    GearBranchContainer::Light(*_bottomLine, LitIf(links.ChildrenComplete));
}

void TechBranch::SetPlace(std::size_t index, std::size_t count, int neededAmount) const {
    Activate(_topLines);
    _topLines->SetPlace(index, count);
    _amount->SetText(AmountTexts::OwnedOfNeeded(_gear->GetOwnedAmount(), neededAmount));
}

}  // namespace Havrel
