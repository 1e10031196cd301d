#pragma once

#include "client-kit/bundles/IBundleManagerConnector.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// Tells the bundle manager that all bundles come with the client, and which of them need others.
class BundleManagerConnector final : public Trackable, public IBundleManagerConnector, public IDisposable {
public:
    BundleManagerConnector();
    /// Nobody disposes the services of a batch that has failed, and the next root needs its place.
    ~BundleManagerConnector() override { Dispose(); }

    int MaxConcurrentDownloads() const override { return 5; }
    int BundleDownloadPromptMinSize() const override { return 1024; }
    std::shared_ptr<const BundleManifest> GetBundleManifest(std::string_view bundleName) override;
    Routine PromptUserForDownload(std::int64_t) override { return {}; }
    Routine DiskSpaceError(std::int64_t, std::int64_t) override { return {}; }

    void Dispose() override;

private:
    BundleManifest& ManifestOf(std::string_view bundleName);

    const std::string _folder;
    bool _isDisposed = false;
    OrderedDictionary<std::string, std::shared_ptr<BundleManifest>> _manifestCache;
};

}  // namespace Havrel
