#pragma once

#include <string>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "runtime-kit/tasks/TaskResult.h"

namespace OvrinNet {

class LoginService;

/// The login flow, for those who don't start it.
class IBootstrap {
public:
    virtual ~IBootstrap() = default;

    /// Of the present or the latest run.
    virtual Ref<LoginService> GetCurrentLoginMethod() const = 0;
    virtual std::int64_t GetLastAccountId() const = 0;
    /// The stage that the run has reached, or stopped in.
    virtual std::string_view CurrentProcess() const = 0;
    /// Whether the account isn't the one last logged in on this device.
    virtual bool HasAccountChanged() const = 0;
    /// Whether the account was last used on another device.
    virtual bool HasDeviceChanged() const = 0;
    /// Until the first session has ended.
    virtual bool IsFirstBoot() const = 0;

    /// Moves a session that is open to the server that the status service names for this token.
    virtual Routine ReconnectWithToken(std::string statusToken, std::shared_ptr<TaskResult<>> result) = 0;

    void Reset() { GameServer.clear(); }

    /// A host to log in to in place of the usual one.
    std::string GameServer;

    /// A successful run raises these two, with its callback between them.
    Event<> OnPostLoginEvent;
    Event<> OnSuccessEvent;
    /// The session has ended while no run was in progress: with a `DisconnectionException`, or with none.
    Event<std::exception_ptr> Disconnected;
};

}  // namespace OvrinNet
