/*
 * Without an asset reference the numbered sound is played with the controller's defaults, so
 * SoundType counts only for the asset.
 */
#include "client-kit/sound/HvAudioSource.h"

#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void HvAudioSource::OnEnabled() {
    const Ref<HvSoundController> controller = RootServices::TryGet<HvSoundController>();
    if (!controller) return;
    if (SoundAsset.ReferenceIsNull()) return controller->Play(Sound);
    controller->Play(SoundAsset, false, SoundType);
}

}  // namespace Havrel
