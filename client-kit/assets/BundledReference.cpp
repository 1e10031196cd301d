/*
 * Loads a sprite either straight from its bundle or, when the reference names an atlas, by loading
 * the atlas and picking the sprite out by name. The direct way is that of the general template.
 * The atlas way goes through SpriteAtlasBundledRef.
 */
#include "client-kit/assets/BundledReference.h"

#include <fmt/core.h>

#include "engine/textures/SpriteAtlas.h"

namespace Brannoc {

template <>
std::shared_ptr<AssetPromise<Sprite>> BundledReference<Sprite>::Load() const {
    const AssetAddress atlas = Atlas();
    if (atlas.ReferenceIsNull() || AssetName().empty()) {
        if (const char* const fault = Fault()) return Failed<AssetPromise<Sprite>>(fault);
        return AssetManager::GetAsset<Sprite>(AssetName(), BundleName());
    }
    // The caller gets a promise of its own, as the shared load delivers the atlas. All three
    // endings of that load are passed on, so this one ends too.
    const auto promise = std::make_shared<AssetPromise<Sprite>>();
    const auto pick = [promise, name = AssetName()](const AssetPtr<SpriteAtlas>& loaded) {
        if (auto sprite = loaded->GetSprite(name)) return promise->Fulfill(std::move(sprite));
        promise->Fail(fmt::format("Could not find sprite '{}' in atlas '{}'", name, loaded->Name()));
    };
    SpriteAtlasBundledRef(atlas.AssetName(), atlas.BundleName())
        .Load(
            pick, [promise] { promise->Cancel(); },
            [promise](const std::string& reason) { promise->Fail(reason); });
    return promise;
}

template <>
AssetPtr<Sprite> BundledReference<Sprite>::LoadSync() const {
    const AssetAddress atlas = Atlas();
    if (atlas.ReferenceIsNull()) {
        return Fault() ? nullptr : AssetManager::GetAsset<Sprite>(AssetName(), BundleName(), true)->Payload();
    }
    const auto loaded = SpriteAtlasBundledRef(atlas.AssetName(), atlas.BundleName()).LoadSync();
    // A failed atlas and a name that it lacks both give an empty pointer.
    return loaded ? loaded->GetSprite(AssetName()) : nullptr;
}

}  // namespace Brannoc
