#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "core/life/Ref.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "models/shop/interstitials/BaseNavigationTrigger.h"

namespace Havrel {

class ShopModel;
struct InterstitialState;
struct ShopModels;

/// A popup of a live event, and whether it may come now.
class InterstitialModel {
public:
    /// The event has to have its content.
    InterstitialModel(std::shared_ptr<const InterstitialEvent> data, Ref<const ShopModels> shops);
    virtual ~InterstitialModel() = default;

    const InterstitialEvent& Data() const noexcept { return *_data; }
    const InterstitialContentObject& Content() const noexcept { return *_data->Content; }

    /// Later states are written into the first, which the player's state shares.
    void ApplyStateData(std::shared_ptr<InterstitialState> state);
    bool HasBeenShown() const noexcept;

    bool IsTriggered(std::span<const BaseNavigationTrigger> visits) const {
        return _trigger.IsTriggered(visits) && IsShowable();
    }
    bool IsShowable() const { return AreRequirementsMet && IsDue() && IsAnyProductAvailableForPurchase(); }
    /// True, too, for one that advertises nothing.
    virtual bool IsAnyProductAvailableForPurchase() const;

    // Of its countdown, in milliseconds. 0 for one that stays for years.
    virtual std::int64_t GetTimeRemaining() const;
    virtual std::int64_t GetMaxTime() const;

    /// Whoever asks evaluates them first.
    bool AreRequirementsMet = true;

protected:
    /// By how often and when it has been shown.
    virtual bool IsDue() const;
    bool HasCooledDown() const;
    std::int64_t LastImpressionTimestamp() const noexcept;
    const ShopModel& OfferShop() const;

private:
    std::shared_ptr<const InterstitialEvent> _data;
    Ref<const ShopModels> _shops;
    BaseNavigationTrigger _trigger;
    std::shared_ptr<InterstitialState> _state;
};

/// The one that shows the upgrade offers. It comes any number of times, and at once for a new offer.
class CharacterUpgradeInterstitialModel final : public InterstitialModel {
public:
    using InterstitialModel::InterstitialModel;

    bool IsAnyProductAvailableForPurchase() const override;
    std::int64_t GetTimeRemaining() const override;
    std::int64_t GetMaxTime() const override;

private:
    bool IsDue() const override;
};

}  // namespace Havrel
