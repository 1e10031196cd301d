/*
 * Switches each sound output by a mixer parameter: off sets it to silence, on clears it again.
 * Unless a mixer was given, the one from the settings is taken on first use and kept.
 */
#include "client-kit/sound/MixerGroupController.h"

#include <fmt/core.h>

#include "client-kit/sound/SoundSettings.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

void MixerGroupController::InitSoundFromSettings(std::optional<Switches> settings) {
    if (!settings) {
        return HvLogger::LogError("MixerGroupController is initialized before GameSettings could be loaded.");
    }
    TurnOnOffMusic(settings->MusicEnabled);
    TurnOnOffSfx(settings->SfxEnabled);
}

void MixerGroupController::TurnOnOffSfx(bool on) {
    TurnOnOff("sfxVol", on);
    TurnOnOffVoice(on);
}

void MixerGroupController::TurnOnOff(std::string_view parameter, bool on) {
    if (!Mixer) Mixer = SoundSettings::LoadOrCreate()->Mixer;
    // A missing mixer and a parameter that the mixer refuses end alike in the warning below.
    if (Mixer && (on ? Mixer->ClearFloat(parameter) : Mixer->SetFloat(parameter, AudioMixerGroup::Silence)))
        return;
    HvLogger::LogWarning(fmt::format("[MixerGroup] Failed to {} Float {}", on ? "Clear" : "Set", parameter));
}

}  // namespace Havrel
