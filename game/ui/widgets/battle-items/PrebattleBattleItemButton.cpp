/*
 * Extends the slot button for putting a team together, with a plus for the empty slot, a tooltip
 * and a flash on equipping. Restrictions are shown after Initialize, which lifts earlier ones
 * through the base's Show. The edit highlight is set and read back through the animator alone.
 */
#include "game/ui/widgets/battle-items/PrebattleBattleItemButton.h"

#include "data/BattleItemResource.h"
#include "data/presentation/palettes/MaterialSwatches.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

// Position in the base's controller: the unnamed first layer is 0, "Icon" is 1 and "Highlight" is
// 2.
constexpr std::size_t HighlightLayer = 2;

}  // namespace

void PrebattleBattleItemButton::Build(Builder<PrebattleBattleItemButton>& ui) {
    ui.BuildBase<BattleItemButton>();
    // Behind the item, which hides it.
    ui.Icon("plus", IconSize::Small).Tint(Theme::Dimmed).Rectangle().SetSiblingIndex(1);
    ui->_inspectableBattleItem = ui.Object("Tooltip").With<InspectableItemBattleItem>();
    const ClipBuilder flash = ClipBuilder("Equip", 0.35f)
                                  .Scale(Itself, {0.6f, 1.6f})
                                  .Alpha(Itself, {1, 0})
                                  .Then(&PrebattleBattleItemButton::OnEquipped);
    ui->_equippingAnimation =
        ui.Icon("light ring", Side).Named("Equipping").Tint(Theme::Accent).Plays(flash).Hidden();
}

void PrebattleBattleItemButton::Initialize(std::shared_ptr<BattleItemModel> model, int slotIndex) {
    // The tooltip takes its copy first, because the next line moves the model away.
    _inspectableBattleItem->BattleItemModel = model;
    Show(std::move(model), slotIndex);
}

void PrebattleBattleItemButton::ShowAsSpecific() const {
    _image->SetMaterial(MaterialSwatches::CharacterPortrait::GetUnrecruitedMaterial());
    ShowRestriction("IDS_REST_ONLY_TITLE");
}

void PrebattleBattleItemButton::ShowEditHighlight(bool active) const {
    _animator->SetTrigger(active ? "EditHighlight_Add" : "EditHighlight_Remove");
}

bool PrebattleBattleItemButton::IsButtonHighlighted() const {
    return _animator->CurrentState(HighlightLayer).Name == "editHighlight_add";
}

void PrebattleBattleItemButton::PlayEquipAnimation() const {
    // The clip starts on activation, so a flash that is still running has to be switched off
    // before it can start over.
    Activate(_equippingAnimation, false);
    Activate(_equippingAnimation);
}

void PrebattleBattleItemButton::OnEquipped() const { Activate(_equippingAnimation, false); }

void PrebattleBattleItemButton::OnClick() {
    BattleItemButton::OnClick();
    // Listeners may have changed what is left of the item, so the amount is written again after
    // them.
    UpdateCount();
}

std::string PrebattleBattleItemButton::GetAmountToShow() const {
    return std::to_string(BattleItemBattleViewPayload(_model).AmountLeft);
}

}  // namespace Havrel
