#pragma once

#include <optional>
#include <string>

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class MainHubView;
struct Building;

/// Lets the player into those buildings whose features are open, and says why the others are not.
class MainHubController final : public Trackable {
public:
    MainHubController(Ref<Context> context, Ref<MainHubView> view);

    void OnEnteringMainHub() const;

private:
    void OnBuildingPressed(std::size_t index) const;
    /// None when the player may enter.
    std::optional<std::string> RefusalOf(const Building& building) const;

    const Ref<Context> _context;
    const Ref<MainHubView> _view;
};

}  // namespace Havrel
