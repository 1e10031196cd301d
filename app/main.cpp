#include <chrono>
#include <fmt/core.h>
#include <thread>

#include "data/DataTypes.h"
#include "engine/application/Application.h"
#include "engine/log/Debug.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/scenes/SceneManager.h"
#include "runtime-kit/boot/BootstrapperBuilder.h"
#include "runtime-kit/hook/OstrelAsyncBridge.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {
namespace {

constexpr const char* BootScene = "scn_Boot";

enum class Ready { Hook };

Routine LoadBootScene() {
    SceneManager::Register(BootScene, [] { GameObject::Create("DefaultCamera"); });
    co_yield SceneManager::LoadScene(BootScene);
}

std::shared_ptr<Bootstrapper> BuildStartUp() {
    Bootstrapper::Builder<Ready> steps;
    steps.Add("RegisterDataTypes", RegisterDataTypes);
    steps.Add("InitRuntimeHook", RuntimeHook::Initialize).Fulfills(Ready::Hook);
    steps.Add("LoadBootScene", LoadBootScene).DependsOn(Ready::Hook);
    return steps.Build();
}

/// Runs the frames at their pace until the game quits.
void Play(FrameLoop& loop) {
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::microseconds frame(16'667);
    for (auto last = Clock::now(); loop.IsRunning();) {
        const auto now = Clock::now();
        loop.Step(std::chrono::duration<double>(now - last).count());
        last = now;
        std::this_thread::sleep_until(now + frame);
    }
}

bool Start() {
    FrameLoop loop(Platform::Desktop("havrel"));
    const auto startUp = BuildStartUp();
    startUp->OnCompleted += [&] { fmt::print("{}", startUp->PrintReport()); };
    const Task<> run = startUp->RunAsync();
    // There is nothing to play yet once the client has started.
    WhenEnded(run.State(), &OstrelAsyncBridge::MainThreadScheduler(), Application::Quit);
    Play(loop);
    if (run.Failure()) Debug::LogException(run.Failure());
    return run.Status() == TaskStatus::RanToCompletion;
}

}  // namespace
}  // namespace Havrel

int main() { return Havrel::Start() ? 0 : 1; }
