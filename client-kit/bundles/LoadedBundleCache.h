#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client-kit/bundles/LoadedBundle.h"
#include "support/collections/OrderedDictionary.h"

namespace Brannoc {

/// The bundles in memory, by name.
class LoadedBundleCache {
public:
    using Bundle = std::shared_ptr<LoadedBundle>;

    /// Fails for a name that is there already.
    Bundle RegisterAssetBundle(std::shared_ptr<const BundleManifest> manifest,
                               std::shared_ptr<AssetBundle> bundle);
    /// Gives the bundle of that name if there is one.
    Bundle RegisterMockAssetBundle(const std::string& bundleName);
    void UnregisterAssetBundle(const LoadedBundle& bundle) { _loadedAssetBundles.Remove(bundle.Name()); }

    /// None unless it is loaded.
    Bundle GetLoadedAssetbundle(std::string_view bundleName) const {
        return _loadedAssetBundles.TryGet(bundleName).value_or(nullptr);
    }
    std::vector<Bundle> LoadedBundles() const;

private:
    OrderedDictionary<std::string, Bundle> _loadedAssetBundles;
};

}  // namespace Brannoc
