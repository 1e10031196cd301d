/*
 * Builds the banner shown between waves together with its clip, and plays it as a routine. The
 * caller's callback is meant to fire from within the clip, and the routine fires it at the end if
 * the clip hasn't.
 */
#include "game/features/battle-view/stage/WaveTransitionView.h"

#include "engine/animation/ClipBuilder.h"
#include "engine/animation/Ease.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/SortingLayer.h"
#include "engine/ui/layout/Align.h"

namespace Havrel {

void WaveTransitionView::Build(Builder<WaveTransitionView>& ui) {
    const auto band = ui.Hud(SortingLayer::Popups, -2)
                          .Overlay("Band")
                          .Size(1500, 220)
                          .Pin(Align::Center, Align::Center, {0, 260})
                          .Hidden();
    band.Backdrop("panel fill=#1B2350E6,#0A0D20E6 border=#FFD35C borderWidth=5 radius=4");
    const auto title = band.Display();
    ui.SceneObject().GetComponentInChildren<Canvas>(true)->TakesInput = false;
    ui.Clip(
        ClipBuilder("Wave", 1.4f)
            .Active(band, {true, false})
            .Stretch(band,
                     {{1, 0, 1}, {1, 1, 1}, {1, 1, 1}, {1, 1, 1}, {1, 1, 1}, {1, 1, 1}, {1, 1, 1}, {1, 0, 1}})
            .Offset(title, {{1200, 0}, {30, 0}, {10, 0}, {-10, 0}, {-30, 0}, {-1200, 0}},
                    {.Ease = Ease::Linear})
            .Call(1.f, &WaveTransitionView::WaveTransitionSoftComplete));
    ui->_animation = ui;
    ui->_text = title;
}

Routine WaveTransitionView::PlayWaveTransition(Handler<> softCompleteCallback, bool isFinal) {
    _text->SetLocalizationKey(isFinal ? "IDS_BATTLE_WAVE_FINAL_TITLE" : "IDS_BATTLE_WAVE_NEXT_TITLE");
    // Stored before Play, so that the clip's own call finds the callback of this run.
    _callback = std::move(softCompleteCallback);
    _animation->Play();
    while (IsPlaying())
        co_yield NextFrame;
    // Covers a clip that stopped before its own call. Otherwise the callback has already been
    // taken out, and the caller isn't told twice.
    WaveTransitionSoftComplete();
}

}  // namespace Havrel
