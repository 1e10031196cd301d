#pragma once

#include "engine/timelines/TimelineTrack.h"

namespace Ostrel {

class AnimationClip;

/// Shows animation clips on its object, with their events. Afterwards the object is as it was before.
class AnimationTrack final : public TimelineTrack {
public:
    /// For as long as the clip is.
    TimelineClip& Add(double start, std::shared_ptr<const AnimationClip> clip);

    std::unique_ptr<TimelineMixer> CreateMixer(const TimelineContext& context) const override;
};

}  // namespace Ostrel
