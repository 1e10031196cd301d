#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// Voice-overs are played only while their feature is active.
enum class SoundType { SoundEffect = 0, Music = 1, VoiceOver = 2 };

}  // namespace Havrel
