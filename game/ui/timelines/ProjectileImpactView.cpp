/*
 * Scales an impact effect by the row that is hit, and can play its particles until none are alive.
 * `GetVfx` uses the scaling alone, when it lends such an effect for a known row.
 */
#include "game/ui/timelines/ProjectileImpactView.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Transform.h"

namespace Havrel {

void ProjectileImpactView::AdjustScale(int row) {
    if (Scales.empty()) return;
    if (row < 0)
        HvLogger::LogWarning(
            fmt::format("ProjectileImpactView::AdjustScale - The specified row({}) is negative", row));
    // Rows beyond the table take the last scale: with three entries, rows 2 and 7 both use
    // `Scales[2]`. A negative row does so too, after the warning.
    GetTransform()->SetLocalScale(Vector3::One() *
                                  (row >= 0 && row < std::ssize(Scales) ? Scales[row] : Scales.back()));
}

Routine ProjectileImpactView::Play(int row) {
    AdjustScale(row);
    if (!MainSystem) co_return;
    MainSystem->Play();
    while (MainSystem->IsAlive())
        co_yield NextFrame;
    MainSystem->Stop();
}

}  // namespace Havrel
