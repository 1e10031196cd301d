#pragma once

#include "client-kit/sound/HvSoundController.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

/// A `Sound`, or the reference to one. Silent where the application has no sound.
void PlayHudSound(const auto& sound, SoundType type = SoundType::SoundEffect, bool duckMusic = false) {
    if (const auto sounds = RootServices::TryGet<HvSoundController>()) sounds->Play(sound, duckMusic, type);
}

}  // namespace Havrel
