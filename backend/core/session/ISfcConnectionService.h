#pragma once

#include "core/tasks/Task.h"

namespace OvrinNet {

/// Opens the session again after it was lost, without asking the player anything.
class ISfcConnectionService {
public:
    virtual ~ISfcConnectionService() = default;

    /// One attempt.
    virtual Task<> ConnectAsync() = 0;
};

}  // namespace OvrinNet
