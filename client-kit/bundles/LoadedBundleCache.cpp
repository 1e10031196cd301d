#include "client-kit/bundles/LoadedBundleCache.h"

namespace Brannoc {

LoadedBundleCache::Bundle LoadedBundleCache::RegisterAssetBundle(
    std::shared_ptr<const BundleManifest> manifest, std::shared_ptr<AssetBundle> bundle) {
    if (GetLoadedAssetbundle(manifest->Name)) {
        throw Exception("Trying to register an already loaded asset bundle -> " + manifest->Name);
    }
    return _loadedAssetBundles.Add(manifest->Name,
                                   std::make_shared<LoadedBundle>(manifest, std::move(bundle)));
}

LoadedBundleCache::Bundle LoadedBundleCache::RegisterMockAssetBundle(const std::string& bundleName) {
    Bundle& bundle = _loadedAssetBundles.GetOrAdd(bundleName);
    if (!bundle) bundle = std::make_shared<LoadedBundle>(bundleName);
    return bundle;
}

std::vector<LoadedBundleCache::Bundle> LoadedBundleCache::LoadedBundles() const {
    std::vector<Bundle> bundles;
    for (const auto& [name, bundle] : _loadedAssetBundles)
        bundles.push_back(bundle);
    return bundles;
}

}  // namespace Brannoc
