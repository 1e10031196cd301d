#pragma once

#include <cstdint>
#include <vector>

#include "engine/audio/AudioRenderer.h"

namespace Ostrel {

/// The machine's sound device. Where there is none, the game is silent.
class Speaker {
public:
    Speaker();
    Speaker(const Speaker&) = delete;
    ~Speaker();

    /// Gives the device enough to play until a while after the next frame.
    void Feed();

private:
    std::uint32_t _device = 0;
    AudioRenderer _renderer;
    std::vector<float> _samples;
};

}  // namespace Ostrel
