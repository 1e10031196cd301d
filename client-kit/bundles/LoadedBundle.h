#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client-kit/bundles/BundleManifest.h"
#include "engine/bundles/Asset.h"
#include "runtime-kit/hook/Promise.h"

namespace Ostrel {
class AssetBundle;
}

namespace Brannoc {

using BundleLoadPromise = Promise<Asset>;

/// A bundle in memory, and how many of the cached assets are from it.
class LoadedBundle {
public:
    LoadedBundle(std::shared_ptr<const BundleManifest> manifest, std::shared_ptr<AssetBundle> bundle);
    /// A mock, which has no assets.
    explicit LoadedBundle(std::string name);

    const std::string& Name() const noexcept { return _manifest->Name; }
    std::int64_t Size() const noexcept { return _manifest->Size; }
    bool IsMock() const noexcept { return !_assetBundle; }

    int RefCount() const noexcept { return _refCount; }
    /// When the count last fell to 0, in Unix milliseconds; 0 before that.
    std::int64_t ZeroRefTime() const noexcept { return _zeroRefTime; }
    void AddRef() noexcept { ++_refCount; }
    void RemoveRef();

    /// Nothing when there is no such asset. A mock fails with an `InvalidOperationException`.
    Asset LoadAsset(std::string_view assetName) const;
    /// Fails in both cases.
    std::shared_ptr<BundleLoadPromise> LoadAssetAsync(std::string assetName) const;

    std::vector<std::string> GetAllScenePaths() const;
    /// Without their folders.
    std::vector<std::string> GetAllAssetNames() const;

    void Unload(bool unloadAllLoadedObjects) const;

private:
    std::shared_ptr<const BundleManifest> _manifest;
    std::shared_ptr<AssetBundle> _assetBundle;
    int _refCount = 0;
    std::int64_t _zeroRefTime = 0;
};

}  // namespace Brannoc
