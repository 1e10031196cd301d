/*
 * Builds the face of a chapter's node: a shield with the number and a claim sign, and a pill with
 * the stars. Build keeps hold of the parts that change, and the setters write to those later.
 */
#include "game/features/campaign/map/nodes/LivingWorldNodeCountText.h"

#include <fmt/format.h>

#include "engine/animation/ShortForms.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void LivingWorldNodeCountText::Build(Builder<LivingWorldNodeCountText>& ui) {
    ui.AsColumn().Gap(Space::None);
    const auto shield = ui.Overlay("Shield").Size(190).AlignX(Align::Center);
    // Drawn before the face and larger, 190 against 168, so it shows as a rim. It has no fill of
    // its own here, as SetStrokeColor tints it.
    ui->_stroke = shield.Icon("shape shield", 190).Named("Stroke");
    shield.Icon("shape shield fill=#5FB8FF,#2456D6 border=#FFE9A8,#D9932B", 168).Named("Face");
    ui->_campaignNumberText = shield.Number().FontSize(84).Centered();
    ui->_claimAnimation = shield.Icon("item chest", 96)
                              .Named("Claim")
                              .Pin(Align::End, Align::Start, {44, 20})
                              .Plays(Pulse(0.7f, 1.2f));
    const auto stars = ui.Pill("Stars").Gap(Space::Tiny).AlignX(Align::Center);
    stars.Icon("item star", 48);
    ui->_text = stars.Number();
}

void LivingWorldNodeCountText::SetAmount(int count, int max, bool allowInsufficient) const {
    // With 3 of 10 the count takes the Bad colour if allowInsufficient is set, and the accent
    // otherwise.
    const Color color = allowInsufficient && count < max ? Theme::Bad : Theme::Accent;
    // The second colour and size tags take over from the first, so for 7 of 30 the 7 is large and
    // the "/30" small and soft.
    _text->SetText(fmt::format("<color=#{}><size=110%>{}<color=#{}><size=80%>/{}", color.ToHexRgb(), count,
                               Theme::SoftText.ToHexRgb(), max));
}

void LivingWorldNodeCountText::SetStrokeColor(PseudoEnums::Location location) const {
    if (location == PseudoEnums::Location::Verrowick) _stroke->SetColor(Color::Hex(0x16306E));
    if (location == PseudoEnums::Location::Aldrevant) _stroke->SetColor(Color::Hex(0x7A3418));
}

}  // namespace Havrel
