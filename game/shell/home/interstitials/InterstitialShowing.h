#pragma once

#include <vector>

#include "game/services/tracking/facades/CrmActionCompletedDi2Analytics.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/IGameNotice.h"
#include "models/shop/interstitials/InterstitialModel.h"

namespace Havrel {

struct ShopCostData;

/// What the popups of all interstitials share: why this one is shown, and what the player does in it.
struct InterstitialShowing {
    Ref<AHomeContext> Home;
    std::shared_ptr<InterstitialModel> Model;
    GameNoticeLocation RaiseLocation = GameNoticeLocation::None;
    bool IsAutoShown = false;
    std::vector<Tracked::CrmUserInteraction> UserInteractions{};

    /// Each only once.
    void AddInteraction(const std::string& id, const std::string& type = "click");
    /// Whether a press on that price will show what is missing. It leads to the shop, which would open behind
    /// the popup.
    static bool IsTooDear(const ShopCostData* cost);
    /// Lets the next notice come, unless the player is led away.
    void Complete(bool isRedirect = false) const;
};

}  // namespace Havrel
