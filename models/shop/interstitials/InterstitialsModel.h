#pragma once

#include <memory>
#include <span>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "models/shop/interstitials/BaseNavigationTrigger.h"
#include "models/shop/interstitials/InterstitialModel.h"

namespace Havrel {

struct InterstitialEvent;
struct InterstitialsState;
struct ShopModels;

/// The interstitials that are live, and which of them comes after where the player has been.
class InterstitialsModel : public Trackable {
public:
    using Interstitial = std::shared_ptr<InterstitialModel>;

    explicit InterstitialsModel(Ref<const ShopModels> shops) : _shops(std::move(shops)) {}

    /// An event without content is reported and left out.
    void Initialize(std::span<const std::shared_ptr<const InterstitialEvent>> events);
    /// Their states go by the whole tracking id.
    void ApplyStateData(const InterstitialsState& state);

    const std::vector<Interstitial>& InterstitialModels() const noexcept { return _interstitials; }
    bool ShouldShow(std::span<const BaseNavigationTrigger> visits) const {
        return GetInterstitialToShow(visits) != nullptr;
    }
    /// The first with the highest priority, or null.
    Interstitial GetInterstitialToShow(std::span<const BaseNavigationTrigger> visits) const;
    /// Those whose button buys something that is still for sale.
    std::vector<Interstitial> GetPurchasableInterstitials() const;

private:
    Ref<const ShopModels> _shops;
    std::vector<Interstitial> _interstitials;
};

}  // namespace Havrel
