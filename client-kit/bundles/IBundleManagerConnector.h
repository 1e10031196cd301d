#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "client-kit/bundles/BundleManifest.h"
#include "core/routines/Routine.h"

namespace Brannoc {

enum class ConnectorState { Wait = 0, Continue = 1, Retry = 2, Abort = 3 };

/// What the application tells the `AssetBundleManager`: where bundles are, and how to download them.
class IBundleManagerConnector {
public:
    virtual ~IBundleManagerConnector() = default;

    virtual int MaxConcurrentDownloads() const = 0;
    /// A download of at least so many bytes asks the user first.
    virtual int BundleDownloadPromptMinSize() const = 0;

    /// None for an unknown bundle.
    virtual std::shared_ptr<const BundleManifest> GetBundleManifest(std::string_view bundleName) = 0;

    // These routines yield `Yielded::Object(state)`. An empty one lets the download go on.
    virtual Routine PromptUserForDownload(std::int64_t spaceRequired) = 0;
    virtual Routine DiskSpaceError(std::int64_t spaceRequired, std::int64_t spaceAvailable) = 0;
};

}  // namespace Brannoc
