/*
 * Turns a clip's notes into samples by adding each note's voice, faded at its end, to what the
 * buffer already holds.
 */
#include "engine/audio/AudioClip.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/Instrument.h"

namespace Ostrel {

void AudioClip::Mix(std::span<float> samples, double from, double step, float gain) const noexcept {
    // Rounds up to the first sample not before the time, clamped so that notes outside the buffer
    // give an empty range.
    const auto indexAt = [&](double time) {
        const double index = std::ceil((time - from) / step);
        return static_cast<std::size_t>(std::clamp(index, 0.0, static_cast<double>(samples.size())));
    };
    for (const Note& note : _notes) {
        // A note that would outlast the clip fades out sooner: cut off, it would click.
        const double end = std::min(note.Start + note.Duration + note.Voice->Release, _length);
        // At most half of the sounding time, so short notes are not all fade.
        const double release = std::min<double>(note.Voice->Release, (end - note.Start) / 2);
        for (std::size_t i = indexAt(note.Start), last = indexAt(end); i < last; ++i) {
            // Rounding could otherwise give a time just before the start.
            const double time = std::max(from + static_cast<double>(i) * step, note.Start);
            const auto fade = static_cast<float>(std::min((end - time) / release, 1.0));
            samples[i] += gain * note.Volume * fade * note.Voice->Sample(note.Frequency, time - note.Start);
        }
    }
}

}  // namespace Ostrel
