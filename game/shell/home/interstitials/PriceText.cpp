/*
 * Turns a cost into a button caption, where a null cost and a free one both give the localization
 * key for "free".
 */
#include "game/shell/home/interstitials/PriceText.h"

#include "game/ui/widgets/texts/FontUtil.h"
#include "models/shop/BaseSaleModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

std::string PriceText(const ShopCostData* cost) {
    return cost && !cost->IsFree ? FontUtil::GetCostString(*cost, RootServices::TryGet<IStorePrices>().Get())
                                 : "loc:IDS_GLOBAL_FREE_TITLE";
}

}  // namespace Havrel
