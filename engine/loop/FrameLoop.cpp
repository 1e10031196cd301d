/*
 * Drives one engine through its frames and publishes it as the current one, which static classes
 * look up. `Step` moves the clocks first, then runs fixed steps, updates, routines, work returned
 * to the main thread, animation and layout, and leaves quitting and the freeing of objects to the
 * end. Outside of frames, the other methods pass on events of the application.
 */
#include "engine/loop/FrameLoop.h"

#include "core/errors/Errors.h"
#include "engine/application/PlayerSettings.h"
#include "engine/loop/Engine.h"
#include "engine/loop/LoopLocal.h"
#include "engine/loop/MainThread.h"
#include "engine/math/GlobalRandom.h"
#include "engine/ui/input/InputState.h"
#include "engine/ui/layout/Layout.h"
#include "support/time/WallClock.h"

namespace Ostrel {

namespace {

Engine* current = nullptr;

/// Gives what has come back to the main thread its turn, and what follows from that.
void RunOut(Engine& engine) {
    // Only so often: who sends his request again whenever it is aborted must not keep us here.
    for (int i = 0; i < 100; ++i) {
        // Stopped anew in each round, since the work executed in the last one may have sent
        // further requests.
        engine.Web.Stop();
        if (!MainThread().Execute()) return;
    }
}

}  // namespace

Engine& Engine::Current() {
    if (current) return *current;
    throw InvalidOperationException("There is no frame loop.");
}

FrameLoop::FrameLoop(Platform platform) : _engine(std::make_unique<Engine>(std::move(platform))) {
    // Thrown before `current` is touched, so the first loop stays in charge; no destructor runs
    // for the failed one.
    if (current) throw InvalidOperationException("There is a frame loop already.");
    current = _engine.get();
    SynchronizationContext::SetCurrent(&MainThread());
    GlobalRandom::SetSeed(_engine->Platform.RandomSeed);
}

// `current` stays set until the last step, because destructors and returning work may still ask
// for the engine. Loop locals go after the objects, which may use them to the end.
FrameLoop::~FrameLoop() {
    RunOut(*_engine);
    _engine->World.DestroyAll();
    _engine->Objects.FreeDead();
    // Those who waited for something of the objects.
    RunOut(*_engine);
    _engine->Locals.Clear();
    RunOut(*_engine);
    SynchronizationContext::SetCurrent(nullptr);
    current = nullptr;
}

void FrameLoop::Step(double seconds) {
    Engine& engine = *_engine;
    if (engine.IsInFrame) throw InvalidOperationException("A frame can't run inside another.");
    if (engine.HasQuit) throw InvalidOperationException("The game has quit.");
    engine.IsInFrame = true;

    engine.Clock.BeginFrame(seconds);
    SimulatedDate::Advance(std::chrono::duration<double>(seconds));
    engine.World.RunLoads();
    engine.Objects.StartNew();
    // A frame of 0.05 s at scale 1 runs two steps at first; the 0.01 s left over gives the next
    // such frame three.
    while (engine.Clock.TakeFixedStep()) {
        engine.Call(Callback::FixedUpdate, &Component::OnFixedUpdate);
        engine.Routines.Advance(RoutineHost::Phase::FixedStep);
    }
    engine.Objects.StartNew();
    LoopLocal<InputState>().BeginFrame();
    engine.Call(Callback::Update, &Component::OnUpdate);
    engine.Routines.Advance(RoutineHost::Phase::Frame);
    MainThread().Execute();
    engine.Objects.StartNew();
    engine.Call(Callback::Animate, &Component::OnAnimate);
    Layout::UpdateCanvases();
    engine.Call(Callback::LateUpdate, &Component::OnLateUpdate);
    // Once more, for what the late updates have changed.
    Layout::UpdateCanvases();
    engine.Routines.Advance(RoutineHost::Phase::EndOfFrame);
    // A request to quit lets the frame finish its work first. Any later `Step` throws.
    if (engine.IsQuitting) {
        engine.Call(Callback::Quit, &Component::OnApplicationQuit);
        PlayerSettings::Save();
        engine.HasQuit = true;
    }
    engine.Objects.DestroyDoomed();
    if (engine.Objects.HasDead()) {
        // The lists hold bare pointers, so the destroyed components must leave them before their
        // memory is freed.
        for (CallbackList& list : engine.Callbacks)
            list.RemoveDestroyed();
        engine.Objects.FreeDead();
    }
    engine.IsInFrame = false;
}

void FrameLoop::SetFocus(bool hasFocus) {
    _engine->Call(Callback::Focus, &Component::OnApplicationFocus, hasFocus);
}

void FrameLoop::SetPaused(bool isPaused) {
    _engine->Call(Callback::Pause, &Component::OnApplicationPause, isPaused);
    // A device ends games that sleep without a word.
    if (isPaused) Guarded([&] { _engine->Settings.Save(); });
}

void FrameLoop::ActivateDeepLink(const std::string& url) {
    // Set before the handlers run, so that they already read the new address.
    _engine->Application.AbsoluteUrl = url;
    Guarded([&] { _engine->Application.DeepLinkActivated(url); });
}

void FrameLoop::WarnOfLowMemory() {
    Guarded([&] { _engine->Application.LowMemory(); });
}

bool FrameLoop::IsRunning() const noexcept { return !_engine->HasQuit; }

}  // namespace Ostrel
