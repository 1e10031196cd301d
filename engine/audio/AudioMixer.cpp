/*
 * Holds the groups as shared objects, so that a source keeping one as its output plays at a
 * changed level from the next rendered block on. Overrides are written into the group itself,
 * which is why the mixer can stay constant. Both lookups compare a chosen text field in order, and
 * the first match wins.
 */
#include "engine/audio/AudioMixer.h"

#include <algorithm>
#include <cmath>

namespace Ostrel {

float AudioMixerGroup::Gain() const noexcept {
    const float decibels = Override.value_or(Level);
    // Every 20 decibels are a factor of ten: 0 gives 1, and -20 gives 0.1. From -80 down it is
    // exactly zero.
    return decibels <= Silence ? 0 : std::pow(10.0f, decibels / 20);
}

void AudioMixer::AddGroup(AudioMixerGroup group) {
    _groups.push_back(std::make_shared<AudioMixerGroup>(std::move(group)));
}

std::shared_ptr<const AudioMixerGroup> AudioMixer::FindGroup(std::string_view name) const {
    return Find(&AudioMixerGroup::Name, name);
}

std::optional<float> AudioMixer::GetFloat(std::string_view parameter) const {
    const auto group = Find(&AudioMixerGroup::Parameter, parameter);
    return group ? std::optional(group->Override.value_or(group->Level)) : std::nullopt;
}

bool AudioMixer::Override(std::string_view parameter, std::optional<float> decibels) const {
    const auto group = Find(&AudioMixerGroup::Parameter, parameter);
    // An empty value takes the override away, and the group's own level counts again.
    if (group) group->Override = decibels;
    return group != nullptr;
}

std::shared_ptr<AudioMixerGroup> AudioMixer::Find(std::string AudioMixerGroup::*member,
                                                  std::string_view text) const {
    const auto found =
        std::ranges::find_if(_groups, [&](const auto& group) { return (*group).*member == text; });
    return found == _groups.end() ? nullptr : *found;
}

}  // namespace Ostrel
