#pragma once

#include "engine/timelines/TimelineTrack.h"

namespace Ostrel {

/// Keeps its object active during its clips and inactive between them. Afterwards that is as it was before.
class ActivationTrack final : public TimelineTrack {
public:
    std::unique_ptr<TimelineMixer> CreateMixer(const TimelineContext& context) const override;
};

}  // namespace Ostrel
