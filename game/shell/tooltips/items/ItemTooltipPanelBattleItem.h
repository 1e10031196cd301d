#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class BattleItemModel;

/// A battle item: how many there are, how many a battle allows, and what it does.
class ItemTooltipPanelBattleItem : public UIComponent {
public:
    static void Build(Builder<ItemTooltipPanelBattleItem>& ui);

    void Show(const BattleItemModel& model, std::int64_t quantityToShow);
    void ResetState() override { _itemImage->ResetState(); }

private:
    Wired<ImageComponent> _itemImage;
    Wired<TextComponent> _itemName;
    Wired<TextComponent> _quantityText;
    Wired<TextComponent> _maxQuantityText;
    Wired<TextComponent> _description;
    Wired<TextComponent> _abilityDescription;
};

}  // namespace Havrel
