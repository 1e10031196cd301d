/*
 * Runs one transition as a coroutine: fade in, start the load, wait, fade out, hide, report.
 * `ShowTransitionView` resets the state and starts `Play`, which looks at `_isLoadingDone` once a
 * frame until `StopTransition` sets it.
 */
#include "game/ui/widgets/transition/TransitionView.h"

#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void TransitionView::Build(Builder<TransitionView>& ui) {
    const auto black = ui.Backdrop("panel fill=#000000 radius=0").Cover(Space::Tiny);
    black->SetType(ImageType::Sliced);
    black->IsHitTarget = true;

    const auto picture = ui.Overlay("Picture").Cover(Space::Tiny);
    picture.Backdrop("panel fill=#1F2759,#121633,#0B0E22 radius=0")->SetType(ImageType::Sliced);
    picture.Icon("gem purple", IconSize::Large).Plays(Pulse(0.8f, 1.2f));
    ui->_picture = picture;

    ui.Hud(SortingLayer::Popups, 100);
    ui->_animator = ui.Clip(Fade(0.25f)).Clip(FadeOut(0.3f)).Hidden();
}

void TransitionView::SetOnStartLoadAction(Ref<Trackable> owner, std::function<Routine()> startLoadAction) {
    _startLoadOwner = std::move(owner);
    _startLoadAction = std::move(startLoadAction);
}

void TransitionView::ShowTransitionView() {
    _isLoadingDone = false;
    _picture->SetActive(!std::exchange(_isNextTransitionDarkScreen, false));
    GetGameObject()->SetActive(true);
    // An earlier run is stopped first, or two of them would share the animator and
    // `_isLoadingDone`.
    StopCoroutine(_playing);
    _playing = StartCoroutine(Play());
}

Routine TransitionView::Play() {
    co_yield _animator->Play("In");
    // The load is started but not awaited; only `StopTransition` ends the wait below. If the owner
    // is gone the load is skipped, yet the loop still waits.
    if (_startLoadOwner && _startLoadAction) RuntimeHook::StartCoroutine(_startLoadAction());
    while (!_isLoadingDone)
        co_yield NextFrame;
    co_yield _animator->Play("Out");

    // First, as the action may begin the next transition.
    GetGameObject()->SetActive(false);
    // A local copy, so the action may replace `_loadDoneAction` while it runs.
    if (const Handler<> done = _loadDoneAction) done();
}

}  // namespace Havrel
