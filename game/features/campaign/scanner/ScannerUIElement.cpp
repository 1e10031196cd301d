/*
 * Draws the scanner's button and gives each scanner state its animation clip. Build makes the
 * disc, beam, lock and red dot, then describes every state as movements of the first three. The
 * state to rest in comes from the model.
 */
#include "game/features/campaign/scanner/ScannerUIElement.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ScannerUIElement::Build(Builder<ScannerUIElement>& ui) {
    using enum ScannerState;
    using Values = ClipBuilder::Values<float>;
    ui->_button = ui.AsOverlay().Size(190).Pressable();
    const auto disc = ui.Overlay("Disc").Size(190);
    disc.Icon("shape circle fill=#1E8F86,#0B3F52 border=#FFE9A8,#D9932B", 190);
    const auto beam = disc.Icon("radar", 136).Tint(Color::Hex(0x8CFFD8));
    const auto lock = disc.Icon("icon lock border=#0A0D20", IconSize::Medium).Named("Lock");
    ui->_redDotNotificationElement = ui.Icon("shape circle fill=#FF6B72,#D62F3C border=#FFF", 48)
                                         .Named("Dot")
                                         .Pin(Align::End, Align::Start, {-6, -6});

    // Every clip sets all four tracks, so no state depends on what the last one left behind. The
    // padlock defaults to scale 0, which hides it except in Locked and UnlockTransition.
    const auto clip = [&](float seconds, Values swell, Values turn, Values light, Values padlock = {0}) {
        return ClipBuilder("Scanner", seconds)
            .Scale(disc, swell)
            .Turn(beam, turn, {.Ease = Ease::Linear})
            .Alpha(beam, light)
            .Scale(lock, padlock);
    };
    ui->AnimationStateController.Player = ui;
    // Clips of length 0 are still poses, and those marked Loop repeat. UseCharge also names
    // SearchingLoop, the state that follows it while the search goes on.
    ui->AnimationStateController.ClipStates = {
        {Locked, clip(0, {1}, {0}, {0.2f}, {1})},
        {UnlockTransition, clip(1, {1, 1, 1.25f, 1}, {0}, {0.2f, 0.2f, 1}, {1, 1.4f, 0})},
        {Ready, clip(9, {1}, {0, -360, -360, -360}, {1}).Loop()},
        {UseCharge, clip(0.25f, {1, 0.85f, 1}, {0}, {1}), SearchingLoop},
        {SearchingLoop, clip(0.6f, {1}, {0, -360}, {1}).Loop()},
        {FindToReadyTransition, clip(0.4f, {1, 1.15f, 1}, {0}, {1})},
        {FindToCooldownTransiton, clip(0.4f, {1}, {0}, {1, 0.35f})},
        {CooldownIdle, clip(0, {1}, {0}, {0.35f})},
        {PressDuringCooldown, clip(0.4f, {1}, {0, 20, -20, 0}, {0.35f})},
        {RecoverOneCharge, clip(0.6f, {1, 1.25f, 1}, {0, -360}, {0.35f, 1})}};
}

}  // namespace Havrel
