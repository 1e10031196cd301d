/*
 * Writes a controller layer by layer. States, transitions and `On` work on the layer added last,
 * so one must exist by then, while parameters are shared by all layers. Names are resolved to
 * indices at once: a state has to be added before a transition names it, whereas a parameter comes
 * into being at its first mention.
 */
#include "engine/animation/ControllerBuilder.h"

#include <algorithm>
#include <fmt/core.h>

#include "engine/animation/AnimatorName.h"

namespace Ostrel {

ControllerBuilder& ControllerBuilder::Layer(std::string name) {
    _controller.Layers.push_back({std::move(name)});
    return *this;
}

ControllerBuilder& ControllerBuilder::State(const ClipBuilder& clip) {
    const auto built = clip.Build();
    return State(built->Name(), built);
}

ControllerBuilder& ControllerBuilder::State(std::string name, std::shared_ptr<const AnimationClip> clip) {
    // Taken before the name is moved into the state.
    const std::int32_t hash = AnimatorName::HashOf(name);
    _controller.Layers.back().States.push_back({std::move(name), hash, std::move(clip)});
    return *this;
}

ControllerBuilder& ControllerBuilder::Go(std::string_view from, std::string_view to,
                                         std::initializer_list<When> conditions, float blendSeconds) {
    return Add(StateIndex(from), to, conditions, blendSeconds);
}

ControllerBuilder& ControllerBuilder::GoFromAny(std::string_view to, std::initializer_list<When> conditions,
                                                float blendSeconds) {
    return Add(std::nullopt, to, conditions, blendSeconds);
}

// Adds a state for the clip, a way into it from any state on the trigger, and, if `then` is given,
// a way on to that state when the clip ends. `then` must name a state of this layer.
ControllerBuilder& ControllerBuilder::On(std::string_view trigger, const ClipBuilder& clip,
                                         std::string_view then) {
    State(clip);
    const std::string state = _controller.Layers.back().States.back().Name;
    GoFromAny(state, {When::Triggered(trigger)});
    return then.empty() ? *this : Go(state, then, {When::ClipEnds()});
}

ControllerBuilder& ControllerBuilder::Declare(std::string_view name, AnimatorParameterType type,
                                              double value) {
    // Works before or after the conditions that use the parameter, provided that the type is the
    // same. Without this call the default stays 0.
    const std::size_t index = ParameterIndex(name, type);
    _controller.Parameters[index].Default = value;
    return *this;
}

ControllerBuilder& ControllerBuilder::Add(std::optional<std::size_t> from, std::string_view to,
                                          std::initializer_list<When> conditions, float blendSeconds) {
    AnimatorController::Transition transition{from, StateIndex(to), {}, false, blendSeconds};
    for (const When& when : conditions) {
        // A condition without a parameter stands for the clip's end. It becomes a flag of the
        // transition, which can thus wait for the end and for parameters together.
        if (when.Parameter.empty()) {
            transition.WaitsForClipEnd = true;
        } else {
            transition.Conditions.push_back(
                {ParameterIndex(when.Parameter, when.Type), static_cast<double>(when.Value)});
        }
    }
    _controller.Layers.back().Transitions.push_back(std::move(transition));
    return *this;
}

std::size_t ControllerBuilder::ParameterIndex(std::string_view name, AnimatorParameterType type) {
    auto& parameters = _controller.Parameters;
    const std::int32_t hash = AnimatorName::HashOf(name);
    auto found = std::ranges::find(parameters, hash, &AnimatorParameter::NameHash);
    // New parameters go to the end, so the indices already stored in conditions stay right: the
    // first gets 0, the next 1. Only the hash is kept and compared, not the text.
    if (found == parameters.end()) found = parameters.insert(found, {type, hash});
    // Catches a name used in two ways, such as a trigger in one transition and a number in
    // another.
    if (found->Type != type) throw ArgumentException(fmt::format("'{}' is of another type.", name), "name");
    return static_cast<std::size_t>(found - parameters.begin());
}

// Searches the last layer only, so a transition cannot lead into another layer. Of states with
// equal names it finds the first.
std::size_t ControllerBuilder::StateIndex(std::string_view name) const {
    const auto& states = _controller.Layers.back().States;
    const auto found = std::ranges::find(states, name, &AnimatorController::State::Name);
    if (found == states.end()) throw ArgumentException(fmt::format("There is no state '{}'.", name), "name");
    return static_cast<std::size_t>(found - states.begin());
}

}  // namespace Ostrel
