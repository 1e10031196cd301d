#pragma once

#include "data/DiscountTagType.h"
#include "engine/animation/Animator.h"
#include "engine/ui/controls/Button.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Tells a tile's animator how much is left, and which tag to wear.
class SaleAnimatorController final : public Component {
public:
    void UpdateAnimation(int remainingStock, int maxStock, bool offerContainsGems) const;
    void UpdateTag(DiscountTagType tag) const;
    void Clear() const;

    Wired<Animator> TileAnimator;
    Wired<Button> PrimaryButton;
};

}  // namespace Havrel
