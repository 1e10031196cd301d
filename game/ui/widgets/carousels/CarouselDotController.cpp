/*
 * Takes dots from a pool and treats the order in which the pool lists those in use as their index.
 */
#include "game/ui/widgets/carousels/CarouselDotController.h"

#include "engine/objects/Instantiate.h"
#include "support/collections/ElementAt.h"

namespace Havrel {

CarouselDotController::CarouselDotController(Ref<CarouselDot> dotPrefab, Ref<Transform> dotContainer)
    : _dotPool([=] { return Ref(Instantiate(dotPrefab.Get(), dotContainer.Get())); },
               [](const Ref<CarouselDot>& dot) {
                   // A dot that was used before keeps its place in the row and its state, so both
                   // are reset before it shows.
                   dot->GetTransform()->SetAsLastSibling();
                   dot->SetActiveState(false);
                   Activate(dot);
               },
               [](const Ref<CarouselDot>& dot) { Activate(dot, false); }) {}

void CarouselDotController::SetupDots(int amount) {
    for (int i = 0; i < amount; ++i)
        _dotPool.Get();
}

// An index that no dot has, such as -1, leaves them all inactive.
void CarouselDotController::SetSelectedCarouselDot(int index) const {
    for (int i = 0; const auto& dot : _dotPool.Unpooled())
        dot->SetActiveState(i++ == index);
}

void CarouselDotController::RemoveDot(int index) { _dotPool.Pool(ElementAt(_dotPool.Unpooled(), index)); }

}  // namespace Havrel
