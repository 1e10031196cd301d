#pragma once

#include "core/life/Trackable.h"

namespace Havrel {

struct ControllerCommand;

class INavigationCommandController : public Trackable {
public:
    /// Opens what the command at the head asks of the home context, and tells whether it has. Where the head
    /// is for somebody else, the feature context gets its turn.
    virtual bool ExecuteControllerCommands() = 0;
    /// Tells the player why, where the command leads to what the town still locks.
    virtual bool Refuses(const ControllerCommand& command) = 0;
};

/// A feature context that takes commands while it is open.
class ICommandExecutor {
public:
    virtual void ExecuteControllerCommands() = 0;

protected:
    ~ICommandExecutor() = default;
};

}  // namespace Havrel
