#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client-kit/assets/BundledReference.h"
#include "core/routines/Routine.h"
#include "data/presentation/BattleVfxData.h"
#include "engine/objects/GameObject.h"

namespace Havrel {

class CharacterBodyTypeViewScaler;

enum class AssetsViewerType { Character, PowerMove, Background };

/// Something to look at, which knows how to load and place itself.
class AssetsViewerObject : public Trackable {
public:
    virtual AssetsViewerType AssetType() const = 0;
    /// Ends also when the asset is missing.
    virtual Routine InstantiateAsset(Ref<Transform> parent) = 0;

    /// In its owner's list.
    int Index = 0;
    std::string Name;
    Ref<GameObject> AssetInstance;
};

class AssetsViewerCharacter final : public AssetsViewerObject {
public:
    AssetsViewerType AssetType() const override { return AssetsViewerType::Character; }
    Routine InstantiateAsset(Ref<Transform> parent) override;

    GameObjectBundledRef BundledRef;
    std::function<float(const CharacterBodyTypeViewScaler&)> BodyScale;
};

class AssetsViewerBackground final : public AssetsViewerObject {
public:
    AssetsViewerType AssetType() const override { return AssetsViewerType::Background; }
    Routine InstantiateAsset(Ref<Transform> parent) override;

    SpriteBundledRef BundledRef;
};

/// The effects of one character, each from either side.
class AssetsViewerPowerMove final : public AssetsViewerObject {
public:
    using Effect = BundledReference<BattleAbilityVfxData>;

    struct ActionButton {
        std::string Name;
        bool FromPlayer;
        int VfxIndex;
    };

    AssetsViewerType AssetType() const override { return AssetsViewerType::PowerMove; }
    Routine InstantiateAsset(Ref<Transform>) override { co_yield NextFrame; }

    // An effect counts once.
    void AddPowerMoveVfx(const Effect& vfx) { Add(vfx, "PowerMove"); }
    void AddRangedVfx(const Effect& vfx) { Add(vfx, "Ranged"); }
    /// Loads the effect, and hands it to that side's player: null if it can't be loaded.
    void PlayAction(int index, bool fromPlayer);

    std::vector<ActionButton> ActionButtons;
    Handler<AssetPtr<BattleAbilityVfxData>> PlayFromPlayer;
    Handler<AssetPtr<BattleAbilityVfxData>> PlayFromEnemy;

private:
    void Add(const Effect& vfx, const std::string& kind);
    Routine Play(Effect vfx, bool fromPlayer);

    std::vector<Effect> _vfx;
};

}  // namespace Havrel
