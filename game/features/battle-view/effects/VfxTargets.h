#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "battle/playback/payloads/BattleVfxPayload.h"
#include "core/life/Ref.h"
#include "data/presentation/BattleVfxData.h"
#include "engine/math/Vector3.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Material.h"
#include "match3/tiles/TilePtr.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {

class BattleScene;

/// One point at which an effect lands.
struct TargetPayload {
    Ref<Transform> Node{};
    std::optional<int> TargetRow{};
    /// Tiles move away from under their effects.
    bool IsTile = false;
};

/// Where an effect is aimed for one target, or for a group of them.
struct VfxTargetInfo {
    Ref<Transform> CastTarget{};
    /// Never empty.
    std::vector<TargetPayload> ImpactTargets{};
    Ref<GameObject> Animated{};
    bool IsUiTarget = false;
};

/// Finds the objects of the stage, the board and the portraits that effects come from and go to. What is
/// missing is logged and left out.
class VfxTargets {
public:
    using Characters = std::span<IBattleCharacterModel* const>;
    using SceneTarget = BattleVfxData::VfxTargetType;
    using UiTarget = BattleAbilityVfxData::VfxUiTargetType;

    explicit VfxTargets(const BattleScene& scene) : _scene(scene) {}

    Transform* GetOriginTransform(const BattleVfxPayload& payload, const BattleAbilityVfxData& data) const;
    std::vector<VfxTargetInfo> GetTargetTransforms(Characters targets, UiTarget uiTarget,
                                                   SceneTarget sceneTarget,
                                                   bool impactTargetCharacters) const;
    std::vector<VfxTargetInfo> GetTargetTransforms(std::span<const TilePtr> tiles) const;
    std::vector<std::shared_ptr<Material>> GetTargetMaterials(Characters characters) const;
    /// On the same line of sight, in the plane of the portraits.
    Vector3 GetScreenCharacterPosition(Vector3 position) const;

private:
    VfxTargetInfo OnPortrait(const IBattleCharacterModel& character) const;
    TargetPayload OnPuppet(const IBattleCharacterModel& character, SceneTarget where) const;
    VfxTargetInfo OnAllPortraits(Characters targets, bool impactTargetCharacters) const;
    VfxTargetInfo OnRows(Characters targets, SceneTarget where, bool impactTargetCharacters) const;

    const BattleScene& _scene;
};

}  // namespace Havrel
