#pragma once

#include "client-kit/sound/HvSoundController.h"
#include "engine/objects/Component.h"

namespace Havrel {

/// Plays a sound each time it is switched on; none while there is no root context.
class HvAudioSource final : public Component {
public:
    /// Played as a sound effect when there is no asset.
    Havrel::Sound Sound = Sound::None;
    HvSoundController::Reference SoundAsset;
    Havrel::SoundType SoundType = SoundType::SoundEffect;

private:
    void OnEnabled() override;
};

}  // namespace Havrel
