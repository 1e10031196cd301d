/*
 * Shows a number that rises and fades above a glow, and calls listeners on the way. The long Play
 * stores the new value and the listeners, then leaves the text and the start of the clip to the
 * short one. Two further clips, found by their names, flash the light alone.
 */
#include "game/ui/puppets/effects/StatUpMfx.h"

#include "core/events/SetListener.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void StatUpMfx::Build(Builder<StatUpMfx>& ui) {
    const auto light = ui.Cover().Hidden().Backdrop("light glow").Cover(40).Tint(Theme::Good);
    const auto rise = ui.Row("Rise").Gap(0).Pin(Align::Center, Align::Center);
    rise.Icon("icon arrow-up-bold color=#6BE585 border=#0C4F20", IconSize::Small);
    ui->_valueText = rise.Number().Named("Value").FontSize(52).Tint(Theme::Good);

    const auto flash = [&](std::string_view name, float size) {
        // The single key keeps the row at alpha 0, so a flash doesn't show the number of an
        // earlier play.
        return ClipBuilder(std::string(name), 0.6f)
            .Alpha(rise, {0})
            .Alpha(light, {1, 0})
            .Scale(light, {1, size})
            .Then(&BaseMfx::EndAction);
    };
    ui->Animation = ui.Clip(ClipBuilder("Rise", 1.1f)
                                .Alpha(light, {1, 0}, {.To = 0.5f})
                                .Alpha(rise, {1, 1, 1, 0})
                                .Offset(rise, {{0, 20}, {0, 90}}, {.Ease = Ease::Out})
                                .Call(0.1f, &BaseMfx::MidAction)
                                .Call(0.15f, &StatUpMfx::_onNext)
                                .Call(0.2f, &StatUpMfx::OnColorWheelEvent)
                                .Call(0.3f, &StatUpMfx::_onPowerScore)
                                .Call(0.3f, &StatUpMfx::_onGear)
                                .Then(&BaseMfx::EndAction))
                        .Clip(flash(PowerScoreUp, 1.4f))
                        .Clip(flash(GearTierPowerScoreUp, 2));
}

void StatUpMfx::Play(int diffValue, std::optional<int> newValue, Handler<> onNext, Handler<> onPowerScore,
                     Handler<> onGear) {
    // A call without a new value clears the former one, so OnColorWheelEvent can't pass on a stale
    // number.
    _newValue = newValue;
    // All three are replaced before the clip starts, so none of its marks can reach a listener of
    // an earlier call.
    SetListener(_onNext, std::move(onNext));
    SetListener(_onPowerScore, std::move(onPowerScore));
    SetListener(_onGear, std::move(onGear));
    Play(diffValue);
}

void StatUpMfx::Play(int value) {
    _valueText->SetText(std::to_string(value));
    BaseMfx::Play();
}

void StatUpMfx::PlayGearTierUp(int newGearTier) {
    // The text changes at the mark and not at the start: after a play with 12, the row begins with
    // 12 and turns to the new tier at MidAction.
    SetListener(MidAction, {this, [this, newGearTier] { _valueText->SetText(std::to_string(newGearTier)); }});
    BaseMfx::Play();
}

void StatUpMfx::OnColorWheelEvent() {
    // The short Play is used here, so the linked effect shows the new value and keeps its own
    // listeners.
    if (ColorWheelGlowAnimation && _newValue) ColorWheelGlowAnimation->Play(*_newValue);
}

}  // namespace Havrel
