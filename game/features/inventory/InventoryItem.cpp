/*
 * Builds a tile once and fills it anew for whichever entry it is to stand for. Initialize sets the
 * name, icon, amount, blip, rarity colour and click handler together, so a reused tile keeps
 * nothing of its last entry. ShowNotificationBlip can change the mark alone later on.
 */
#include "game/features/inventory/InventoryItem.h"

#include "data/GearItemRarityData.h"
#include "data/ResourceData.h"
#include "data/SpriteDataRef.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/notifications/InGameNotification.h"
#include "support/collections/Empty.h"

namespace Havrel {

void InventoryItem::Build(Builder<InventoryItem>& ui) {
    // The click is tied to the member and not to one handler, so Initialize can still replace what
    // a tap does.
    ui.AsColumn()
        .On(Surface::Tile)
        .Height(200)
        .Pad(Space::Small)
        .Gap(Space::None)
        .OnClick(&InventoryItem::_itemClickedAction);
    ui->_rarityGradientImage = ui.Backdrop("light glow").Named("Glow");
    ui->_rarityLineImage =
        ui.Backdrop("panel fill=#00000000 radius=27 border=#FFFFFF borderWidth=4").Named("Rim");
    ui->_icon = ui.Icon({}, 124).AlignX(Align::Center);
    ui->_description = ui.Number().Named("Amount").FontSize(34).Centered();
    ui->_notificationBlip = ui.Add<InGameNotificationBlip>("New");
}

void InventoryItem::Initialize(const InventoryEntry& entry, bool isNew, Handler<> onClicked) {
    GetGameObject()->SetName(OrEmpty(entry.Resource->FriendlyName));
    _itemClickedAction = std::move(onClicked);
    _icon->ShowWithImage(SpriteBundledRef(entry.Resource->IconSprite));
    _description->SetText(entry.Amount);
    ShowNotificationBlip(isNew);
    // Glow and rim share the rarity's colour. Without a rarity they have to be hidden, as the tile
    // may have shown gear before.
    for (const auto* const image : {&_rarityGradientImage, &_rarityLineImage}) {
        entry.Rarity
            ? (*image)->ShowWithColor(ColorSwatches::Gear::GetGearColor(OrEmpty(entry.Rarity->FriendlyName)))
            : (*image)->Hide();
    }
}

void InventoryItem::ShowNotificationBlip(bool isShown) const {
    // True gives a count of one, false a count of zero.
    _notificationBlip->SetUpNotification({.DefaultNotifications = isShown});
}

}  // namespace Havrel
