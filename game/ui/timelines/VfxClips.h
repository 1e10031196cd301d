#pragma once

#include <memory>

#include "engine/math/AnimationCurve.h"
#include "engine/math/MinMaxCurve.h"
#include "engine/timelines/TimelineBehaviour.h"
#include "game/ui/timelines/CustomTimelineBehaviour.h"

namespace Havrel {

// The clips that place, aim and move effect objects.

/// Stretches an effect from the origin to the target, along the effect's Z.
class BeamClip final : public CustomTimelineClip {
public:
    /// The effect's length at scale 1.
    static constexpr float StartSizeXMultiplier = 5;

    bool LockXAxis = false;
    bool LockYAxis = false;
    bool LockZAxis = false;

private:
    std::unique_ptr<TimelineBehaviour> Create(const VfxBinding& binding) const override;
};

/// Attaches an effect to the target.
class ChargeClip final : public CustomTimelineClip {
    std::unique_ptr<TimelineBehaviour> Create(const VfxBinding& binding) const override;
};

/// Puts an effect on each of the targets.
class OverlayClip final : public CustomTimelineClip {
    std::unique_ptr<TimelineBehaviour> Create(const VfxBinding& binding) const override;
};

/// Flies an effect from the origin to the target.
class ProjectileTweenClip final : public CustomTimelineClip {
public:
    /// From (0, 0) to (1, 1).
    AnimationCurve TweenCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
    MinMaxCurve XOffsetCurve;
    MinMaxCurve YOffsetCurve;

private:
    std::unique_ptr<TimelineBehaviour> Create(const VfxBinding& binding) const override;
};

/// Fires shots one after the other at points spread around the target.
class FirearmClip final : public CustomTimelineClip {
public:
    int ShotCount = 1;
    float ShotDelay = 0;
    float TweenTime = 0;
    float XSpread = 0;
    float YSpread = 0;
    /// The shares of the shots that are mirrored.
    float XFlip = 0;
    float YFlip = 0;
    /// Each shot has a twin on the other side of the target.
    bool XMirror = false;
    bool YMirror = false;

private:
    std::unique_ptr<TimelineBehaviour> Create(const VfxBinding& binding) const override;
};

/// Lets a mood come and go at the origin.
class MoodClip final : public CustomTimelineClip {
public:
    AnimationCurve NormalizedIntensity;

private:
    std::unique_ptr<TimelineBehaviour> Create(const VfxBinding& binding) const override;
};

}  // namespace Havrel
