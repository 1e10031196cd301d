/*
 * Builds the recipe tree below a main item and walks it to try out crafting. Each component takes
 * what it can from the shared stock and passes the shortfall down to its own components, while the
 * sums per uid gather in totals shared by the whole tree.
 */
#include "models/resources/ComponentEquippableItemModel.h"

#include <algorithm>
#include <limits>
#include <memory>

#include "data/resources/CraftingTree.h"
#include "models/resources/CraftingSimulationItemResources.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {
namespace {

constexpr std::int64_t MostCounted = std::numeric_limits<int>::max();

// Adds in 64 bits and caps the sum, so the int can't wrap.
void AddTo(int& total, std::int64_t amount) {
    total = static_cast<int>(std::min(total + amount, MostCounted));
}

}  // namespace

ComponentEquippableItemModel::ComponentEquippableItemModel(const ResolvedEquipableItemNode& node,
                                                           const MainEquippableItemModel& mainItem,
                                                           CraftingTotals& totals,
                                                           Ref<const ResourceModel> resources)
    : EquippableItemModel(node.Item, mainItem.Kind(), std::move(resources)),
      _mainItem(&mainItem),
      _componentAmount(node.Amount) {
    // Entered before the parts below, which keeps a component ahead of its own components; a uid
    // met again keeps its single entry.
    totals.TryAdd(Uid(), {});
    for (const auto& part : node.Nodes)
        _components.push_back(
            std::make_shared<ComponentEquippableItemModel>(part, mainItem, totals, _resources));
}

// Answers from the catalog's own model of this uid, so it is false when there is none.
bool ComponentEquippableItemModel::IsItemCraftable() const {
    const auto asMainItem = _resources->GetMainEquipableItemModel(_kind, Uid());
    return asMainItem && asMainItem->IsItemCraftable();
}

bool ComponentEquippableItemModel::IsTotalOwnedAmountEnough() const {
    const auto* totals = _mainItem ? _mainItem->Totals().Find(Uid()) : nullptr;
    return !totals || totals->MissingAmountTotal < 1;
}

// With 2 wanted above and 3 for each, 6 are needed; if 4 are in stock, 4 are used and
// CraftFromComponents is asked for the other 2.
bool ComponentEquippableItemModel::InternalSimulateCrafting(std::int64_t amountToCraft,
                                                            CraftingSimulationItemResources& stock,
                                                            CraftingTotals& totals) const {
    const auto needed = std::clamp<std::int64_t>(amountToCraft * _componentAmount, 0, MostCounted);
    const auto used = std::clamp<std::int64_t>(stock.GetAmount(*_data), 0, needed);
    const auto missing = needed - used;
    // Taken before going down, so that the same item deeper or later in the recipe can't be
    // counted twice.
    stock.ChangeAddAmount(*_data, -used);

    auto& total = totals.GetOrAdd(Uid());
    AddTo(total.CraftingAmountTotal, used);
    AddTo(total.MissingAmountTotal, missing);

    return missing == 0 || (!_components.empty() && CraftFromComponents(missing, stock, totals));
}

}  // namespace Havrel
