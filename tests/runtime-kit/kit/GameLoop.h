#pragma once

#include "engine/loop/FrameLoop.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "tests/kit/RecordedLog.h"

namespace Brannoc {

/// The engine with the hook, as the game has them.
struct GameLoop {
    GameLoop() : GameLoop(Platform()) {}
    explicit GameLoop(Platform platform) : Frames(std::move(platform)) { RuntimeHook::Initialize(); }
    ~GameLoop() { RuntimeHook::Deinitialize(); }

    void Step() { Frames.Step(0.02); }

    RecordedLog Log;
    FrameLoop Frames;
};

}  // namespace Brannoc
