#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client-kit/assets/AssetType.h"

namespace Brannoc {

/// Loads single assets from bundles. Those who ask at the same time share one load, and an asset is answered
/// from the cache for as long as it lives. It begins anew whenever the bundles' connector is unbound.
class AssetManager {
public:
    /// A template may be asked for by the class of any of its components. A synchronous request is done when
    /// it is returned, and is fulfilled with nothing for a missing asset that is no template.
    template <class T>
    static std::shared_ptr<AssetPromise<T>> GetAsset(std::string_view assetName,
                                                     std::string_view assetBundleName,
                                                     bool synchronous = false) {
        return std::static_pointer_cast<AssetPromise<T>>(
            Request(AssetType::Of<T>(), assetName, assetBundleName, synchronous));
    }

    /// Whether it is in the cache and alive.
    static bool IsLoaded(std::string_view assetName, std::string_view assetBundleName);
    static bool IsSynchronousLoadPossible(std::string_view assetBundleName);

    /// Forgets the assets that have died, as they do in `Resources::UnloadUnusedAssets`.
    static void CleanupZombieReferences();
    /// Cancels the loads and forgets all assets.
    static void Deinitialize();

    /// Writes what the cache holds to a text file on the user's desktop, named after the time unless given.
    static void TakeLoadedAssetsCacheSnapshot(std::string outputFileName = {});
    static std::string DescribeLoadedAssets();

private:
    static std::shared_ptr<PromiseBase> Request(const AssetType& type, std::string_view assetName,
                                                std::string_view assetBundleName, bool synchronous);
};

}  // namespace Brannoc
