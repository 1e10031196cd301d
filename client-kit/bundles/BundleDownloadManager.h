#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "client-kit/bundles/DownloadOperation.h"
#include "client-kit/bundles/IBundleManagerConnector.h"

namespace Brannoc {

/// Advances the loads of bundles once a frame, and only so many transfers at a time as the connector allows.
class BundleDownloadManager final : public Trackable {
public:
    using Manifest = std::shared_ptr<const BundleManifest>;
    using Operation = std::shared_ptr<DownloadOperation>;

    explicit BundleDownloadManager(Ref<IBundleManagerConnector> connector);

    /// Cancels what is running, the latest first.
    void Deinitialize();

    /// None unless the bundle is on its way.
    Operation CurrentDownloadOperation(std::string_view bundleName) const;

    // Both give the operation that is running already, if there is one.
    Operation DownloadAssetBundle(Manifest manifest);
    Operation LoadAssetBundleFromDiskAsync(Manifest manifest);
    /// It is done when it is returned.
    Operation LoadAssetBundleFromDiskSync(Manifest manifest) const;

private:
    void Update();
    Operation RegisterDownload(Manifest manifest, Routine routine, bool isRemote);

    Routine DoDownloadAssetBundle(Manifest manifest);
    static Routine DoLoadAssetBundleFromDiskAsync(Manifest manifest);

    const Ref<IBundleManagerConnector> _connector;
    std::vector<Operation> _currentDownloadOperations;
};

}  // namespace Brannoc
