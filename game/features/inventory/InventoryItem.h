/*
 * Declares the tile that stands for one inventory entry, built once and filled through Initialize.
 */
#pragma once

#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "game/features/inventory/InventoryEntry.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The tile of one thing: its icon, its amount and whether it is new.
class InventoryItem final : public Component {
public:
    static void Build(Builder<InventoryItem>& ui);

    // The entry must have a resource, which is read without a check; its rarity may be empty.
    void Initialize(const InventoryEntry& entry, bool isNew, Handler<> onClicked);
    void ShowNotificationBlip(bool isShown) const;

private:
    Wired<ImageComponent> _icon;
    Wired<ImageComponent> _rarityGradientImage;
    Wired<ImageComponent> _rarityLineImage;
    Wired<TextComponent> _description;
    Wired<InGameNotificationBlip> _notificationBlip;
    // Build ties the tile's click to this field, so it has to stay a member.
    Handler<> _itemClickedAction;
};

}  // namespace Havrel
