#pragma once

#include "stand-in/world/Call.h"
#include "stand-in/world/World.h"

namespace StandIn {

struct PortOf {
    FieldTable Fields() { return {{"port", Port}}; }

    /// 0 before the first time.
    int Port = 0;
};

/// Has a server listen where it did the last time, so that a client that is still running finds it again.
/// `listen` takes the port that is wanted, and gives the one that it has got.
int KeepPort(World& world, std::string_view server, std::invocable<int> auto listen) {
    return world.Run(Call::Everybody, [&](Call& call) {
        int& port = call.Shared<PortOf>(server).Port;
        return port = listen(port);
    });
}

}  // namespace StandIn
