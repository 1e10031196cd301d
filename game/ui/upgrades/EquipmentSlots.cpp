/*
 * Lays out the gear slots in two columns and runs their equip and tier-up effects. `Build` fills
 * three lists in the same order, so one index finds a slot and both its effects. The top effect of
 * each column drives the two below it, which is why a tier-up starts just two effects and counts
 * two endings.
 */
#include "game/ui/upgrades/EquipmentSlots.h"

#include <fmt/core.h>

#include "core/events/SetListener.h"
#include "data/EquipableItemResource.h"
#include "data/GearSlot.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

namespace {

constexpr int SlotsASide = GameConstants::GearSlotsNumber / 2;

}  // namespace

void EquipmentSlots::Build(Builder<EquipmentSlots>& ui) {
    ui.AsRow();
    const auto left = ui.Column("Left").Gap(48);
    ui.Spacer();
    const auto right = ui.Column("Right").Gap(48);
    for (int index = 0; index < GameConstants::GearSlotsNumber; ++index) {
        const bool isLeft = index < SlotsASide;
        const auto slot = (isLeft ? left : right).Add<EquipmentSlot>(fmt::format("Slot{}", index));
        if (!isLeft) slot->Flip();
        ui->_slots.push_back(slot.OnClick(&EquipmentSlots::SlotPressed, index));
        ui->_equipEffects.push_back(slot.Add<GearMfx>("Equipped"));
        ui->_tierUpEffects.push_back(slot.Add<GearMfx>("TierUp"));
    }
    // With three slots a side, the effect of slot 0 leads those of 1 and 2, and that of slot 3
    // leads 4 and 5. The loop above must have filled the list by now.
    for (const std::size_t top : {0, SlotsASide}) {
        ui->_tierUpEffects[top]->SecondGearMfx = ui->_tierUpEffects[top + 1].Get();
        ui->_tierUpEffects[top]->ThirdGearMfx = ui->_tierUpEffects[top + 2].Get();
    }
}

void EquipmentSlots::SetTutorialIds(std::string_view prefix) const {
    for (int index = 0; index < Count(); ++index)
        Builder(Slot(index)).With<TutorialButton>()->TutorialButtonID = fmt::format("{}{}", prefix, index);
}

void EquipmentSlots::Setup(int index, const Equipper& equipper, const EquipmentCatalog& items,
                           const IDatabaseService& database) const {
    const auto at = static_cast<std::size_t>(index);
    const SlotLook look = GetSlotLook(equipper, at, items);
    // `Locked` also covers an index past the equipper's slots and a null slot, so this check must
    // come before the slot is read.
    const auto item = look == SlotLook::Locked
                          ? nullptr
                          : GetData<EquipableItemResource>(equipper.Slots[at]->GearItem, database);
    Slot(index).Show(item.get(), look, database);
}

// An index out of range plays nothing, and `done` isn't called.
void EquipmentSlots::PlayGearEquip(int index, Handler<> done) const {
    if (index >= 0 && index < Count())
        _equipEffects[static_cast<std::size_t>(index)]->PlayGearEquip(std::move(done));
}

void EquipmentSlots::PlayTierUp(const SlotSetUp& setUp, Handler<> onPowerScore, Handler<> done) {
    SetListener(_tierUpEffects.front()->PowerScoreAction, std::move(onPowerScore));
    // Set before either effect starts, so that an ending finds the full count. The first side to
    // end leaves 1, the second leaves 0 and calls `done`.
    _sidesPlaying = 2;
    for (const int top : {0, SlotsASide}) {
        setUp(top);
        GearMfx& effect = *_tierUpEffects[static_cast<std::size_t>(top)];
        // The handler is copied into the listeners, as they run after this call has returned and
        // its reference parameter is gone.
        SetListener(effect.SecondGearAction, [setUp, top] { setUp(top + 1); });
        SetListener(effect.ThirdGearAction, [setUp, top] { setUp(top + 2); });
        effect.SetEndAction({this, [this, done] {
                                 if (--_sidesPlaying == 0) done();
                             }});
        effect.PlayGearTierUp();
    }
}

void EquipmentSlots::StopEquipEffects() const {
    for (const auto& effect : _equipEffects)
        effect->Stop();
}

}  // namespace Havrel
