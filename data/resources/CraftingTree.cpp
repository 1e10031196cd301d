/*
 * Resolves the recipe of an item into a tree, depth first. Read looks up each component, calls
 * itself for that component's own recipe and puts both into a node; an item without components
 * ends the descent. The reader keeps the path from the root to the current item, by which it
 * notices recipes that lead back to themselves.
 */
#include "data/resources/CraftingTree.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/TechItemResource.h"
#include "data/database/IDatabaseService.h"

namespace Havrel {
namespace {

class RecipeReader {
public:
    explicit RecipeReader(const IDatabaseService& database) : _database(database) {}

    std::vector<ResolvedEquipableItemNode> Read(const EquipableItemResource& item) {
        const std::string uid = item.Uid.value_or("");
        // The path holds open recipes only, so an item may occur in two branches. If A needs B and
        // B needs A, the path is A, B when A comes up again, and reading stops.
        if (std::ranges::count(_open, uid) > 0) {
            throw InvalidDataException(
                fmt::format("The recipe of the item '{}' needs the item itself.", uid));
        }
        _open.push_back(uid);
        std::vector<ResolvedEquipableItemNode> nodes;
        nodes.reserve(item.CraftingComponents.size());
        for (const auto& [component, amount] : item.CraftingComponents) {
            auto found = Find(component, Is<TechItemResource>(item));
            if (!found) {
                throw InvalidDataException(
                    fmt::format("The recipe of the item '{}' needs '{}', which is no item.", uid, component));
            }
            auto parts = Read(*found);
            // The amount is per single parent, not multiplied down the tree. The parts are read
            // first because the move empties the pointer.
            nodes.push_back({std::move(found), amount, std::move(parts)});
        }
        _open.pop_back();
        return nodes;
    }

private:
    /// Tech is made of tech only.
    std::shared_ptr<const EquipableItemResource> Find(std::string_view uid, bool isTech) const {
        if (isTech) return _database.Get<TechItemResource>(uid);
        return _database.Get<EquipableItemResource>(uid);
    }

    const IDatabaseService& _database;
    std::vector<std::string> _open;  // the items whose recipes are being read
};

}  // namespace

std::vector<ResolvedEquipableItemNode> GetResolvedCraftingComponents(const EquipableItemResource& item,
                                                                     const IDatabaseService& database) {
    return RecipeReader(database).Read(item);
}

}  // namespace Havrel
