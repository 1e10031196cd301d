/*
 * Registers a fixed set of shader collections and, when asked, loads one by its short name, warms
 * it up and keeps it, so that a later request for the same name ends at once.
 */
#include "game/services/graphics/shaders/ShaderCollectionManager.h"

#include "client-kit/assets/AssetManager.h"
#include "engine/bundles/AssetCatalog.h"

namespace Havrel {
namespace {

constexpr const char* BundleName = "shaders";

// Registration and loading both name their assets through here, so that they agree: "Battle"
// becomes "ShaderVariantCollectionBattle".
std::string AssetNameOf(std::string_view collection) {
    return std::string("ShaderVariantCollection").append(collection);
}

}  // namespace

void ShaderCollectionManager::RegisterAssets() {
    for (const std::string_view name : {"Ostrel", "Home", "Battle"}) {
        AssetCatalog::Add(BundleName, AssetNameOf(name), [](const AssetRecipe&) -> Asset {
            return std::make_shared<ShaderVariantCollection>();
        });
    }
}

Routine ShaderCollectionManager::LoadCollection(std::string collectionName) {
    if (_collections.Contains(collectionName)) co_return;
    const auto load =
        AssetManager::GetAsset<ShaderVariantCollection>(AssetNameOf(collectionName), BundleName);
    co_yield load;
    const auto collection = load->Payload();
    if (!collection) throw KeyNotFoundException("There is no shader collection " + collectionName);
    collection->WarmUp();
    // Kept only after the warm-up, so a load that failed can be tried again.
    _collections.Set(collectionName, collection);
}

}  // namespace Havrel
