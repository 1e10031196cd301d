/*
 * Loads a cinematic's asset, puts a copy under the content area and waits until its timeline ends,
 * the player skips or a time limit passes. Run drives this as a coroutine. StartCinematic switches
 * the enabled cameras off for the cinematic's own, and TakeDown brings them back. The normal end,
 * a failed load and a skip all go through OnVideoComplete, which takes down before it reports.
 */
#include "game/ui/cinematics/CinematicView.h"

#include <fmt/format.h>
#include <utility>

#include "data/CinematicData.h"
#include "data/GameObjectDataRef.h"
#include "data/logging/HvLogger.h"
#include "engine/application/Application.h"
#include "engine/loop/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Object.h"
#include "game/ui/cinematics/CinematicPrefab.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void CinematicView::Build(Builder<CinematicView>& ui) { ui->_contentTransform = ui.Area("Content").Cover(); }

void CinematicView::Initialize(const CinematicData& cinematic, Handler<> onVideoCompleteCallback) {
    _onVideoCompleteCallback = std::move(onVideoCompleteCallback);
    _running = RuntimeHook::StartCoroutine(Run(cinematic.CinematicPrefab));
}

Routine CinematicView::Run(GameObjectBundledRef asset) {
    const auto load = asset.Load();
    do {
        // At least one frame passes even if the load is done at once, so the callback never runs
        // inside Initialize.
        co_yield NextFrame;
    } while (!load->IsDone());

    const Ref<GameObject> loaded = load->Payload();
    if (const auto* const prefab = loaded ? loaded->GetComponent<CinematicPrefab>() : nullptr) {
        _currentPrefab = Instantiate(prefab, _contentTransform.Get());
        StartCinematic();
        // A timeline of 20 seconds is given up after 26, so one that never ends can't hold the
        // player.
        const double stuckAt = Time::Now() + _currentPrefab->Director->Duration() + SecondsUntilStuck;
        while (!_currentPrefab->Director->HasEnded() && !Time::HasCome(stuckAt))
            co_yield NextFrame;
    } else {
        HvLogger::LogWarning(fmt::format("The cinematic '{}' could not be loaded.", asset.AssetName()));
    }
    OnVideoComplete();
}

void CinematicView::StartCinematic() {
    // Remembers just the cameras that are on now, so that TakeDown doesn't enable one that was off
    // before.
    _enabledCameras.assign(Camera::AllEnabled().begin(), Camera::AllEnabled().end());
    for (const Ref<Camera>& camera : _enabledCameras)
        camera->SetEnabled(false);

    Application::Options().KeepsScreenAwake = true;
    _currentPrefab->SkipButton->Clicked += Bind<&CinematicView::OnSkipButtonClicked>(this);
    _currentPrefab->CinematicCamera->SetEnabled(true);
    _currentPrefab->Director->Play();
    if (_currentPrefab->Soundtrack) _currentPrefab->Soundtrack->Play();
}

void CinematicView::OnVideoComplete() {
    // Before the callback, which may switch cameras of its own.
    TakeDown();
    // Emptied before it is called, so that a later ending can't run it again.
    std::exchange(static_cast<Handler<>&>(_onVideoCompleteCallback), {})();
}

Routine CinematicView::DoLeaveView() {
    TakeDown();
    co_return;
}

void CinematicView::TakeDown() {
    // Without this, Run would go on to read the prefab that is cleared below.
    RuntimeHook::StopCoroutine(_running);
    // Nothing was started, or it has been taken down already: cameras and screen setting stay as
    // they are.
    if (!_currentPrefab) return;
    Application::Options().KeepsScreenAwake = false;
    _currentPrefab->CinematicCamera->SetEnabled(false);
    for (const Ref<Camera>& camera : std::exchange(_enabledCameras, {})) {
        if (camera) camera->SetEnabled(true);
    }
    Destroy(std::exchange(_currentPrefab, nullptr)->GetGameObject());
}

}  // namespace Havrel
