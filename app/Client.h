#pragma once

#include "app/ClientOptions.h"
#include "app/start-up/ApplicationBootstrapper.h"
#include "engine/loop/FrameLoop.h"

namespace Havrel {

/// The whole game. It starts with the first frames, which a window or a test runs.
class Client {
public:
    Client(Platform platform, ClientOptions options);

    FrameLoop& Frames() noexcept { return _frames; }
    ApplicationBootstrapper& StartUp() noexcept { return _startUp; }

private:
    FrameLoop _frames;
    ApplicationBootstrapper _startUp;
};

}  // namespace Havrel
