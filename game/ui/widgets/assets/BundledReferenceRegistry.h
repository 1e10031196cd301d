#pragma once

#include <map>
#include <memory>
#include <string>

#include "client-kit/assets/BundledReference.h"
#include "data/live-events/FimbrelBundledReference.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "support/pools/RetrievableGenericPool.h"

namespace Havrel {

/// Loads templates ahead, so that a screen gets clones of them later without waiting.
template <class T = GameObject>
class BundledReferenceRegistry : public Trackable {
public:
    /// Nothing happens for one that is loaded or on its way. A failure is logged, and may be tried again.
    void LoadReference(const BundledReference<T>& reference) {
        const Key key = KeyOf(reference);
        if (!_bundledRefMap.try_emplace(key).second) return;
        const auto fail = [this, key](const std::string& reason) {
            _bundledRefMap.erase(key);
            HvLogger::LogError("Load Promise failed for reasons: " + reason +
                               "\nBundled Reference AssetName: [" + key.second + "]");
        };
        const auto keep = [this, key](const Ref<T>& asset) {
            _bundledRefMap[key] = std::make_unique<Pool>([asset] { return Ref(Instantiate(asset.Get())); });
        };
        reference.Load()
            ->AddFulfilled({this, keep})
            ->AddFailed({this, fail})
            ->AddCancelled({this, [this, key] { _bundledRefMap.erase(key); }});
    }

    template <class DataRef>
    void LoadReference(const FimbrelBundledReference<DataRef>& reference) {
        LoadReference(BundledReference<T>(reference.Asset));
    }

    /// None until it has been loaded.
    Ref<T> GetBundledRefObject(const BundledReference<T>& reference) {
        const auto found = _bundledRefMap.find(KeyOf(reference));
        return found != _bundledRefMap.end() && found->second ? found->second->Get() : nullptr;
    }

    /// Forgets the clones without destroying them. What is loaded stays so.
    void Unload() {
        for (const auto& [key, pool] : _bundledRefMap) {
            if (!pool) continue;
            pool->RetrieveAll();
            pool->Clear();
        }
    }

private:
    using Key = std::pair<std::string, std::string>;
    using Pool = RetrievableGenericPool<Ref<T>>;

    static Key KeyOf(const AssetAddress& reference) {
        return {reference.BundleName(), reference.AssetName()};
    }

    std::map<Key, std::unique_ptr<Pool>> _bundledRefMap;  // without a pool while it loads
};

}  // namespace Havrel
