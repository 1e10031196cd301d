#pragma once

#include <algorithm>
#include <concepts>
#include <memory>
#include <vector>

#include "engine/objects/DataObject.h"
#include "engine/timelines/TimelineClip.h"

namespace Ostrel {

/// Clips that act on the same object, the one that a play binds to the track.
class TimelineTrack : public DataObject {
public:
    /// Asked once for each play.
    virtual std::unique_ptr<TimelineMixer> CreateMixer(const TimelineContext&) const { return nullptr; }

    template <std::derived_from<TimelineClip> Clip = TimelineClip, class... Arguments>
    Clip& Add(double start, double duration, Arguments&&... arguments) {
        const auto clip = std::make_shared<Clip>(std::forward<Arguments>(arguments)...);
        clip->Start = start;
        clip->Duration = duration;
        Clips.push_back(clip);
        return *clip;
    }

    /// Of its first clip and of its last; 0 without any.
    double Start() const noexcept {
        return Clips.empty() ? 0 : std::ranges::min(Clips, {}, &TimelineClip::Start)->Start;
    }
    double End() const noexcept {
        return Clips.empty() ? 0 : std::ranges::max(Clips, {}, &TimelineClip::End)->End();
    }

    std::vector<std::shared_ptr<const TimelineClip>> Clips;
};

}  // namespace Ostrel
