/*
 * Shows a ring at the pressed point and hides it again. The object registers itself with
 * InteractiveButton when created, then stays inactive until StartAnimation; StopAnimation plays
 * the fade, and the end of that clip calls OnAnimationDone, which deactivates it.
 */
#include "game/ui/widgets/input/LongPressFeedback.h"

#include "engine/loop/Time.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"

namespace Havrel {

void LongPressFeedback::Build(Builder<LongPressFeedback>& ui) {
    // A click of the mouse often lasts longer than a tap of a finger.
    ui->MinHoldThresholdForFeedback = 200;
    const auto ring = ui.AsOverlay().Size(220).FillRing(200);
    ui->_animator = ui.Animate(
        ControllerBuilder()
            .State("Idle")
            .On("In",
                ClipBuilder("In", 0.3f).Fill(ring, {0, 1}, {.Ease = Ease::Linear}).Scale(ring, {0.7f, 1}))
            .On("Out",
                ClipBuilder("Out", 0.12f).Alpha(ring, {1, 0}).Then(&LongPressFeedback::OnAnimationDone)));
}

void LongPressFeedback::OnCreated() {
    InteractiveButton::SetLongPressFeedbackInstance(this);
    GetGameObject()->SetActive(false);
}

void LongPressFeedback::StartAnimation(Vector2 screenPosition) {
    GetGameObject()->SetActive(true);
    if (const Canvas* const canvas = _canvas ? _canvas.Get() : Canvas::Of(*GetTransform())) {
        const RectTransform& plane = *canvas->GetRectTransform();
        // A screen point that can't be mapped onto the canvas puts the ring at the canvas's local
        // origin.
        GetTransform()->SetPosition(
            plane.TransformPoint(ToVector3(plane.ScreenToLocal(screenPosition).value_or(Vector2{}))));
    }
    _animator->SetTrigger("In");
    // Cancels the time scale: at 0.5 the animator runs at 2. A scale of 0 would divide by zero, so
    // the speed is then 1.
    _animator->Speed = Time::Scale() > 0 ? 1 / Time::Scale() : 1;
    _started = true;
}

void LongPressFeedback::StopAnimation() {
    // _started stays true until the fade is over, so until then a new press doesn't start the
    // ring.
    if (_started) _animator->SetTrigger("Out");
}

void LongPressFeedback::OnAnimationDone() {
    GetGameObject()->SetActive(false);
    _started = false;
}

}  // namespace Havrel
