#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/presentation/tooltips/TooltipItem.h"
#include "engine/objects/DataObject.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

struct GameObjectDataRef;
struct SpriteDataRef;

/// What a tooltip says about an item. Texts are keys of the localisation tables.
struct ItemTooltipAsset {
    std::shared_ptr<const SpriteDataRef> ItemIcon;
    std::string ItemNameLoc;
    std::vector<std::string> UsagelLocList;                                      // a line each
    std::vector<std::shared_ptr<const GameObjectDataRef>> WhereToGetBundledRef;  // views that tell it
};

class ItemTooltipAssets final : public DataObject {
public:
    /// None for an item that has no tooltip, such as a support item.
    const ItemTooltipAsset* GetItemTooltipAsset(TooltipItem tooltipItem) const {
        return Tooltips.Find(tooltipItem);
    }

    OrderedDictionary<TooltipItem, ItemTooltipAsset> Tooltips;
};

}  // namespace Havrel
