#pragma once

#include <functional>

#include "backend/core/tasks/LegacyTask.h"
#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// A `LegacyTask` whose body is one `Task`.
class AsyncTask : public LegacyTask {
public:
    /// Tells the operation at once. The routine ends when the operation does.
    void Cancel() override;

protected:
    virtual Task<> RunImplAsync(CancellationToken cancellation) = 0;

    Routine RunImpl() override;
    Routine RunImpl(std::function<Task<>(CancellationToken)> method);

private:
    void Record(const std::exception_ptr& failure);

    CancellationTokenSource _cancel;
};

}  // namespace OvrinNet
