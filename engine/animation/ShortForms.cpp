/*
 * Builds small clips for the object that plays them, and controllers whose states can be reached
 * from anywhere by a trigger or a flag.
 */
#include "engine/animation/ShortForms.h"

namespace Ostrel {

namespace {

constexpr float BlendSeconds = 0.12f;

}  // namespace

ClipBuilder Fade(float seconds) { return ClipBuilder("In", seconds).Alpha(Itself, {0, 1}); }

ClipBuilder FadeOut(float seconds) { return ClipBuilder("Out", seconds).Alpha(Itself, {1, 0}); }

ClipBuilder Pop(float seconds) {
    // When half the time between the keys has passed, the scale is 0.85 + 0.15 * 1.0875, about
    // 1.013: already past 1 before it settles.
    return ClipBuilder("In", seconds)
        .Alpha(Itself, {0, 1}, {.Ease = Ease::Out})
        .Scale(Itself, {0.85f, 1}, {.Ease = Ease::OutBack});
}

ClipBuilder Pulse(float seconds, float scale) {
    // Begins and ends at 1, so the loop has no jump.
    return ClipBuilder("Pulse", seconds).Scale(Itself, {1, scale, 1}).Loop();
}

ControllerBuilder Switch(std::initializer_list<ClipBuilder> looks) {
    ControllerBuilder controller;
    for (const ClipBuilder& look : looks) {
        // Built once, so that the state and its trigger take their name from the very clip that is
        // played.
        const auto clip = look.Build();
        controller.State(clip->Name(), clip)
            .GoFromAny(clip->Name(), {When::Triggered(clip->Name())}, BlendSeconds);
    }
    return controller;
}

ControllerBuilder SwitchBy(std::string_view flag, const ClipBuilder& off, const ClipBuilder& on) {
    // `off` is added first and so is where the controller begins; a flag that is true leads on
    // from there.
    const auto offClip = off.Build();
    const auto onClip = on.Build();
    return ControllerBuilder()
        .State(offClip->Name(), offClip)
        .State(onClip->Name(), onClip)
        .GoFromAny(onClip->Name(), {When::True(flag)}, BlendSeconds)
        .GoFromAny(offClip->Name(), {When::False(flag)}, BlendSeconds);
}

}  // namespace Ostrel
