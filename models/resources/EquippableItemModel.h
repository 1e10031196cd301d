#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "models/resources/Equipper.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class ComponentEquippableItemModel;
class CraftingSimulationItemResources;
class ResourceModel;
struct EquipableItemResource;

class ComponentEquippableItemModel;

/// What crafting an item does to one of its components, added up over all places in the recipe.
struct MainEquipableItemTotals {
    int CraftingAmountTotal = 0;  // taken from the stock
    int MissingAmountTotal = 0;   // not found there

    friend bool operator==(const MainEquipableItemTotals&, const MainEquipableItemTotals&) = default;
};

/// By the uid of the component; each stands before its own components.
using CraftingTotals = OrderedDictionary<std::string, MainEquipableItemTotals>;

/// An item of gear or tech with what it is made of.
class EquippableItemModel : public Trackable {
public:
    using Components = std::vector<std::shared_ptr<const ComponentEquippableItemModel>>;

    const std::shared_ptr<const EquipableItemResource>& Data() const noexcept { return _data; }
    const std::string& Uid() const;
    EquipmentKind Kind() const noexcept { return _kind; }
    /// In the order of the recipe.
    const Components& GetComponents() const noexcept { return _components; }

    std::int64_t GetOwnedAmount() const;
    /// The fee for making one of them out of raw components, whatever is held.
    int GetCraftingCost() const;
    /// `currentDepth` itself only for an item that has no components.
    int GetDepth(int currentDepth) const;

    /// Whether the components for one of them are held or can be crafted.
    virtual bool IsItemCraftable() const = 0;

protected:
    EquippableItemModel(std::shared_ptr<const EquipableItemResource> data, EquipmentKind kind,
                        Ref<const ResourceModel> resources)
        : _data(std::move(data)), _kind(kind), _resources(std::move(resources)) {}

    /// Takes the components of so many items from the stock. Goes on after a lack, to have all the totals.
    bool CraftFromComponents(std::int64_t amount, CraftingSimulationItemResources& stock,
                             CraftingTotals& totals) const;

    std::shared_ptr<const EquipableItemResource> _data;
    EquipmentKind _kind;
    Ref<const ResourceModel> _resources;
    Components _components;
};

}  // namespace Havrel
