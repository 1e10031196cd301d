#pragma once

#include <any>
#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/GameObject.h"
#include "engine/objects/Linked.h"

namespace Ostrel {

class TimelineClip;
class TimelineMarker;
class TimelineTrack;

/// What one play of a timeline acts on. In a template, the objects follow the clone.
class TimelineBindings {
public:
    void Bind(const TimelineTrack& track, GameObject* object) { Of(track).Object = object; }
    /// A muted track has no behaviours.
    void SetMuted(const TimelineTrack& track, bool isMuted) { Of(track).IsMuted = isMuted; }
    /// Anything that the clip needs to know to make its behaviour.
    void Set(const TimelineClip& clip, std::any values);

    GameObject* ObjectOf(const TimelineTrack& track) const noexcept;
    bool IsMuted(const TimelineTrack& track) const noexcept;
    /// None unless the clip was given a T.
    template <class T>
    const T* Get(const TimelineClip& clip) const noexcept {
        return std::any_cast<T>(ValuesOf(clip));
    }

    /// The play ends there, if that is before the timeline's end.
    std::optional<double> Cut;
    /// Beside those of the timeline.
    std::vector<std::shared_ptr<TimelineMarker>> Markers;

private:
    struct OfTrack {
        const TimelineTrack* Track;
        Linked<GameObject> Object{};
        bool IsMuted = false;
    };
    struct OfClip {
        const TimelineClip* Clip;
        std::any Values;
    };

    OfTrack& Of(const TimelineTrack& track);
    const OfTrack* Find(const TimelineTrack& track) const noexcept;
    const std::any* ValuesOf(const TimelineClip& clip) const noexcept;

    std::vector<OfTrack> _tracks;
    std::vector<OfClip> _clips;
};

/// What a clip or a track is told when a play begins. It only lasts for that call.
struct TimelineContext {
    /// The track's object as that component; none when there is no such thing.
    template <class T>
    T* Bound() const {
        return Object ? Object->GetComponent<T>() : nullptr;
    }

    const TimelineBindings& Bindings;
    const TimelineTrack& Track;
    /// What is bound to the track, or none.
    GameObject* Object;
    /// The object of the director.
    GameObject& Owner;
};

}  // namespace Ostrel
