#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"

namespace Ostrel {

enum class AnimatorParameterType { Float = 1, Integer = 3, Boolean = 4, Trigger = 9 };

struct AnimatorParameter {
    AnimatorParameterType Type = AnimatorParameterType::Float;
    std::int32_t NameHash = 0;
    double Default = 0;  // 0 or 1 for a boolean and a trigger
};

/// The states of an animator and the ways between them, shared by all clones. `ControllerBuilder` writes one.
class AnimatorController final : public DataObject {
public:
    struct State {
        std::string Name;
        std::int32_t NameHash;
        std::shared_ptr<const AnimationClip> Clip;
    };

    /// Holds while the parameter with that index has the value.
    struct Condition {
        std::size_t Parameter;
        double Value;
    };

    struct Transition {
        /// From any state unless given.
        std::optional<std::size_t> From;
        std::size_t To;
        std::vector<Condition> Conditions;
        bool WaitsForClipEnd;
        /// How long the old look takes to blend into the new one.
        float Seconds;
    };

    /// Begins in its first state.
    struct Layer {
        std::string Name;
        std::vector<State> States{};
        std::vector<Transition> Transitions{};
    };

    std::vector<AnimatorParameter> Parameters;
    std::vector<Layer> Layers;
};

}  // namespace Ostrel
