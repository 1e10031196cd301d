#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client-kit/bundles/IBundleManagerConnector.h"
#include "client-kit/bundles/LoadedBundle.h"
#include "core/events/Event.h"

namespace Brannoc {

using BundlePromise = Promise<std::shared_ptr<LoadedBundle>>;

/// Loads bundles with all that they need, and keeps them. While no connector is bound, nothing is loaded and
/// every request fails.
class AssetBundleManager {
public:
    /// Fails while another connector is bound.
    static void Initialize(Ref<IBundleManagerConnector> connector);
    /// Cancels the loads and destroys all that has been loaded.
    static void Deinitialize();
    /// Raised just before that.
    static Event<>& Deinitializing();

    /// A synchronous request is done when it is returned.
    static std::shared_ptr<BundlePromise> GetBundle(std::string_view bundleName, bool synchronous);
    static std::vector<std::shared_ptr<BundlePromise>> GetBundles(std::span<const std::string> bundleNames,
                                                                  bool synchronous);

    /// Whether it and all that it needs are loaded or local.
    static bool IsSynchronousLoadPossible(std::string_view bundleName);
    static bool IsBundleLoaded(std::string_view bundleName);

    static bool IsBundleInDeviceCache(std::string_view bundleName);
    static void RemoveBundleFromDeviceCache(std::string_view bundleName);

    /// Those from which no asset has been cached for more than so many milliseconds.
    static void UnloadUnreferencedBundles(std::int64_t unusedDelay, bool unloadAssets);
};

}  // namespace Brannoc
