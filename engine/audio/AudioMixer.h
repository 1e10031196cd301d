#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/DataObject.h"

namespace Ostrel {

/// An output that many sources share. Levels are in decibels.
struct AudioMixerGroup {
    static constexpr float Silence = -80;

    /// What the samples are multiplied by.
    float Gain() const noexcept;

    std::string Name;
    /// The name under which the game may override the level.
    std::string Parameter;
    float Level = 0;
    std::optional<float> Override{};
};

/// The groups that sounds play through. Their overrides are the state of the device, not of the asset:
/// whoever has the mixer may change them.
class AudioMixer final : public DataObject {
public:
    void AddGroup(AudioMixerGroup group);
    std::shared_ptr<const AudioMixerGroup> FindGroup(std::string_view name) const;

    /// False when no group has the parameter.
    bool SetFloat(std::string_view parameter, float decibels) const { return Override(parameter, decibels); }
    bool ClearFloat(std::string_view parameter) const { return Override(parameter, std::nullopt); }
    std::optional<float> GetFloat(std::string_view parameter) const;

private:
    bool Override(std::string_view parameter, std::optional<float> decibels) const;
    std::shared_ptr<AudioMixerGroup> Find(std::string AudioMixerGroup::*member, std::string_view text) const;

    std::vector<std::shared_ptr<AudioMixerGroup>> _groups;
};

}  // namespace Ostrel
