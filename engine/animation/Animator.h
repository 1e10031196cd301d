#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

namespace Ostrel {

enum class AnimatorParameterType { Float = 1, Integer = 3, Boolean = 4, Trigger = 9 };

struct AnimatorParameter {
    AnimatorParameterType Type = AnimatorParameterType::Float;
    std::int32_t NameHash = 0;
    double Default = 0;  // 0 or 1 for a boolean and a trigger
};

struct AnimatorState {
    std::int32_t ShortNameHash = 0;
    /// 1 for each full play of the state; it counts on when the state loops.
    float NormalizedTime = 0;
};

/// Plays one state on each of its layers. States and parameters go by the hashes of their names. There are no
/// authored transitions: whoever sets up the animator says what it plays.
class Animator final : public Component {
public:
    static std::int32_t NameHash(std::string_view name) noexcept;

    void AddLayer() { _layers.emplace_back(); }
    std::size_t LayerCount() const noexcept { return _layers.size(); }

    /// Begins a state that lasts so many seconds.
    void Play(std::int32_t stateHash, float seconds, std::size_t layer = 0);
    const AnimatorState& CurrentState(std::size_t layer = 0) const { return _layers.at(layer).State; }

    void AddParameter(const AnimatorParameter& parameter);
    const std::vector<AnimatorParameter>& Parameters() const noexcept { return _parameters; }

    float GetFloat(std::int32_t nameHash) const { return static_cast<float>(Get(nameHash)); }
    int GetInteger(std::int32_t nameHash) const { return static_cast<int>(Get(nameHash)); }
    bool GetBool(std::int32_t nameHash) const { return Get(nameHash) != 0; }

    void SetFloat(std::int32_t nameHash, float value) { Set(nameHash, value); }
    void SetInteger(std::int32_t nameHash, int value) { Set(nameHash, value); }
    void SetBool(std::int32_t nameHash, bool value) { Set(nameHash, value); }
    void SetTrigger(std::int32_t nameHash) { Set(nameHash, 1); }
    void ResetTrigger(std::int32_t nameHash) { Set(nameHash, 0); }

private:
    struct Layer {
        AnimatorState State;
        float Seconds = 0;
        double Played = 0;  // in seconds
    };

    void OnUpdate() override;

    std::size_t IndexOf(std::int32_t nameHash) const;
    double Get(std::int32_t nameHash) const { return _values[IndexOf(nameHash)]; }
    void Set(std::int32_t nameHash, double value) { _values[IndexOf(nameHash)] = value; }

    std::vector<Layer> _layers{1};
    std::vector<AnimatorParameter> _parameters;
    std::vector<double> _values;
};

}  // namespace Ostrel
