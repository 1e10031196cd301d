/*
 * A percentage of 0 means that the discount is described by its localization key; any other value
 * is written as a number, so 30 gives "30%".
 */
#include "game/ui/widgets/basic/DiscountComponent.h"

#include "game/ui/widgets/builder/Builder.h"
#include "models/shop/catalog/ShopSaleData.h"

namespace Havrel {

void DiscountComponent::Build(Builder<DiscountComponent>& ui) {
    ui->_text = ui.AsRow().On(Surface::Tag).Centered().AlignX(Align::Center).Number().FontSize(32);
}

void DiscountComponent::Show(const DiscountData& discount) const {
    if (discount.DiscountPercentage == 0) return _text->SetLocalizationKey(discount.DiscountLocKey);
    _text->SetText(std::to_string(discount.DiscountPercentage) + "%");
}

}  // namespace Havrel
