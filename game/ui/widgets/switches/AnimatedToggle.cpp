/*
 * Builds a pill-shaped switch and drives its look through one animator bool, "ToggledOn". The
 * value itself lives in the base Toggle; a click changes it there first, and the knob and light
 * then follow it. Setting a state from code skips the slide.
 */
#include "game/ui/widgets/switches/AnimatedToggle.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void AnimatedToggle::Build(Builder<AnimatedToggle>& ui) {
    ui.AsOverlay().On(Surface::Pill).Pad(0).Size(136, 64).Get<Image>()->IsHitTarget = true;
    const auto light = ui.Backdrop().Named("Light").Cover(-5).Tint(Color::White().WithAlpha(0));
    light->SetSprite(Theme::IconSprite("panel fill=#7EE36A,#25A244 radius=22 gloss=0.4"));
    light->SetType(ImageType::Sliced);
    const auto knob = ui.Icon("shape circle fill=#FFFFFF,#B9C2E8 border=#262B48", 76)
                          .Named("Knob")
                          .Pin(Align::Start, Align::Center, {-6, 0});
    ui->TargetGraphic = knob;
    ui->_animator = ui.Animate(
        SwitchBy("ToggledOn", "Off", Look("On").Offset(knob, {{72, 0, 0}}).Tint(light, {Color::White()})));
    ui->_animator->KeepsStateWhileInactive = true;
}

void AnimatedToggle::SetState(bool on) const {
    AnimateToState(on);
    // The bool is set before this, so that the animator's condition agrees with the state it jumps
    // to.
    _animator->Play(on ? "On" : "Off");
}

void AnimatedToggle::SetInitialState(bool on) {
    SetState(on);
    SetOnWithoutNotice(on);
}

void AnimatedToggle::OnPointerClick(const PointerEvent& event) {
    // The base goes first, so that IsOn below gives the value after the click.
    Toggle::OnPointerClick(event);
    if (_animator) AnimateToState(IsOn());
}

}  // namespace Havrel
