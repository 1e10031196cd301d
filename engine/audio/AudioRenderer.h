#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "core/life/Ref.h"

namespace Ostrel {

class AudioSource;

/// Turns what the sources play into samples for a device. It only reads them: the game is the same without
/// it.
class AudioRenderer {
public:
    explicit AudioRenderer(int samplesPerSecond);

    /// Fills in the next samples of its one channel, from -1 to 1. On the main thread, between frames.
    void Render(std::span<float> samples);

private:
    /// One play of a source. It keeps a position of its own, as samples must follow each other without gaps.
    struct Voice {
        Ref<AudioSource> Source;
        std::uint64_t Play;
        std::int64_t Delay;  // in samples
        double Position;
    };

    void FollowSources();
    void Mix(Voice& voice, std::span<float> samples) const;

    const double _rate;
    double _time = 0;  // of the next sample, by the sources' clock
    std::vector<Voice> _voices;
};

}  // namespace Ostrel
