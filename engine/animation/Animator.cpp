/*
 * Runs a state machine for each layer of a controller and shows the clips of its states, blending
 * from one to the next. In a frame each layer follows its transitions, advances its clip, shows
 * the pose, fires due events and follows transitions once more. Enter stamps each change of state
 * with a growing number, by which Animate notices that a callback has moved the layer on. Layers
 * share the parameter values and the pose. A one-off clip suspends them all while it plays.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/loop/Guarded.h"
#include "engine/loop/Time.h"

namespace Ostrel {

namespace {

[[noreturn]] void ThrowUnknown(const Animator& animator, std::string_view what, AnimatorName name) {
    const std::string text = name.Text.empty() ? std::to_string(name.Hash) : std::string(name.Text);
    throw KeyNotFoundException(
        fmt::format("The animator of '{}' has no {} '{}'.", animator.Name(), what, text));
}

}  // namespace

// Values and running states are not copied: a clone starts from the parameters' defaults and the
// first state of each layer.
Animator::Animator(const Animator& original)
    : Component(original),
      Speed(original.Speed),
      KeepsStateWhileInactive(original.KeepsStateWhileInactive),
      _controller(original._controller) {
    Reset();
}

void Animator::SetController(std::shared_ptr<const AnimatorController> controller) {
    // Has to come before Rebind, which sizes values and layers by the new controller.
    _controller = std::move(controller);
    Rebind();
}

void Animator::Rebind() {
    Reset();
    _pose.Restore();
}

AnimatorState Animator::CurrentState(std::size_t layer) const {
    if (layer >= _layers.size() || _controller->Layers[layer].States.empty()) return {};
    const auto& state = _controller->Layers[layer].States[_layers[layer].State];
    return {state.Name, state.NameHash, _layers[layer].Run.NormalizedTime(),
            state.Clip ? state.Clip->Length : 0};
}

bool Animator::HasState(AnimatorName state, std::size_t layer) const {
    return layer < _layers.size() && std::ranges::count(_controller->Layers[layer].States, state.Hash,
                                                        &AnimatorController::State::NameHash) > 0;
}

void Animator::Play(AnimatorName state, std::size_t layer, float normalizedTime) {
    // Also proves that the layer exists and that the search below finds something.
    if (!HasState(state, layer)) ThrowUnknown(*this, "state", state);
    const auto& states = _controller->Layers[layer].States;
    const auto found = std::ranges::find(states, state.Hash, &AnimatorController::State::NameHash);
    Enter(layer, static_cast<std::size_t>(found - states.begin()), 0, normalizedTime);
    // While inactive only the state changes; OnEnabled shows it later.
    if (IsActiveAndEnabled()) Show(layer);
}

std::shared_ptr<ClipWait> Animator::PlayOnce(std::shared_ptr<const AnimationClip> clip, float speed) {
    if (!_oneOff) _oneOff = GetGameObject()->AddComponent<ClipPlayer>();
    _oneOff->Speed = speed;
    // A layer at rest no longer writes its pose, so it has to be woken to replace what the one-off
    // clip leaves behind.
    for (Layer& layer : _layers)
        layer.IsAtRest = false;
    return _oneOff->Play(std::move(clip));
}

std::span<const AnimatorParameter> Animator::Parameters() const noexcept {
    if (!_controller) return {};
    return _controller->Parameters;
}

void Animator::OnAnimate() {
    // Transitions wait too, so triggers set in the meantime are still there afterwards.
    if (_oneOff && _oneOff->IsPlaying()) return;
    // Both conditions are checked anew for each layer, as an event may have switched the object
    // off or replaced the controller.
    for (std::size_t layer = 0; layer < _layers.size() && IsActiveAndEnabled(); ++layer)
        Animate(layer, Time::FrameTime() * Speed);
}

void Animator::OnEnabled() {
    // At once and without blending: the next picture must not show how the template looks.
    for (std::size_t layer = 0; layer < _layers.size(); ++layer) {
        Follow(layer, false);
        Show(layer);
    }
}

void Animator::OnDisabled() {
    if (_oneOff) _oneOff->Stop();
    // Disabling just the component, with the object still active, keeps the state.
    if (!IsActive() && !KeepsStateWhileInactive) Reset();
}

void Animator::Reset() {
    _values.clear();
    for (const AnimatorParameter& parameter : Parameters())
        _values.push_back({parameter.Default});
    // Layers that remain keep their running clip, so Enter can note it as one to leave.
    _layers.resize(_controller ? _controller->Layers.size() : 0);
    for (std::size_t layer = 0; layer < _layers.size(); ++layer) {
        if (!_controller->Layers[layer].States.empty()) Enter(layer, 0, 0);
    }
}

void Animator::Animate(std::size_t layer, float seconds) {
    Follow(layer, true);
    _layers[layer].Run.Advance(seconds);
    _layers[layer].Blended += seconds;

    // What is shown and what the events call may change anything here, even the controller.
    ClipRun due = _layers[layer].Run;
    // Tells even a restart of the same state apart, which the state's index could not.
    const std::uint64_t enteredAt = _layers[layer].EnteredAt;
    const auto goesOn = [&] { return layer < _layers.size() && _layers[layer].EnteredAt == enteredAt; };
    Show(layer);
    // A clip that switches its own object off at its end still owes the events up to there.
    const bool hasSwitchedOff = !IsActive();
    while (goesOn() || hasSwitchedOff) {
        const AnimationEvent* const event = due.TakeDueEvent();
        if (!event) break;
        // Stored before the call, so that the event isn't taken again. Once another state has been
        // entered, its run must not be overwritten with this old one.
        if (goesOn()) _layers[layer].Run = due;
        Fire(*event, *GetGameObject());
        Guarded([&] { EventReached(*event); });
    }
    if (!goesOn()) return;
    // Lets a trigger set by an event, or the end of the clip, take effect in this frame. The pose
    // is shown again only if that led to another state.
    Follow(layer, true);
    if (!goesOn()) Show(layer);
}

void Animator::Follow(std::size_t layer, bool blends) {
    // Only so often: conditions may lead round in a circle.
    for (std::size_t left = _controller->Layers[layer].Transitions.size(); left > 0; --left) {
        const Transition* const transition = NextTransition(layer);
        if (!transition) return;
        for (const auto& condition : transition->Conditions) {
            // Used up before the next round, or the same trigger could fire a second transition.
            if (IsTrigger(condition)) _values[condition.Parameter].Number = 0;
        }
        Enter(layer, transition->To, blends ? transition->Seconds : 0);
    }
}

// Among the transitions that hold, the one triggered earliest wins, and the first listed on a tie.
// One without a trigger counts as 0 and so beats those set at 3 or 5.
const Animator::Transition* Animator::NextTransition(std::size_t layer) const {
    const Layer& now = _layers[layer];
    const Transition* next = nullptr;
    std::uint64_t earliest = 0;
    for (const Transition& transition : _controller->Layers[layer].Transitions) {
        // Without a From the transition applies in any state.
        if (transition.From.value_or(now.State) != now.State) continue;
        if (transition.WaitsForClipEnd && !now.Run.HasPlayedOnce()) continue;
        bool holds = true;
        std::uint64_t triggeredAt = 0;
        for (const auto& condition : transition.Conditions) {
            holds &= _values[condition.Parameter].Number == condition.Value;
            if (IsTrigger(condition)) triggeredAt = _values[condition.Parameter].SetAt;
        }
        // A transition from any state into the current one needs a trigger. Otherwise it would
        // restart the state for as long as its conditions hold.
        if (!holds || (!transition.From && transition.To == now.State && triggeredAt == 0)) continue;
        if (next && earliest <= triggeredAt) continue;
        next = &transition;
        earliest = triggeredAt;
    }
    return next;
}

void Animator::Enter(std::size_t layer, std::size_t state, float blendSeconds, float normalizedTime) {
    Layer& now = _layers[layer];
    const Pose::Clip& clip = _controller->Layers[layer].States[state].Clip;
    const bool isOther = now.Run.Clip() && now.Run.Clip() != clip;
    // Blends can be interrupted, so several clips may be waiting to be left; each is listed once.
    if (isOther && std::ranges::count(now.Left, now.Run.Clip()) == 0) now.Left.push_back(now.Run.Clip());
    if (blendSeconds > 0) {
        for (const Pose::Clip& left : now.Left)
            _pose.Hold(left, *GetGameObject());
        _pose.Hold(clip, *GetGameObject());
    }
    now.State = state;
    // The start is a share of the length: 0.5 in a clip of 4 seconds starts at 2.
    now.Run = ClipRun(clip, clip ? clip->Length * normalizedTime : 0);
    now.EnteredAt = ++_changes;
    now.BlendSeconds = blendSeconds;
    now.Blended = 0;
    now.IsAtRest = false;
}

void Animator::Show(std::size_t layer) {
    if (layer >= _layers.size() || _layers[layer].IsAtRest) return;
    Layer& now = _layers[layer];
    const bool isBlended = Time::HasCome(now.BlendSeconds, now.Blended);
    // At 0.1 of 0.4 seconds the easing gets 0.25. The division is reached only while the blend is
    // unfinished.
    const float share = isBlended ? 1 : Eased(Ease::InOut, now.Blended / now.BlendSeconds);
    const Pose::Clip clip = now.Run.Clip();
    const float time = now.Run.ClipTime();
    // Everything needed is copied out before the pose is touched, because showing it may change
    // the layers and invalidate `now`. A finished blend empties the list, so its clips are left
    // one last time with a share of 1.
    const auto left = isBlended ? std::exchange(now.Left, {}) : now.Left;
    // Later frames can skip the layer once both the blend and the clip are over.
    now.IsAtRest = isBlended && now.Run.IsOver();

    for (const Pose::Clip& earlier : left)
        _pose.Leave(earlier, clip, *GetGameObject(), share);
    _pose.Show(clip, *GetGameObject(), time, share);
}

bool Animator::IsTrigger(const AnimatorController::Condition& condition) const {
    return _controller->Parameters[condition.Parameter].Type == AnimatorParameterType::Trigger;
}

std::size_t Animator::IndexOf(AnimatorName name) const {
    const auto parameters = Parameters();
    const auto found = std::ranges::find(parameters, name.Hash, &AnimatorParameter::NameHash);
    if (found == parameters.end()) ThrowUnknown(*this, "parameter", name);
    return static_cast<std::size_t>(found - parameters.begin());
}

}  // namespace Ostrel
