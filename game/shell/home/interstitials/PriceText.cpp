#include "game/shell/home/interstitials/PriceText.h"

#include "game/services/app-core/contexts/AppContext.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/shop/BaseSaleModel.h"

namespace Havrel {

std::string PriceText(const ShopCostData* cost) {
    const std::string text = cost && !cost->IsFree ? FontUtil::GetCostString(*cost) : "";
    return text.empty() ? "loc:IDS_GLOBAL_FREE_TITLE" : text;
}

}  // namespace Havrel
