/*
 * Shows a text with an optional icon, plays one of three rising clips and reports when it ends.
 * Build makes the parts and clips once, and Play dresses them anew each time, so one object can
 * serve hit after hit. ContentSize measures what Play has set and has to be called after it.
 */
#include "game/features/battle-view/hud/numbers/DamageIndicatorHandler.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void DamageIndicatorHandler::Build(Builder<DamageIndicatorHandler>& ui) {
    ui.AsOverlay().Size(600, 120);
    const auto body = ui.Row("Body").Cover().Centered().Gap(Space::Tiny);
    ui->_imageComponent = body.Icon({}, IconSize::Small);
    ui->_label = body.Number();

    // The body climbs for the whole clip, scales from burst to 1 within 0.18 seconds and fades
    // over the last 0.25, which for Number starts at 0.55.
    const auto rise = [&](const char* name, float seconds, float height, float burst) {
        return ClipBuilder(name, seconds)
            .Offset(body, {{}, {0, height, 0}}, {.Ease = Ease::Out})
            .Scale(body, {burst, 1}, {.To = 0.18f, .Ease = Ease::OutBack})
            .Alpha(body, {1, 0}, {.From = seconds - 0.25f});
    };
    ui->_animation = ui.Clip(rise("Number", 0.8f, 60, 0.4f))
                         .Clip(rise("Heavy", 0.95f, 60, 2))
                         .Clip(rise("Label", 0.9f, 60, 0.6f));
}

void DamageIndicatorHandler::Play(std::string_view text, const DamageIndicatorLook& look,
                                  const SpriteBundledRef* icon, Handler<> onEnded) {
    _label->SetText(text);
    _label->SetColor(look.Color);
    Theme::Resize(*_label, look.FontSize);
    _label->SetOutline(Theme::Ink, look.FontSize / 11);
    // Also turns off an icon that an earlier use has left on.
    Activate(_imageComponent, icon != nullptr);
    if (icon) _imageComponent->ShowWithImage(*icon);
    _animation->Play(look.Clip, std::move(onEnded));
}

Vector2 DamageIndicatorHandler::ContentSize() const {
    const float iconWidth =
        _imageComponent->IsActive() ? _imageComponent->GetRectTransform()->Size().X + Space::Tiny : 0;
    return {iconWidth + _label->PreferredWidth(), _label->PreferredHeight()};
}

}  // namespace Havrel
