#pragma once

#include <memory>

#include "client-kit/bundles/BundleManifest.h"
#include "runtime-kit/hook/EnumeratorPromise.h"

namespace Ostrel {
class AssetBundle;
}

namespace Brannoc {

/// Brings one bundle into memory. It may be fulfilled without one.
class DownloadOperation final : public EnumeratorPromise<std::shared_ptr<AssetBundle>> {
public:
    explicit DownloadOperation(std::shared_ptr<const BundleManifest> manifest, Routine routine = nullptr,
                               bool isRemote = false)
        : EnumeratorPromise(std::move(routine), true), Manifest(std::move(manifest)), IsRemote(isRemote) {}

    std::int64_t DownloadSize() const noexcept { return Manifest->Size; }

    const std::shared_ptr<const BundleManifest> Manifest;
    /// Whether it needs a real transfer.
    const bool IsRemote;
};

}  // namespace Brannoc
