/*
 * Counts the enabled listeners in the loop's AudioScene; each enabling needs its matching
 * disabling.
 */
#include "engine/audio/AudioListener.h"

#include "engine/audio/AudioScene.h"
#include "engine/loop/LoopLocal.h"

namespace Ostrel {

void AudioListener::OnEnabled() { ++LoopLocal<AudioScene>().Listeners; }

void AudioListener::OnDisabled() { --LoopLocal<AudioScene>().Listeners; }

}  // namespace Ostrel
