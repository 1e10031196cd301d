#pragma once

#include <memory>
#include <string>

#include "core/Namespaces.h"

namespace Havrel {

struct ResourceData;
struct ResourceState;
struct UpsellConversion;
struct UpsellData;
struct UpsellState;

/// Buying a resource that the player is short of, for gems. The price climbs with each purchase until a
/// reset.
class UpsellModel {
public:
    UpsellModel(std::shared_ptr<const UpsellData> data, std::shared_ptr<const ResourceData> resourceGain)
        : _data(std::move(data)), _resourceGain(std::move(resourceGain)) {}

    const std::string& UpsellDataUid() const;
    const std::shared_ptr<const ResourceData>& ResourceGain() const noexcept { return _resourceGain; }
    /// For analytics.
    std::string GetCurrencyNeededString() const;

    void ApplyStateData(std::shared_ptr<UpsellState> state) noexcept { _state = std::move(state); }

    /// Fails when the design has none.
    const UpsellConversion& GetCurrentConversion() const;
    /// Only gems count.
    static bool CanPurchaseConversion(const ResourceState& resources, const UpsellConversion& conversion);
    bool CanPurchaseCurrentConversion(const ResourceState& resources) const {
        return CanPurchaseConversion(resources, GetCurrentConversion());
    }

private:
    std::shared_ptr<const UpsellData> _data;
    std::shared_ptr<const ResourceData> _resourceGain;
    std::shared_ptr<UpsellState> _state;
};

}  // namespace Havrel
