#pragma once

#include <span>
#include <vector>

#include "engine/objects/DataObject.h"

namespace Ostrel {

struct Instrument;

/// A sound, kept as its notes: they are turned into samples only while a device plays them.
class AudioClip final : public DataObject {
public:
    struct Note {
        const Instrument* Voice;
        double Start;
        double Duration;
        double Frequency;
        float Volume;
    };

    AudioClip(double length, std::vector<Note> notes) : _length(length), _notes(std::move(notes)) {}

    /// In seconds.
    double Length() const noexcept { return _length; }
    const std::vector<Note>& Notes() const noexcept { return _notes; }

    /// Adds its sound to the samples: the first is the one at `from` seconds, each further one `step` later.
    void Mix(std::span<float> samples, double from, double step, float gain) const noexcept;

private:
    double _length;
    std::vector<Note> _notes;
};

}  // namespace Ostrel
