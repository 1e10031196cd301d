#pragma once

#include <vector>

#include "client-kit/components/IInjectableComponent.h"
#include "client-kit/navigation/NavigationView.h"
#include "game/ui/navigation/ILandmarkView.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Ostrel {
class Animator;
}

namespace Havrel {

class NavigationManager;

/// The town that the player lands in. Its buildings are known by their index in `Buildings`.
class MainHubView final : public NavigationView, public IInjectableComponent, public ILandmarkView {
public:
    static void Build(Builder<MainHubView>& ui);

    NotCloned<Handler<std::size_t>> BuildingPressed;

    /// Only its look: it can still be tapped.
    void SetLocked(std::size_t building, bool isLocked) const;

    Landmark GetLandmark() const override { return Landmark::MainHub; }
    void Inject(IServiceProvider& services) override;
    void OnBackOut() override;

private:
    void OnBuildingPressed(std::size_t building) { BuildingPressed(building); }

    std::vector<Wired<Animator>> _buildings;
    Ref<NavigationManager> _navigation;
};

}  // namespace Havrel
