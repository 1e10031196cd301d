/*
 * Loads assets in routines that yield their progress, and places them under a parent. A character
 * or a background leaves its result in AssetInstance, to be read once the routine has ended. A
 * power move places nothing: it collects effects with their buttons, and loads one only when it is
 * played.
 */
#include "game/shell/debug/assets-viewer/AssetsViewerObject.h"

#include "data/presentation/CharacterBodyTypeViewScaler.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/SpriteRenderer.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

Routine AssetsViewerCharacter::InstantiateAsset(Ref<Transform> parent) {
    const auto load = BundledRef.Load();
    while (!load->IsDone())
        co_yield load->Progress();
    // The parent is checked after the wait, since it can be destroyed while the frames pass.
    if (!load->Payload() || !parent) co_return;

    AssetInstance = Instantiate(load->Payload().Get(), parent.Get());
    Transform& model = *AssetInstance->GetTransform();
    // Multiplies the model's own scale instead of replacing it: 2 with a body scale of 0.5 gives
    // 1.
    if (const auto* const scaler = AssetInstance->GetComponent<CharacterBodyTypeViewScaler>();
        scaler && BodyScale)
        model.SetLocalScale(model.LocalScale() * BodyScale(*scaler));
}

Routine AssetsViewerBackground::InstantiateAsset(Ref<Transform> parent) {
    const auto load = BundledRef.Load();
    while (!load->IsDone())
        co_yield load->Progress();
    if (!parent) co_return;

    AssetInstance = GameObject::Create("Anchor", parent.Get());
    AssetInstance->AddComponent<SpriteRenderer>()->SetSprite(load->Payload());
}

void AssetsViewerPowerMove::Add(const Effect& vfx, const std::string& kind) {
    // An effect that was added as one kind is skipped under the other, and keeps its first label.
    if (std::ranges::count(_vfx, vfx) > 0) return;
    // Taken before the push, so it is the new effect's place. The first one, as "Ranged", gives
    // "Ranged From Player" and "Ranged From Enemy", both with index 0.
    const int index = static_cast<int>(_vfx.size());
    _vfx.push_back(vfx);
    ActionButtons.push_back({kind + " From Player", true, index});
    ActionButtons.push_back({kind + " From Enemy", false, index});
}

void AssetsViewerPowerMove::PlayAction(int index, bool fromPlayer) {
    RuntimeHook::StartCoroutine(Play(_vfx.at(static_cast<std::size_t>(index)), fromPlayer));
}

// The effect is a copy, since the routine runs on after PlayAction has returned. The object itself
// has to live until the load ends, because its handlers are read then.
Routine AssetsViewerPowerMove::Play(Effect vfx, bool fromPlayer) {
    const auto load = vfx.Load();
    co_yield load;
    (fromPlayer ? PlayFromPlayer : PlayFromEnemy)(load->Payload());
}

}  // namespace Havrel
