/*
 * Holds what one play binds to tracks and clips, in short lists searched by address. A track or
 * clip is thus known by its identity, and an equal copy of it would find nothing.
 */
#include "engine/timelines/TimelineBindings.h"

#include <algorithm>

namespace Ostrel {

void TimelineBindings::Set(const TimelineClip& clip, std::any values) {
    // Dropping the earlier entry first keeps one per clip, so the last values set win.
    std::erase_if(_clips, [&](const OfClip& bound) { return bound.Clip == &clip; });
    _clips.push_back({&clip, std::move(values)});
}

GameObject* TimelineBindings::ObjectOf(const TimelineTrack& track) const noexcept {
    const OfTrack* const bound = Find(track);
    return bound ? bound->Object.Get() : nullptr;
}

bool TimelineBindings::IsMuted(const TimelineTrack& track) const noexcept {
    const OfTrack* const bound = Find(track);
    return bound && bound->IsMuted;
}

// Adds an entry when there is none. The reference is for use at once, since adding another track
// may move the entries.
TimelineBindings::OfTrack& TimelineBindings::Of(const TimelineTrack& track) {
    const auto found = std::ranges::find(_tracks, &track, &OfTrack::Track);
    return found == _tracks.end() ? _tracks.emplace_back(OfTrack{&track}) : *found;
}

const TimelineBindings::OfTrack* TimelineBindings::Find(const TimelineTrack& track) const noexcept {
    const auto found = std::ranges::find(_tracks, &track, &OfTrack::Track);
    return found == _tracks.end() ? nullptr : &*found;
}

// Null is a fine answer for Get, as std::any_cast turns a null pointer into null.
const std::any* TimelineBindings::ValuesOf(const TimelineClip& clip) const noexcept {
    const auto found = std::ranges::find(_clips, &clip, &OfClip::Clip);
    return found == _clips.end() ? nullptr : &found->Values;
}

}  // namespace Ostrel
