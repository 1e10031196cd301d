#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "core/events/Event.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/AnimatorName.h"
#include "engine/animation/ClipRun.h"
#include "engine/animation/ClipWait.h"
#include "engine/animation/Pose.h"

namespace Ostrel {

class ClipPlayer;

struct AnimatorState {
    std::string_view Name;
    std::int32_t ShortNameHash = 0;
    /// 1 for each full play of the state; it counts on past the end.
    float NormalizedTime = 0;
    float Length = 0;
};

/// Plays one state of its controller on each layer, in game time. It follows its parameters once a frame, and
/// when it is switched on. An unknown parameter or state is a `KeyNotFoundException`: a mistake of wiring.
class Animator final : public Component {
public:
    static constexpr std::int32_t NameHash(std::string_view name) noexcept {
        return AnimatorName::HashOf(name);
    }

    Animator() = default;
    Animator(const Animator& original);

    const std::shared_ptr<const AnimatorController>& Controller() const noexcept { return _controller; }
    /// Begins anew.
    void SetController(std::shared_ptr<const AnimatorController> controller);
    /// Back to the first states, the parameters' defaults and the objects' original values.
    void Rebind();

    std::size_t LayerCount() const noexcept { return _layers.size(); }
    AnimatorState CurrentState(std::size_t layer = 0) const;
    bool HasState(AnimatorName state, std::size_t layer = 0) const;
    /// Goes to the state at once, that far into its clip.
    void Play(AnimatorName state, std::size_t layer = 0, float normalizedTime = 0);

    /// Plays a clip in place of the states, which rest meanwhile.
    std::shared_ptr<ClipWait> PlayOnce(std::shared_ptr<const AnimationClip> clip, float speed = 1);

    std::span<const AnimatorParameter> Parameters() const noexcept;

    float GetFloat(AnimatorName name) const { return static_cast<float>(Get(name)); }
    int GetInteger(AnimatorName name) const { return static_cast<int>(Get(name)); }
    bool GetBool(AnimatorName name) const { return Get(name) != 0; }

    void SetFloat(AnimatorName name, float value) { Set(name, value); }
    void SetInteger(AnimatorName name, int value) { Set(name, value); }
    void SetBool(AnimatorName name, bool value) { Set(name, value); }
    /// Holds until a transition takes it. Several are taken in the order in which they were set.
    void SetTrigger(AnimatorName name) { Set(name, 1); }
    void ResetTrigger(AnimatorName name) { Set(name, 0); }

    float Speed = 1;
    /// Otherwise states and parameters begin anew when its object is deactivated.
    bool KeepsStateWhileInactive = false;

    Event<const AnimationEvent&> EventReached;

    void OnAnimate() override;

private:
    using Transition = AnimatorController::Transition;

    struct Value {
        double Number;
        std::uint64_t SetAt = 0;
    };

    struct Layer {
        std::size_t State = 0;
        ClipRun Run;
        std::uint64_t EnteredAt = 0;
        /// Clips of earlier states, whose values are on their way back.
        std::vector<Pose::Clip> Left;
        float BlendSeconds = 0;
        float Blended = 0;
        bool IsAtRest = false;  // and so shows nothing new
    };

    void OnEnabled() override;
    void OnDisabled() override;

    void Reset();
    void Animate(std::size_t layer, float seconds);
    void Follow(std::size_t layer, bool blends);
    const Transition* NextTransition(std::size_t layer) const;
    void Enter(std::size_t layer, std::size_t state, float blendSeconds, float normalizedTime = 0);
    void Show(std::size_t layer);

    bool IsTrigger(const AnimatorController::Condition& condition) const;
    std::size_t IndexOf(AnimatorName name) const;
    double Get(AnimatorName name) const { return _values[IndexOf(name)].Number; }
    void Set(AnimatorName name, double value) { _values[IndexOf(name)] = {value, ++_changes}; }

    std::shared_ptr<const AnimatorController> _controller;
    std::vector<Value> _values;
    std::vector<Layer> _layers;
    Pose _pose;
    Ref<ClipPlayer> _oneOff;
    std::uint64_t _changes = 0;  // of parameters and states, to tell their order
};

}  // namespace Ostrel
