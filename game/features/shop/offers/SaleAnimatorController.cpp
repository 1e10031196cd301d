/*
 * Turns an offer's stock and discount into animator triggers, and lets the stock decide whether
 * the buy button can be pressed. Stock and tag are set by separate calls, and `Clear` resets the
 * animator's parameters for both.
 */
#include "game/features/shop/offers/SaleAnimatorController.h"

#include "engine/animation/Animator.h"
#include "engine/ui/controls/Button.h"
#include "runtime-kit/extensions/AnimatorExtensions.h"

namespace Havrel {

void SaleAnimatorController::UpdateAnimation(int remainingStock, int maxStock, bool offerContainsGems) const {
    // With 1 left of 5 the tile shows "OneOfferLeft", with 1 of 1 "Normal", since a single item
    // was never one of several. Offers with gems stay "Normal" and can be pressed even at 0.
    const bool isLast = !offerContainsGems && maxStock >= 2 && remainingStock == 1;
    const bool isSoldOut = !offerContainsGems && remainingStock == 0;
    // Those of an earlier state wait while the tile is hidden.
    for (const char* const trigger : {"Normal", "OneOfferLeft", "SoldOut"})
        TileAnimator->ResetTrigger(trigger);
    TileAnimator->SetTrigger(isLast ? "OneOfferLeft" : isSoldOut ? "SoldOut" : "Normal");
    PrimaryButton->SetInteractable(!isSoldOut);
}

void SaleAnimatorController::UpdateTag(DiscountTagType tag) const {
    TileAnimator->SetTrigger(tag == DiscountTagType::Sale        ? "TagSale"
                             : tag == DiscountTagType::BestValue ? "TagBestValue"
                             : tag == DiscountTagType::New       ? "TagNew"
                                                                 : "TagNormal");
}

void SaleAnimatorController::Clear() const { ResetParameters(*TileAnimator); }

}  // namespace Havrel
