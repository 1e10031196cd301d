/*
 * Fills the price table once, on construction, from a JSON object; a missing asset or another kind
 * of root leaves it empty.
 */
#include "game/features/shop/StorePrices.h"

#include <fmt/format.h>

#include "engine/bundles/Resources.h"
#include "engine/bundles/TextAsset.h"
#include "serialization/loose/LooseJson.h"

namespace Havrel {

StorePrices::StorePrices() {
    const auto list = Resources::Load<TextAsset>("StorePrices");
    if (!list) return;
    const LooseValue prices = ParseJson(list->Text);
    if (!prices.Is<LooseMap>()) return;
    for (const auto& [product, price] : *prices.If<LooseMap>()) {
        // A value that yields no number becomes a price of 0, shown as "$0.00", while 4.99 gives
        // "$4.99".
        const auto dollars = static_cast<float>(price.ToNumber().value_or(0));
        _prices.Set(product, StorePrice{fmt::format("${:.2f}", dollars), dollars});
    }
}

}  // namespace Havrel
