#pragma once

#include "game/ui/widgets/carousels/CarouselDot.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

/// The dots of a screen that turns its pages itself.
class CarouselDotController {
public:
    /// The container is a row.
    CarouselDotController(Ref<CarouselDot> dotPrefab, Ref<Transform> dotContainer);

    /// Adds to those that are there.
    void SetupDots(int amount);
    void SetSelectedCarouselDot(int index) const;
    int Count() const noexcept { return static_cast<int>(_dotPool.Unpooled().size()); }
    void RemoveDot(int index);
    /// Takes all away.
    void Dispose() { _dotPool.RetrieveAll(true); }

private:
    RetrievableGenericPool<Ref<CarouselDot>> _dotPool;
};

}  // namespace Havrel
