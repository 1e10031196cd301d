#pragma once

#include <vector>

#include "client-kit/assets/BundledReference.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "game/features/battle-view/preloader/LoadingQueue.h"
#include "game/services/graphics/shaders/ShaderCollectionManager.h"

namespace Havrel {

struct BattleConfig;

/// Loads the effects that every battle needs in the background, one asset at a time, and keeps them. Then it
/// warms the shaders up.
class BattlePreloader final : public Trackable {
public:
    explicit BattlePreloader(Ref<ShaderCollectionManager> shaders) : _shaders(std::move(shaders)) {}

    /// Returns at once.
    void PreloadAssetsAsync(const BattleConfig& config);
    bool IsIdle() const noexcept { return _promiseQueue.IsIdle(); }

private:
    Routine PreloadVfx(std::vector<BundledReference<>> references);
    Routine LoadAllAssetFrom(BundledReference<> reference);
    Routine LoadAsset(BundledReference<> reference);

    const Ref<ShaderCollectionManager> _shaders;
    LoadingQueue _promiseQueue;
    LoadingQueue _bundleQueue;
    LoadingQueue _assetQueue;
    std::vector<Asset> _kept;
};

}  // namespace Havrel
