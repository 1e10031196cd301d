#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <type_traits>

#include "engine/animation/AnimationClip.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"

namespace Ostrel {

/// The part of a clip over which values are spread, in seconds.
struct Timing {
    float From = 0;
    /// The clip's end unless given.
    std::optional<float> To{};
    Ostrel::Ease Ease = Ease::InOut;
};

/// Writes a clip. The values of a track are spread evenly over the clip, or over a part of it:
///
///     ClipBuilder("Claim", 0.5f)
///         .Scale(icon, {1, 1.3f, 1})
///         .Alpha(glow, {1, 0}, {.From = 0.2f})
///         .Then(&RewardView::OnClaimed)
class ClipBuilder {
public:
    template <class T>
    using Values = std::initializer_list<T>;

    /// Without a length it is a look: something to hold.
    ClipBuilder(const char* name, float seconds = 0) : ClipBuilder(std::string(name), seconds) {}
    ClipBuilder(std::string name, float seconds = 0);

    ClipBuilder& Named(std::string name);
    ClipBuilder& Loop();

    ClipBuilder& Active(AnimationTarget target, Values<bool> values, Timing timing = {});
    ClipBuilder& Position(AnimationTarget target, Values<Vector3> values, Timing timing = {});
    ClipBuilder& Offset(AnimationTarget target, Values<Vector3> values, Timing timing = {});
    ClipBuilder& Scale(AnimationTarget target, Values<float> values, Timing timing = {});
    ClipBuilder& Stretch(AnimationTarget target, Values<Vector3> scales, Timing timing = {});
    /// About the axis into the screen, in degrees.
    ClipBuilder& Turn(AnimationTarget target, Values<float> values, Timing timing = {});
    ClipBuilder& Rotation(AnimationTarget target, Values<Vector3> degrees, Timing timing = {});
    ClipBuilder& Tint(AnimationTarget target, Values<Color> values, Timing timing = {});
    ClipBuilder& Alpha(AnimationTarget target, Values<float> values, Timing timing = {});
    ClipBuilder& Fill(AnimationTarget target, Values<float> values, Timing timing = {});
    ClipBuilder& MaterialValue(AnimationTarget target, std::string property, Values<float> values,
                               Timing timing = {});

    /// An event for those who listen to the clip's player.
    ClipBuilder& Signal(float time, std::string argument) {
        return Add({time, std::move(argument), nullptr});
    }

    /// An event that calls a component: that of the playing object, else the nearest above it, else the first
    /// below it. A function that takes an `AnimationEvent` may be given its argument as a text.
    template <class Function, class Receiver, class... Fixed>
    ClipBuilder& Call(float time, Function Receiver::*function, Fixed... fixed);

    /// The same at the clip's end.
    template <class Function, class Receiver, class... Fixed>
    ClipBuilder& Then(Function Receiver::*function, Fixed... fixed) {
        return Call(_clip.Length, function, std::move(fixed)...);
    }

    operator std::shared_ptr<const AnimationClip>() const { return Build(); }
    std::shared_ptr<AnimationClip> Build() const { return std::make_shared<AnimationClip>(_clip); }

private:
    template <class Receiver>
    static Receiver& ReceiverOf(GameObject& player) {
        Receiver* receiver = player.GetComponentInParent<Receiver>();
        if (!receiver) receiver = player.GetComponentInChildren<Receiver>(true);
        if (!receiver) ThrowNoReceiver(player, typeid(Receiver));
        return *receiver;
    }
    [[noreturn]] static void ThrowNoReceiver(const GameObject& player, const std::type_info& receiver);

    ClipBuilder& Add(AnimationEvent event);
    template <class T, class Convert>
    ClipBuilder& Add(PropertyTrack track, Values<T> values, Timing timing, Convert convert);

    AnimationClip _clip;
};

template <class Function, class Receiver, class... Fixed>
ClipBuilder& ClipBuilder::Call(float time, Function Receiver::*function, Fixed... fixed) {
    static_assert(!(std::is_convertible_v<Fixed, Ref<Object>> || ...), "It would stay the template's.");
    if constexpr (std::is_invocable_v<decltype(function), Receiver&, const AnimationEvent&>) {
        return Add({time, std::string(fixed...), [function](GameObject& player, const AnimationEvent& event) {
                        (ReceiverOf<Receiver>(player).*function)(event);
                    }});
    } else {
        return Add({time, {}, [function, fixed...](GameObject& player, const AnimationEvent&) {
                        (ReceiverOf<Receiver>(player).*function)(fixed...);
                    }});
    }
}

}  // namespace Ostrel
