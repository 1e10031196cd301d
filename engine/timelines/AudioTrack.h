#pragma once

#include "engine/timelines/TimelineTrack.h"

namespace Ostrel {

class AudioClip;

/// Plays sounds from the source of its object, else from one of its own, as loud as their weight.
class AudioTrack final : public TimelineTrack {
public:
    /// For as long as the sound is.
    TimelineClip& Add(double start, std::shared_ptr<const AudioClip> sound);
};

}  // namespace Ostrel
