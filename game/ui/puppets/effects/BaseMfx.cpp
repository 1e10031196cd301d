/*
 * Builds short effects out of clips and plays them with callbacks at their marks. Each Build hides
 * the object and stores its clip player in Animation, which the shared code in PlayClip and Stop
 * relies on. PlayClip stops what is running, switches the object on and starts the clip; the marks
 * then raise the events that callers listen to.
 */
#include "game/ui/puppets/effects/BaseMfx.h"

#include "client-kit/sound/HvSoundController.h"
#include "core/events/SetListener.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void BaseMfx::Build(Builder<BaseMfx>& ui) {
    const auto light = ui.Cover().Hidden().Backdrop("light burst").Cover(60).Tint(Theme::Accent);
    ui->Animation = ui.Clip(ClipBuilder("Flash", 0.5f)
                                .Scale(light, {0.4f, 1.4f})
                                .Alpha(light, {0, 1, 0.8f, 0})
                                .Call(0.25f, &BaseMfx::MidAction)
                                .Then(&BaseMfx::EndAction));
}

void BaseMfx::SetEndAction(Handler<> action) { SetListener(EndAction, std::move(action)); }

void BaseMfx::PlayClip(ClipPlayer::Clip clip) {
    // Off first, so that its particles begin anew.
    Stop();
    // Must come before Play, as a clip doesn't run on an object that is switched off.
    GetGameObject()->SetActive(true);
    Animation->Play(std::move(clip));
    // On a hidden screen it doesn't, and would only stand there once that is back.
    if (!IsPlaying()) Stop();
}

void BaseMfx::Stop() {
    Animation->Stop();
    GetGameObject()->SetActive(false);
}

void BaseMfx::PlaySound(Sound sound) {
    // Without a sound controller the effect just stays silent.
    if (const auto sounds = RootServices::TryGet<HvSoundController>()) sounds->Play(sound);
}

void StageMfx::Build(Builder<StageMfx>& ui) {
    // Hiding the root covers the pillar, the ring and the sparks at once. The sparks have no track
    // in the clip, so they depend on the object being switched on.
    const Prop root = Prop(ui).Sorted(SortingLayer::Characters, 10).Hidden();
    const Prop pillar = root.Shine("glow", {3.2f, 7}, Theme::Accent).At({0, 1.8f});
    const Prop ring = root.Shine("ring", {3.4f, 1}, Theme::Accent);
    root.Sparks("spark", Scatter(Theme::Accent, 36, 9, 0.7f)).At({0, 1.4f});
    ui->Animation = ui.Clip(ClipBuilder("Rise", 0.7f)
                                .Alpha(pillar, {0, 1, 0.7f, 0})
                                .Alpha(ring, {1, 1, 0})
                                .Offset(ring, {{}, {0, 3.2f}})
                                .Call(0.35f, &BaseMfx::MidAction)
                                .Then(&BaseMfx::EndAction));
}

void TrainProgressMfx::Build(Builder<TrainProgressMfx>& ui) {
    const auto light = ui.Cover().Hidden().Backdrop("light glow").Cover(30).Tint(Theme::Good);
    // Bump raises only EndAction, while LevelUp also raises MidAction on its way. Both end in the
    // same event, so a listener of EndAction hears of either.
    ui->Animation = ui.Clip(ClipBuilder("Bump", 0.2f).Alpha(light, {0.6f, 0}).Then(&BaseMfx::EndAction))
                        .Clip(ClipBuilder("LevelUp", 0.5f)
                                  .Alpha(light, {1, 1, 0})
                                  .Scale(light, {1, 1.5f})
                                  .Call(0.25f, &BaseMfx::MidAction)
                                  .Then(&BaseMfx::EndAction));
}

void StarEvolvedMfx::Build(Builder<StarEvolvedMfx>& ui) {
    const auto star =
        ui.Cover().Hidden().Icon("item star", IconSize::Large).Pin(Align::Center, Align::Center);
    // The scale and the turn end at 0.5, the same value as the mark that calls OnShowEvolution.
    // The star has thus shrunk to 0.3 and stands upright when MidAction is raised, so these
    // numbers should change together.
    ui->Animation = ui.Clip(ClipBuilder("Evolve", 0.8f)
                                .Scale(star, {3, 1.2f, 0.3f}, {.To = 0.5f})
                                .Turn(star, {-144, 0}, {.To = 0.5f})
                                .Alpha(star, {0, 1, 1, 0, 0})
                                .Call(0.5f, &StarEvolvedMfx::OnShowEvolution)
                                .Then(&StarEvolvedMfx::OnEvolutionEnd));
}

void StarEvolvedMfx::Play(int newStarIndex) {
    // Stored before the clip starts, so that a listener of MidAction or EndAction reads the right
    // index from NewStarIndex.
    _newStarIndex = newStarIndex;
    // The class name is needed, because the Play with an index hides the one without arguments.
    BaseMfx::Play();
}

}  // namespace Havrel
