#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "engine/audio/AudioMixer.h"
#include "engine/objects/Component.h"

namespace Havrel {

/// Mutes and unmutes the mixer's outputs as the player has set them.
class MixerGroupController final : public Component {
public:
    struct Switches {
        bool MusicEnabled;
        bool SfxEnabled;
    };

    /// None stands for settings that haven't been loaded, which is logged.
    void InitSoundFromSettings(std::optional<Switches> settings);

    void TurnOnOffMusic(bool on) { TurnOnOff("bgmVol", on); }
    /// The voices follow.
    void TurnOnOffSfx(bool on);
    void TurnOnOffVoice(bool on) { TurnOnOff("voiceVol", on); }

    /// That of the `SoundSettings` unless given.
    std::shared_ptr<const AudioMixer> Mixer;

private:
    void TurnOnOff(std::string_view parameter, bool on);
};

}  // namespace Havrel
