#pragma once

#include <memory>

#include "battle/playback/payloads/TileProjectilePayload.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/routines/Routine.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Transform.h"
#include "game/features/battle-view/board/TileProjectile.h"
#include "game/features/battle-view/pools/TemplatePools.h"
#include "game/ui/timelines/ProjectileImpactView.h"

namespace Havrel {

class BattleScene;

/// Flies matched tiles at the enemies, and shows where they land.
class ProjectileLayer final : public Trackable {
public:
    explicit ProjectileLayer(BattleScene& scene);

    /// Leaves the `FinalPosition` in the payload.
    Routine FireProjectile(std::shared_ptr<TileProjectilePayload> payload);
    Routine PlayImpact(std::shared_ptr<TileProjectilePayload> payload);
    void Clear();
    /// On the same line of sight, in the plane of the board.
    Vector3 FromWorldToProjectileSpace(Vector3 point) const;

private:
    const Ref<BattleScene> _scene;
    const Ref<Transform> _root;
    TemplatePools<TileProjectile> _projectiles;
    TemplatePools<ProjectileImpactView> _impacts;
    int _clearings = 0;
};

}  // namespace Havrel
