/*
 * Moves a projectile from origin to destination along curves, with one set for hits and another
 * for misses. The position is worked out from the time since launch, so a slow frame makes a
 * bigger step but not a longer flight.
 */
#include "game/features/battle-view/board/TileProjectile.h"

#include "engine/loop/Time.h"
#include "engine/objects/Transform.h"

namespace Havrel {

Vector3 TileProjectile::Flight::PositionAt(float progress, Vector3 origin, Vector3 destination) const {
    return Lerp(origin, destination, Interpolation.Evaluate(progress)) +
           Vector3{XOffset.Evaluate(progress), YOffset.Evaluate(progress), ZOffset.Evaluate(progress)};
}

Routine TileProjectile::Launch(Vector3 origin, Vector3 destination, bool hitTarget, float speedModifier) {
    const Flight& flight = hitTarget ? Hit : Miss;
    // Either value at 0 would leave the progress without a finite end.
    if (speedModifier <= 0 || flight.Duration <= 0) co_return;
    const double launch = Time::Now();
    // Each frame draws the progress of the one before.
    for (float progress = 0; progress < 1;) {
        GetTransform()->SetPosition(flight.PositionAt(progress, origin, destination));
        GetTransform()->SetLocalScale(Vector3::One() * flight.Scale.Evaluate(progress));
        // With a duration of 0.5 and a modifier of 2, progress reaches 1 after 0.25 seconds. The
        // loop then ends without drawing it.
        progress = static_cast<float>(Time::Now() - launch) * speedModifier / flight.Duration;
        co_yield NextFrame;
    }
}

}  // namespace Havrel
