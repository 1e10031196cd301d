#pragma once

#include <vector>

#include "core/life/Trackable.h"
#include "models/shop/interstitials/BaseNavigationTrigger.h"

namespace Havrel {

/// Remembers where the player has been, one trigger of each kind, for the interstitials that wait for that.
class NavigationTrackingService final : public Trackable {
public:
    std::span<const BaseNavigationTrigger> NavigationTriggers() const noexcept { return _triggers; }

    void UpdateOrAddTrigger(BaseNavigationTrigger newTrigger);
    void ClearTriggers() noexcept { _triggers.clear(); }
    /// The uids of those whom the last battle has brought. They are told only once.
    std::vector<std::string> TakeNewCharacters();

private:
    std::vector<BaseNavigationTrigger> _triggers;
};

}  // namespace Havrel
