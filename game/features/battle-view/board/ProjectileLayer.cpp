/*
 * Runs the two halves of a tile's attack as frame-by-frame routines that share one payload: the
 * flight writes `FinalPosition`, and the impact is placed there, so the flight has to start first.
 * Both take their views from template pools under one root and hand them back when done. `Clear`
 * calls all views back, and a shared counter tells running routines that theirs is gone.
 */
#include "game/features/battle-view/board/ProjectileLayer.h"

#include <cmath>
#include <fmt/format.h>

#include "data/ColorType.h"
#include "data/logging/HvLogger.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/GameObject.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "game/features/battle-view/stage/EnemyInstance.h"
#include "models/battle/enemies/IEnemyElementModel.h"

namespace Havrel {

ProjectileLayer::ProjectileLayer(BattleScene& scene)
    : _scene(&scene),
      _root(GameObject::Create("Projectile Layer", scene.Objects.GridAnchor.Get())->GetTransform()) {}

Vector3 ProjectileLayer::FromWorldToProjectileSpace(Vector3 point) const {
    // Goes to the screen and back at a new depth: with the camera at local Z -10, the point
    // returned lies 10 in front of it.
    const Camera& camera = _scene->SceneCamera();
    return camera.ScreenToWorldPoint(
        ToVector3(camera.WorldToScreenPoint(point).XY(), std::abs(camera.GetTransform()->LocalPosition().Z)));
}

Routine ProjectileLayer::FireProjectile(std::shared_ptr<TileProjectilePayload> payload) {
    if (!_scene) co_return;
    // A target that is no enemy element gives null here, which makes `Launch` use the miss curves.
    const auto* const enemy = dynamic_cast<const IEnemyElementModel*>(payload->Target);
    const GridView& grid = _scene->GetGridView();
    const TileProjectile* const original =
        grid.Settings.TileSet.GetProjectile(payload->Tile->TypeIndex(), payload->IsHoming);
    // `FinalPosition` keeps its old value on this way out.
    if (!original || (payload->IsHoming && !enemy)) co_return;

    const EnemyInstance* const homedOn = payload->IsHoming ? _scene->GetEnemyInstance(enemy) : nullptr;
    const Vector3 origin = grid.GetPositionForCoordinates(payload->TileCoords);
    const Vector3 target = homedOn ? homedOn->VfxTargetChest->Position()
                                   : FromWorldToProjectileSpace(_scene->GetHitPositionWithHeightOverriden(
                                         payload->TileCoords.X, enemy, payload->IsHoming));
    const Ref<TileProjectile> projectile = _projectiles.Get(*original, _root.Get());
    // Set before the first frame of flight, so it is there even if `Clear` cuts the flight short.
    payload->FinalPosition = projectile->GetFinalPosition(enemy, origin, target);

    const int clearings = _clearings;
    // The count is compared before `MoveNext`, so after a `Clear` the projectile isn't moved
    // again, as it may already serve another shot.
    for (Routine flight = projectile->Launch(origin, target, enemy, payload->CascadeSpeedModifier);
         clearings == _clearings && flight.MoveNext();)
        co_yield NextFrame;
    // After a `Clear` the pool has already called it back, so it isn't handed in twice.
    if (clearings == _clearings) _projectiles.Pool(projectile);
}

Routine ProjectileLayer::PlayImpact(std::shared_ptr<TileProjectilePayload> payload) {
    if (!_scene) co_return;
    const ColorType color = payload->Tile->TypeIndex();
    const auto* const original =
        _scene->GetGridView().Settings.TileSet.GetProjectileImpact(color, payload->ImpactType);
    if (!original) {
        HvLogger::LogError(fmt::format(
            "There's no impact available for the parameters ImpactType:{} TileIndex:{} IsHoming:{}",
            static_cast<int>(payload->ImpactType), static_cast<int>(color), payload->IsHoming));
        co_return;
    }
    const auto* const enemy = dynamic_cast<const IEnemyElementModel*>(payload->Target);
    const Ref<ProjectileImpactView> impact = _impacts.Get(*original, _root.Get());
    impact->GetTransform()->SetPosition(payload->FinalPosition);

    const int clearings = _clearings;
    // Without an enemy the impact plays as for row 0.
    for (Routine play = impact->Play(enemy ? _scene->ShownPosition(*enemy).Row : 0);
         clearings == _clearings && play.MoveNext();)
        co_yield NextFrame;
    if (clearings == _clearings) _impacts.Pool(impact);
}

void ProjectileLayer::Clear() {
    ++_clearings;
    _projectiles.RetrieveAll();
    _impacts.RetrieveAll();
}

}  // namespace Havrel
