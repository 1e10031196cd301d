#pragma once

#include <array>

#include "engine/application/ApplicationState.h"
#include "engine/application/Platform.h"
#include "engine/application/SettingsFile.h"
#include "engine/loop/CallbackList.h"
#include "engine/loop/Clock.h"
#include "engine/loop/LoopLocals.h"
#include "engine/loop/RoutineHost.h"
#include "engine/objects/ComponentType.h"
#include "engine/objects/Lifecycle.h"
#include "engine/scenes/World.h"
#include "engine/web/WebClient.h"

namespace Ostrel {

/// What belongs to one frame loop. The engine's static classes read and change the current one; nothing
/// outside the engine uses it.
struct Engine {
    explicit Engine(Ostrel::Platform platform)
        : Platform(std::move(platform)),
          Settings(Platform.PersistentDataFolder.empty() ? "" : Platform.PersistentDataFolder + "/settings") {
    }

    /// Fails when there is no frame loop.
    static Engine& Current();

    template <class... Parameters>
    void Call(Callback callback, void (Component::*function)(Parameters...), Parameters... arguments) {
        Callbacks[static_cast<std::size_t>(callback)].Call(function, arguments...);
    }

    const Ostrel::Platform Platform;
    SettingsFile Settings;
    ApplicationState Application{.AbsoluteUrl = Platform.LaunchAddress};
    WebClient Web;
    Ostrel::Clock Clock;
    Lifecycle Objects;
    Ostrel::World World;
    std::array<CallbackList, CallbackCount> Callbacks;
    RoutineHost Routines{Clock};
    LoopLocals Locals;
    bool IsInFrame = false;
    bool IsQuitting = false;
    bool HasQuit = false;
};

}  // namespace Ostrel
