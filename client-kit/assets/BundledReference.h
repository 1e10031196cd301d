#pragma once

#include <concepts>
#include <memory>

#include "client-kit/assets/AssetAddress.h"
#include "client-kit/assets/AssetKinds.h"
#include "client-kit/assets/AssetManager.h"
#include "engine/textures/Sprite.h"
#include "runtime-kit/hook/SettledPromise.h"

namespace Brannoc {

/// Names an asset of that class in a bundle, and loads it. A small value, made from a design record's
/// reference:
///
///     SpriteBundledRef(resource->IconSprite).Load()->AddFulfilled(Bind<&Icon::Show>(this));
///     const auto effect = BundledReference<BattleAbilityVfxData>(ability->Vfx).LoadSync();
///
/// Without a class it loads whatever is there, as an `Asset`.
template <class T = Object>
class BundledReference : public AssetAddress {
public:
    BundledReference() noexcept = default;
    BundledReference(std::nullptr_t) noexcept {}
    BundledReference(std::string guid, std::string assetName, std::string assetExtension,
                     std::string bundleName)
        : AssetAddress(std::move(guid), std::move(assetName), std::move(assetExtension),
                       std::move(bundleName)) {}
    /// For an asset that code knows by its name.
    BundledReference(const std::string& assetName, std::string bundleName)
        : AssetAddress(assetName, assetName, {}, std::move(bundleName)) {}

    template <MayName<T> DataRef>
    BundledReference(std::shared_ptr<DataRef> record) noexcept : AssetAddress(std::move(record)) {}
    template <class Other>
    explicit(!std::derived_from<Other, T>) BundledReference(const BundledReference<Other>& other) noexcept
        : AssetAddress(other) {}

    /// Never null, and it always ends.
    std::shared_ptr<AssetPromise<T>> Load() const {
        if (const char* const fault = Fault()) return Failed<AssetPromise<T>>(fault);
        return AssetManager::GetAsset<T>(AssetName(), BundleName());
    }
    void Load(Handler<AssetPtr<T>> successEvent, Handler<> cancelEvent,
              Handler<std::string> failureEvent) const {
        Load()
            ->AddFulfilled(std::move(successEvent))
            ->AddCancelled(std::move(cancelEvent))
            ->AddFailed(std::move(failureEvent));
    }

    /// Empty for any failure.
    AssetPtr<T> LoadSync() const {
        if (Fault()) return nullptr;
        const std::string name = std::same_as<T, Object> ? AssetName() + AssetExtention() : AssetName();
        return AssetManager::GetAsset<T>(name, BundleName(), true)->Payload();
    }
};

// A sprite may lie in an atlas.
template <>
std::shared_ptr<AssetPromise<Sprite>> BundledReference<Sprite>::Load() const;
template <>
AssetPtr<Sprite> BundledReference<Sprite>::LoadSync() const;

using AnimationClipBundledRef = BundledReference<AnimationClip>;
using GameObjectBundledRef = BundledReference<GameObject>;
using MaterialBundledRef = BundledReference<Material>;
using MeshBundledRef = BundledReference<DataObject>;  // the engine draws no meshes
using RuntimeAnimatorControllerBundledRef = BundledReference<AnimatorController>;
using SpriteAtlasBundledRef = BundledReference<SpriteAtlas>;
using SpriteBundledRef = BundledReference<Sprite>;
using TimelineAssetBundledRef = BundledReference<TimelineAsset>;

/// The reference for the class that the record's own class names.
template <class DataRef>
BundledReference<AssetKindOf<DataRef>> GetBundledReference(std::shared_ptr<DataRef> record) noexcept {
    return std::move(record);
}

}  // namespace Brannoc
