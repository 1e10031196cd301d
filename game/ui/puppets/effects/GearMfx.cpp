/*
 * Flashes a slot and, at a new tier, hands the flash on to other slots. The TierUp clip has marks
 * that raise an event each, and two of them also start TierUp on a linked effect. Equip has no
 * such marks and only reports its end.
 */
#include "game/ui/puppets/effects/GearMfx.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GearMfx::Build(Builder<GearMfx>& ui) {
    const auto burst = ui.Cover().Hidden().Backdrop("light burst").Cover(70).Tint(Theme::Accent);
    const auto glow = ui.Backdrop("light glow").Cover(50);
    const auto flash = [&](const char* name, float seconds) {
        return ClipBuilder(name, seconds)
            .Scale(burst, {0.5f, 1.3f})
            .Alpha(burst, {1, 1, 0})
            .Alpha(glow, {1, 0});
    };
    ui->Animation = ui.Clip(flash("Equip", 0.4f).Then(&BaseMfx::EndAction))
                        .Clip(flash("TierUp", 0.7f)
                                  .Call(0.15f, &GearMfx::OnSecondGearEvent)
                                  .Call(0.3f, &GearMfx::OnThirdGearEvent)
                                  .Call(0.5f, &GearMfx::PowerScoreAction)
                                  .Then(&BaseMfx::EndAction));
}

void GearMfx::PlayGearEquip(Handler<> animationDone) {
    // Set before the clip starts. The listener stays until it is replaced, so the end of a later
    // TierUp calls it too.
    SetEndAction(std::move(animationDone));
    PlayClip("Equip");
}

void GearMfx::OnSecondGearEvent() {
    SecondGearAction();
    if (SecondGearMfx) SecondGearMfx->PlayGearTierUp();
}

void GearMfx::OnThirdGearEvent() {
    ThirdGearAction();
    // The linked effect runs through its own marks as well, so the links must not form a ring, or
    // the flashes would go on without end.
    if (ThirdGearMfx) ThirdGearMfx->PlayGearTierUp();
}

}  // namespace Havrel
