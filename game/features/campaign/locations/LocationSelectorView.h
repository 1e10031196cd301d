#pragma once

#include <optional>
#include <vector>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "engine/ui/RectTransform.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/carousels/InfiniteCarousel.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class IBottomBar;
class LivingWorldLocationModel;
class LivingWorldModel;
class LocationSelectorDot;
class LocationSelectorItem;

/// The playable locations as cards that go round and round. It is made anew for each opening.
class LocationSelectorView final : public TrackedView, public IInjectableComponent {
public:
    static void Build(Builder<LocationSelectorView>& ui);

    /// Also for one that is locked.
    Event<Ref<LivingWorldLocationModel>> ButtonPressed;

    /// Begins on a location that has just opened, or else on the current one.
    Routine Initialize(Ref<LivingWorldModel> world);

    void Inject(IServiceProvider& services) override;
    bool CacheView() const override { return false; }
    Routine OnGainFocus() override;
    void OnBackOut() override;

private:
    /// Fewer locations are repeated, so that there are cards on both sides.
    static constexpr std::size_t MinElements = 3;

    void AddCard(const LivingWorldModel& world, Ref<LivingWorldLocationModel> location);
    void AddDot(const LivingWorldModel& world, int index);
    void OnSelectedIndexChanged(int index);
    void OnDotPressed(int index);

    Ref<IBottomBar> _bottomBar;
    Wired<InfiniteCarousel> _infiniteCarousel;
    Wired<RectTransform> _carouselDotsContainer;
    /// One for each card.
    std::vector<Ref<LivingWorldLocationModel>> _locationModels;
    std::vector<Ref<LocationSelectorItem>> _locationItemList;
    std::vector<Ref<LocationSelectorDot>> _carouselDotList;
    int _selectedIndex = 0;
    /// The card that looks locked until the row has come to it.
    std::optional<int> _unlockingIndex;
};

}  // namespace Havrel
