#pragma once

#include <cstdint>
#include <vector>

#include "core/life/Ref.h"

namespace Ostrel {

class AudioSource;

/// What there is to hear in a frame loop. Only the engine's audio uses it.
struct AudioScene {
    std::vector<Ref<AudioSource>> Enabled;
    int Listeners = 0;
    std::uint64_t Plays = 0;
};

}  // namespace Ostrel
