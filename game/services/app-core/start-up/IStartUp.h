#pragma once

#include "core/tasks/Task.h"

namespace Havrel {

/// The start of the game, as those see it who are started by it.
class IStartUp {
public:
    virtual ~IStartUp() = default;

    /// From the end of an attempt that succeeded until the next begins.
    virtual bool BootstrapIsDone() const = 0;
    /// Counts from 1, over the whole run of the program.
    virtual int BootstrapAttemptNb() const = 0;
    /// From 0 to 1.
    virtual float ComputeBootstrapProgress() const = 0;

    /// Ends the root with all in it and starts anew, beginning in the next frame. Does nothing during a
    /// restart.
    virtual void ReBootstrap() = 0;
    /// For when the server may know more than the client: restarts as soon as there is a connection, and no
    /// battle that it would end.
    virtual void CatchUp() = 0;
    /// Whether that restart is still to come, be it after a battle.
    virtual bool IsBehind() const = 0;
    /// What is shown may no longer hold: a restart has begun, or comes with the connection.
    virtual bool IsCatchingUp() const = 0;
    /// Logs in again and opens a session. The databases and the player's state stay as they are.
    virtual Task<> RunReloginBootstrap() = 0;

    /// For the debug tools: lets the attempt fail, and what the next attempts do differently.
    virtual void FaultBootstrap() = 0;
    bool BootstrapSkipLocalization = false;
    std::string OverwriteMigratedVersion;
};

}  // namespace Havrel
