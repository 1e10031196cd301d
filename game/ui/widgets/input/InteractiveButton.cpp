/*
 * Sorts presses by how long and how often they come. OnPointerDown times a press that has a
 * long-press listener; OnUpdate polls it, starts the shared ring at the first threshold and raises
 * LongPressEvent at the second. OnPointerClick drops such a press once it is past the first
 * threshold; otherwise it raises a tap at once, or lets a coroutine count taps where a double tap
 * is bound.
 */
#include "game/ui/widgets/input/InteractiveButton.h"

#include "engine/loop/LoopLocal.h"
#include "engine/loop/Time.h"
#include "engine/ui/input/HitArea.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/LongPressFeedback.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

struct LongPresses {
    Ref<LongPressFeedback> Feedback;
    bool AreEnabled = false;
};

LongPresses& Shared() { return LoopLocal<LongPresses>(); }

}  // namespace

void InteractiveButton::Build(Builder<InteractiveButton>& ui) { ui.Get<HitArea>(); }

void InteractiveButton::ToggleLongPressEnabled(bool enabled) { Shared().AreEnabled = enabled; }

void InteractiveButton::SetLongPressFeedbackInstance(LongPressFeedback* feedback) {
    Shared().Feedback = feedback;
}

bool InteractiveButton::IsHeldLongerThan(int LongPressFeedback::*milliseconds) const {
    const LongPressFeedback* const feedback = Shared().Feedback.Get();
    // Seconds become milliseconds: pressed at 10.0 and now at 10.25 gives 250, past a threshold of
    // 200. Without a feedback instance the answer is false, so OnUpdate can use the instance once
    // a check has passed.
    return feedback && (Time::RealNow() - _lastTimePress) * 1000 > feedback->*milliseconds;
}

bool InteractiveButton::IsHeldLongEnoughForFeedback() const {
    return IsHeldLongerThan(&LongPressFeedback::MinHoldThresholdForFeedback);
}

bool InteractiveButton::IsHeldLongEnoughForAction() const {
    return IsHeldLongerThan(&LongPressFeedback::AnimationDuration);
}

void InteractiveButton::OnPointerDown(const PointerEvent& event) {
    if (!LongPressEvent.HasBoundCalls()) return;
    _currentState = InteractiveState::Pressed;
    _lastTimePress = Time::RealNow();
    _pressPosition = event.Position;
}

void InteractiveButton::OnUpdate() {
    if (_currentState != InteractiveState::Pressed || !Shared().AreEnabled) return;
    const Ref<LongPressFeedback> feedback = Shared().Feedback;
    if (AllowLongPress && IsHeldLongEnoughForFeedback() && !feedback->Started())
        feedback->StartAnimation(_pressPosition);
    if (!IsHeldLongEnoughForAction()) return;
    // Set before the event, so that the next update can't raise it again.
    _currentState = InteractiveState::Held;
    feedback->StopAnimation();
    LongPressEvent();
}

void InteractiveButton::ResetInteraction() {
    const bool wasPressed = std::exchange(_currentState, InteractiveState::Idle) == InteractiveState::Pressed;
    if (wasPressed && Shared().Feedback) Shared().Feedback->StopAnimation();
}

void InteractiveButton::OnPointerClick(const PointerEvent&) {
    if (!Interactable || (LongPressEvent.HasBoundCalls() && IsHeldLongEnoughForFeedback())) return;
    if (!DoubleTapEvent.HasBoundCalls()) return RaiseTap();
    if (++_nbTaps == 1) RuntimeHook::StartCoroutine(CountTaps());
}

void InteractiveButton::RaiseTap() const { (ClickEvent.HasBoundCalls() ? ClickEvent : LongPressEvent)(); }

Routine InteractiveButton::CountTaps() {
    co_yield WaitForSeconds(DoubleTapInterval);
    // Two or more taps within the interval, counted from the first, give one double tap. The count
    // is back at 0 before the event, so a later tap starts a new wait.
    std::exchange(_nbTaps, 0) == 1 ? RaiseTap() : DoubleTapEvent();
}

}  // namespace Havrel
