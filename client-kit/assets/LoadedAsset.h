#pragma once

#include <memory>

#include "client-kit/bundles/LoadedBundle.h"

namespace Brannoc {

/// An entry of the asset cache. It doesn't keep its asset, but counts for the bundle as long as it is there.
class LoadedAsset {
public:
    LoadedAsset(const Asset& asset, std::shared_ptr<LoadedBundle> bundle)
        : _weakReference(asset), _assetBundle(std::move(bundle)) {
        _assetBundle->AddRef();
    }
    LoadedAsset(const LoadedAsset&) = delete;
    ~LoadedAsset() { _assetBundle->RemoveRef(); }

    /// Nothing once it has died.
    Asset GetAsset() const { return _weakReference.Lock(); }
    bool IsAlive() const { return static_cast<bool>(GetAsset()); }
    const LoadedBundle& Bundle() const noexcept { return *_assetBundle; }

private:
    WeakAsset _weakReference;
    const std::shared_ptr<LoadedBundle> _assetBundle;
};

}  // namespace Brannoc
