#pragma once

#include <optional>

#include "engine/objects/Component.h"

namespace Havrel {

/// Shifts the order of its object's sorting group, so that what belongs to a nearer enemy covers those behind
/// him. Without a group it does nothing.
class LayerOrderingByZPositionComponent : public Component {
public:
    /// From the order that the group had at first.
    void SetSortingOrder(int sortingOrder);
    void ResetDefaultSortingOrder() { SetSortingOrder(0); }

private:
    void OnStarted() override;

    std::optional<int> _defaultSortingOrder;
};

// An enemy's view tells its parts apart by these.
class CharacterLayerOrderingComponent final : public LayerOrderingByZPositionComponent {};
class HitZoneLayerOrderingComponent final : public LayerOrderingByZPositionComponent {};
class LingeringVfxLayerOrderingComponent final : public LayerOrderingByZPositionComponent {};

}  // namespace Havrel
