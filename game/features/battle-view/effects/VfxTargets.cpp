/*
 * Turns the characters, tiles and settings of an effect into transforms of the scene or the HUD.
 * GetTargetTransforms picks between one entry for each character and a single entry for a whole
 * group, and the On... helpers look up the nodes for either. Completed fills in the impact points
 * that a helper leaves out. The class keeps nothing but a reference to the scene, so each call
 * sees the current stage and HUD, and the scene has to outlive it.
 */
#include "game/features/battle-view/effects/VfxTargets.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/cameras/Camera.h"
#include "engine/math/Plane.h"
#include "engine/math/Ray.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/board/TileView.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/features/battle-view/stage/EnemyInstance.h"
#include "models/battle/enemies/IEnemyElementModel.h"

namespace Havrel {

namespace {

using SceneTarget = VfxTargets::SceneTarget;

bool Has(SceneTarget flags, SceneTarget flag) {
    return (static_cast<unsigned>(flags) & static_cast<unsigned>(flag)) != 0;
}

// Compares whole values instead of testing flags with Has. PuppetChest alone means single puppets,
// while RowFront together with PuppetChest counts as a group: OnRows then casts on the row and can
// strike each chest.
bool IsOnOnePuppet(SceneTarget where) {
    return where == SceneTarget::PuppetHead || where == SceneTarget::PuppetChest ||
           where == SceneTarget::PuppetFloor;
}

VfxTargetInfo Completed(VfxTargetInfo info) {
    // With no impact points of its own, an effect strikes where it is cast. That node may be null,
    // as when a portrait is missing, so users of the list still have to check it.
    if (info.ImpactTargets.empty()) info.ImpactTargets.push_back({info.CastTarget});
    return info;
}

}  // namespace

Transform* VfxTargets::GetOriginTransform(const BattleVfxPayload& payload,
                                          const BattleAbilityVfxData& data) const {
    if (!payload.IsPlayerVfx()) {
        // Effects of enemies start at a point on the caster itself and ignore CameraSource, which
        // matters only for the player's side.
        if (const EnemyInstance* const caster = _scene.GetEnemyInstance(payload.CasterModel))
            return caster->VfxSourcePowerMove.Get();
        HvLogger::LogError("[VFX] EnemyInstance Component not found on model, [" +
                           payload.CasterModel->FriendlyName() + "]");
        return nullptr;
    }
    using enum BattleAbilityVfxData::VfxSourceType;
    const BattleScene::Parts& stage = _scene.Objects;
    switch (data.CameraSource) {
        case Top:
            return stage.VfxSourceTop.Get();
        case Bottom:
            return stage.VfxSourceBottom.Get();
        case Left:
            return stage.VfxSourceLeft.Get();
        case Right:
            return stage.VfxSourceRight.Get();
        case Front:
            return stage.VfxSourceFront.Get();
        case Portrait:
            // An effect without a caster, which has no portrait to start from, comes from the
            // bottom of the stage instead.
            return (payload.CasterModel ? OnPortrait(*payload.CasterModel).CastTarget : stage.VfxSourceBottom)
                .Get();
    }
    return nullptr;
}

VfxTargetInfo VfxTargets::OnPortrait(const IBattleCharacterModel& character) const {
    // There may be no HUD at all, which is handled like a character without a portrait: a warning,
    // and an entry whose nodes are null.
    const auto portrait = _scene.Hud() ? _scene.Hud()->FindPortraitAnchors(character) : std::nullopt;
    if (portrait)
        return Completed(
            {.CastTarget = portrait->VfxSource, .Animated = portrait->Animated, .IsUiTarget = true});
    HvLogger::LogWarning("[VFX] Missing PlayerCharacterUi for CharacterModel [" + character.FriendlyName() +
                         "]");
    return Completed({.IsUiTarget = true});
}

TargetPayload VfxTargets::OnPuppet(const IBattleCharacterModel& character, SceneTarget where) const {
    const EnemyInstance* const instance = _scene.GetEnemyInstance(&character);
    if (!instance) {
        HvLogger::LogWarning("[VFX] No EnemyInstance script found to target [" + character.FriendlyName() +
                             "].");
        return {};
    }
    // A character with an enemy instance has to be an IEnemyElementModel too, as this cast to a
    // reference throws std::bad_cast otherwise.
    const int row = _scene.ShownPosition(dynamic_cast<const IEnemyElementModel&>(character)).Row;
    // The first match wins, so a value with both the head and the floor flag gives the head.
    if (Has(where, SceneTarget::PuppetHead)) return {instance->VfxTargetHead, row};
    if (Has(where, SceneTarget::PuppetChest)) return {instance->VfxTargetChest, row};
    if (Has(where, SceneTarget::PuppetFloor)) return {instance->VfxTargetFloor, row};
    HvLogger::LogWarning(
        fmt::format("[VFX] No valid PuppetTarget flag was found on EnemyInstance {}; Flags {}",
                    instance->Name(), static_cast<unsigned>(where)));
    return {};
}

VfxTargetInfo VfxTargets::OnAllPortraits(Characters targets, bool impactTargetCharacters) const {
    // The cast goes to the one node for all portraits, while the impacts are spread over the
    // targets' own portraits if impactTargetCharacters is set.
    VfxTargetInfo info{.CastTarget = _scene.Hud() ? _scene.Hud()->AllPortraitsTarget() : nullptr,
                       .IsUiTarget = true};
    for (const IBattleCharacterModel* target : targets) {
        if (target && impactTargetCharacters) info.ImpactTargets.push_back({OnPortrait(*target).CastTarget});
    }
    return Completed(std::move(info));
}

VfxTargetInfo VfxTargets::OnRows(Characters targets, SceneTarget where, bool impactTargetCharacters) const {
    const BattleScene::Parts& stage = _scene.Objects;
    // AllRows and None are compared as whole values before the single flags are looked at, so
    // AllRows never reaches the tests for each row.
    if (where == SceneTarget::AllRows) return Completed({.CastTarget = stage.VfxTargetAllRows});
    if (where == SceneTarget::None) {
        HvLogger::LogError("[VFX] 'Scene Target' type set to 'None'");
        return Completed({});
    }
    VfxTargetInfo info;
    // These tests don't exclude each other, and the last match wins: RowFront and RowBack together
    // cast on the back row.
    if (Has(where, SceneTarget::RowFront)) info.CastTarget = stage.VfxTargetFrontRow;
    if (Has(where, SceneTarget::RowMiddle)) info.CastTarget = stage.VfxTargetMiddleRow;
    if (Has(where, SceneTarget::RowBack)) info.CastTarget = stage.VfxTargetBackRow;
    for (const IBattleCharacterModel* target : targets) {
        // OnPuppet needs a puppet flag beside the row flag. Without one it logs a warning, and the
        // entry added here has a null Node.
        if (target && impactTargetCharacters) info.ImpactTargets.push_back(OnPuppet(*target, where));
    }
    return Completed(std::move(info));
}

std::vector<VfxTargetInfo> VfxTargets::GetTargetTransforms(Characters targets, UiTarget uiTarget,
                                                           SceneTarget sceneTarget,
                                                           bool impactTargetCharacters) const {
    // The grid is one target whatever the characters are, so it is settled before the loop and
    // works with an empty list too.
    if (uiTarget == UiTarget::Grid)
        return {Completed({.CastTarget = _scene.Objects.VfxTargetGrid, .IsUiTarget = true})};
    std::vector<VfxTargetInfo> infos;
    for (const IBattleCharacterModel* target : targets) {
        if (!target) continue;
        // Players are judged by uiTarget and enemies by sceneTarget. A group entry already covers
        // the whole list, so the first character that asks for one ends the loop: three enemies
        // give one entry for AllRows, but up to three for PuppetChest.
        if (target->IsOnPlayerTeam() ? uiTarget == UiTarget::AllPortraits : !IsOnOnePuppet(sceneTarget)) {
            infos.push_back(target->IsOnPlayerTeam() ? OnAllPortraits(targets, impactTargetCharacters)
                                                     : OnRows(targets, sceneTarget, impactTargetCharacters));
            break;
        }
        if (!target->IsOnPlayerTeam()) {
            // An enemy without a point is left out. A Node that is set means that OnPuppet found
            // the instance, so the second lookup needs no check.
            if (const TargetPayload point = OnPuppet(*target, sceneTarget); point.Node)
                infos.push_back({point.Node, {point}, _scene.GetEnemyInstance(target)->Animated});
        } else if (uiTarget == UiTarget::SinglePortrait) {
            infos.push_back(OnPortrait(*target));
        } else {
            HvLogger::LogError("[VFX] unimplemented case for Ui Target type: [Tile].");
        }
    }
    return infos;
}

std::vector<VfxTargetInfo> VfxTargets::GetTargetTransforms(std::span<const TilePtr> tiles) const {
    std::vector<VfxTargetInfo> infos;
    for (const TilePtr& tile : tiles) {
        if (!tile) continue;
        const TileView* const view = _scene.GetGridView()[tile->Coordinates()];
        Transform* const node = view ? view->GetTransform() : nullptr;
        // A tile without a view still gets an entry, with null nodes, so the result has one entry
        // for each tile that isn't null.
        infos.push_back(
            {.CastTarget = node, .ImpactTargets = {{.Node = node, .IsTile = true}}, .IsUiTarget = true});
    }
    return infos;
}

std::vector<std::shared_ptr<Material>> VfxTargets::GetTargetMaterials(Characters characters) const {
    std::vector<std::shared_ptr<Material>> materials;
    const auto add = [&](const auto& more) { materials.insert(materials.end(), more.begin(), more.end()); };
    for (const IBattleCharacterModel* character : characters) {
        // Enemies give the materials of their instance and player characters those of their
        // portrait, all joined in the order of the characters.
        if (const EnemyInstance* const instance = _scene.GetEnemyInstance(character))
            add(instance->CharacterMaterials());
        if (!character || !character->IsOnPlayerTeam() || !_scene.Hud()) continue;
        if (const auto portrait = _scene.Hud()->FindPortraitAnchors(*character))
            add(portrait->CharacterMaterials);
    }
    return materials;
}

Vector3 VfxTargets::GetScreenCharacterPosition(Vector3 position) const {
    const Camera& camera = _scene.SceneCamera();
    const Transform* const portraits = _scene.Hud() ? _scene.Hud()->PlayerTeamNode() : nullptr;
    // Goes from the world to the screen and back out as a ray, then takes the point where that ray
    // meets a plane that faces the camera. With a perspective camera at the origin looking along z
    // and portraits at z = 10, the position (2, 0, 5) becomes (4, 0, 10).
    const Ray ray = camera.ScreenPointToRay(camera.WorldToScreenPoint(position).XY());
    const auto distance =
        Plane(-camera.GetTransform()->Forward(), portraits ? portraits->Position() : Vector3{}).Raycast(ray);
    // Without a HUD the plane runs through the world's origin, and a ray that misses the plane
    // gives the zero vector.
    return distance ? ray.PointAt(*distance) : Vector3{};
}

}  // namespace Havrel
