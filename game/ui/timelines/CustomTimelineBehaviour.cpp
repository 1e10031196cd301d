/*
 * Lends pooled objects to effect clips and takes them back when the clip ends or its behaviour is
 * destroyed.
 */
#include "game/ui/timelines/CustomTimelineBehaviour.h"

#include <utility>

#include "engine/loop/Time.h"
#include "game/ui/timelines/ProjectileImpactView.h"

namespace Havrel {

void CustomTimelineBehaviour::OnPause(const TimelineFrame& frame) {
    // A pause midway keeps the objects. Only playback whose next step reaches the end returns
    // them, as with time 0.98, step 0.03 and duration 1.
    if (frame.IsPlayback && Time::HasCome(frame.Duration, frame.Time + frame.DeltaTime)) PoolVfx();
}

GameObject* CustomTimelineBehaviour::GetVfx() {
    const Ref<GameObject> vfx = Bound.Pool ? Bound.Pool->Get() : nullptr;
    if (!vfx) return nullptr;
    Bound.GetPoolEvent(vfx);
    if (auto* const impact = vfx->GetComponent<ProjectileImpactView>(); impact && Bound.TargetRow)
        impact->AdjustScale(*Bound.TargetRow);
    _vfxObjects.push_back(vfx);
    return vfx.Get();
}

void CustomTimelineBehaviour::PoolVfx() {
    // Lets the derived behaviour drop its pointers while the objects are still its own.
    OnPool();
    // The list is emptied before anything is returned, so a second call, from `OnDestroy` after
    // `OnPause`, finds nothing to give back.
    for (const auto& vfx : std::exchange(_vfxObjects, {})) {
        if (!vfx) continue;
        Bound.Pool->Pool(vfx);
        Bound.PooledEvent(vfx);
    }
}

std::unique_ptr<TimelineBehaviour> CustomTimelineClip::CreateBehaviour(const TimelineContext& context) const {
    const auto* const binding = context.Bindings.Get<VfxBinding>(*this);
    return binding ? Create(*binding) : nullptr;
}

}  // namespace Havrel
