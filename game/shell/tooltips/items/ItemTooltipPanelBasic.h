#pragma once

#include <optional>

#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

class IDatabaseService;

/// What is told of an item. The texts are those of dynamic texts.
struct ItemSheet {
    std::shared_ptr<const ResourceData> Resource;
    std::string Name;
    std::shared_ptr<const Sprite> Icon;
    std::string Usage;
    std::optional<std::int64_t> Owned;
};

/// An item's tile and name, what it is good for and how many the player has.
class ItemTooltipPanelBasic : public UIComponent {
public:
    static void Build(Builder<ItemTooltipPanelBasic>& ui);

    void Show(const ItemSheet& sheet, const IDatabaseService& database);
    void ResetState() override { _rewardComponent->ResetState(); }

private:
    Wired<RewardComponent> _rewardComponent;
    Wired<TextComponent> _itemName;
    Wired<TextComponent> _usedToText;
    Wired<TextComponent> _quantityText;
};

}  // namespace Havrel
