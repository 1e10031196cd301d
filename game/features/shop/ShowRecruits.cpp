/*
 * Hands the recruits of a receipt to the character reveal, with the success message as a callback.
 */
#include "game/features/shop/ShowRecruits.h"

#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/economy/shop/ShopPopups.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"

namespace Havrel {

void ShowRecruits(Context& context, const Receipt& receipt) {
    if (receipt.Recruits.empty()) return;
    // The callback captures nothing and fetches the binder when it runs, so it does not depend on
    // `context` living that long.
    context.GetBinding<IHomeNavigationController>()->GoToCharacterReveal(
        receipt.Recruits, [] { ShowPurchaseSuccessfulPopup(*AppContext::Binder()); });
}

}  // namespace Havrel
