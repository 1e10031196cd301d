#pragma once

#include "core/Namespaces.h"

namespace Talvera {

/// Runs its action once, a fixed delay after it was started. Starting it again begins the delay anew.
class TimerTask {
public:
    virtual ~TimerTask() = default;

    virtual void Start() = 0;
    virtual void Stop() = 0;
    /// From its start until it fires or is stopped.
    virtual bool Enabled() const = 0;
};

}  // namespace Talvera
