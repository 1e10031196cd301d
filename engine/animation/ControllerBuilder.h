#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>

#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipBuilder.h"

namespace Ostrel {

/// What a transition waits for. Naming a parameter here declares it.
struct When {
    static When Triggered(std::string_view trigger) { return {trigger, AnimatorParameterType::Trigger, 1}; }
    static When True(std::string_view flag) { return {flag, AnimatorParameterType::Boolean, 1}; }
    static When False(std::string_view flag) { return {flag, AnimatorParameterType::Boolean, 0}; }
    static When Equals(std::string_view number, int value) {
        return {number, AnimatorParameterType::Integer, value};
    }
    static When ClipEnds() { return {}; }

    std::string_view Parameter;
    AnimatorParameterType Type{};
    int Value = 0;
};

/// Writes a controller. A state bears the name of its clip, and the first of a layer is where that begins:
///
///     ControllerBuilder()
///         .State("Closed")
///         .State(ClipBuilder("Opening", 0.3f).Scale(lid, {1, 0}).Then(&Chest::OnOpened))
///         .Go("Closed", "Opening", {When::True("IsOpen")})
///         .GoFromAny("Closed", {When::False("IsOpen")})
///
/// What one state changes and the next doesn't gets its original value back.
class ControllerBuilder {
public:
    ControllerBuilder() { Layer("Base Layer"); }

    /// The states and transitions from here on belong to a further layer.
    ControllerBuilder& Layer(std::string name);
    ControllerBuilder& State(const ClipBuilder& clip);
    ControllerBuilder& State(std::string name, std::shared_ptr<const AnimationClip> clip);

    /// Between states that have been added. All conditions must hold.
    ControllerBuilder& Go(std::string_view from, std::string_view to, std::initializer_list<When> conditions,
                          float blendSeconds = 0);
    /// Only a trigger leads from the state itself back to its beginning.
    ControllerBuilder& GoFromAny(std::string_view to, std::initializer_list<When> conditions,
                                 float blendSeconds = 0);

    /// A state that a trigger plays from anywhere, and that leads on to another when its clip ends, if given.
    ControllerBuilder& On(std::string_view trigger, const ClipBuilder& clip, std::string_view then = {});

    // Parameters that no transition names, or that begin with another value.
    ControllerBuilder& Trigger(std::string_view name) {
        return Declare(name, AnimatorParameterType::Trigger, 0);
    }
    ControllerBuilder& Bool(std::string_view name, bool value = false) {
        return Declare(name, AnimatorParameterType::Boolean, value);
    }
    ControllerBuilder& Integer(std::string_view name, int value = 0) {
        return Declare(name, AnimatorParameterType::Integer, value);
    }
    ControllerBuilder& Float(std::string_view name, float value = 0) {
        return Declare(name, AnimatorParameterType::Float, value);
    }

    operator std::shared_ptr<const AnimatorController>() const { return Build(); }
    std::shared_ptr<AnimatorController> Build() const {
        return std::make_shared<AnimatorController>(_controller);
    }

private:
    ControllerBuilder& Declare(std::string_view name, AnimatorParameterType type, double value);
    ControllerBuilder& Add(std::optional<std::size_t> from, std::string_view to,
                           std::initializer_list<When> conditions, float blendSeconds);
    std::size_t ParameterIndex(std::string_view name, AnimatorParameterType type);
    std::size_t StateIndex(std::string_view name) const;

    AnimatorController _controller;
};

}  // namespace Ostrel
