#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/timelines/TimelineBehaviour.h"
#include "engine/timelines/TimelineBindings.h"
#include "engine/timelines/TimelineClip.h"
#include "game/ui/timelines/VfxPool.h"

namespace Havrel {

/// What an effect clip is told for one play. Each kind of clip reads what concerns it.
struct VfxBinding {
    std::shared_ptr<VfxPool> Pool{};
    /// Of the enemy that is hit.
    std::optional<int> TargetRow{};
    Handler<Ref<GameObject>> GetPoolEvent{};
    Handler<Ref<GameObject>> PooledEvent{};
    Ref<Transform> Origin{};
    Ref<Transform> Target{};
    std::vector<Ref<Transform>> TargetTransforms{};
    bool FlipVfx = false;
    int RotationOnZAxis = 0;
    bool UseInitialPosition = false;
    bool ResetScaleForUi = false;
};

/// Borrows effect objects, and gives each back once: at the end of its clip, or else of the play.
class CustomTimelineBehaviour : public TimelineBehaviour {
public:
    explicit CustomTimelineBehaviour(VfxBinding binding) : Bound(std::move(binding)) {}

    void OnPause(const TimelineFrame& frame) final;
    void OnDestroy() final { PoolVfx(); }

protected:
    /// None when the pool has none.
    GameObject* GetVfx();
    /// Before they go back.
    virtual void OnPool() {}

    const VfxBinding Bound;

private:
    void PoolVfx();

    std::vector<Ref<GameObject>> _vfxObjects;
};

/// A clip that does nothing in a play that hasn't given it a `VfxBinding`.
class CustomTimelineClip : public TimelineClip {
public:
    std::unique_ptr<TimelineBehaviour> CreateBehaviour(const TimelineContext& context) const final;

private:
    virtual std::unique_ptr<TimelineBehaviour> Create(const VfxBinding& binding) const = 0;
};

}  // namespace Havrel
