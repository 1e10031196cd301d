/*
 * Shows an item's sprite on a tile that follows its rarity, and passes a press on to one of two
 * events. Build fills the list of tile sprites that SetImage picks from, so it has to run first.
 */
#include "game/ui/widgets/characters/EquippableSlotInstance.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void EquippableSlotInstance::Build(Builder<EquippableSlotInstance>& ui) {
    ui->_gearRarityImage =
        ui.AsOverlay().On(Surface::Tile).Size(150).OnClick(&EquippableSlotInstance::OnClick);
    ui->_gearItem = ui.Picture().Named("Item");
    for (int rarity = 0; rarity < Theme::RarityCount; ++rarity)
        ui->_gearRaritySprites.push_back(Theme::RaritySprite(rarity));
}

void EquippableSlotInstance::Initialize(std::shared_ptr<const Sprite> sprite, int rarity, int index) {
    SetImage(std::move(sprite), rarity);
    _index = index;
}

void EquippableSlotInstance::SetImage(std::shared_ptr<const Sprite> sprite, int rarity) const {
    _gearItem->SetSprite(std::move(sprite));
    // The clamp keeps the index inside the list: a rarity of -1 takes the first sprite, one of
    // RarityCount the last.
    _gearRarityImage->SetSprite(
        _gearRaritySprites.at(static_cast<std::size_t>(std::clamp(rarity, 0, Theme::RarityCount - 1))));
}

void EquippableSlotInstance::SetClickAction(Handler<> action) {
    // Without this, a tile given a second action would still run the first as well.
    OnGearMenuClickAction.Clear();
    OnGearMenuClickAction += std::move(action);
}

void EquippableSlotInstance::OnClick() {
    OnClickAction.Count() > 0 ? OnClickAction(int(_index)) : OnGearMenuClickAction();
}

}  // namespace Havrel
