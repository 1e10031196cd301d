#pragma once

#include "backend/sfc/messages/SfcRequest.h"
#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// One sending of a request, with all its attempts.
struct PendingRequest {
    explicit PendingRequest(SfcRequestPtr request) : Request(std::move(request)) {}

    bool HasEnded() const { return Completion.Task().IsCompleted(); }

    void Cancel() const {
        Request->SetCancelled();
        Completion.TrySetCanceled();
    }

    void Fail(const std::exception_ptr& failure) const {
        if (!Request->IsCancelled()) Request->Fail(failure);
        Completion.TrySetException(failure);
    }

    const SfcRequestPtr Request;
    const TaskCompletionSource<SfcResponsePtr> Completion;
    CancellationRegistration Cancellation;

    /// For which it was made. It is never sent in the name of another.
    std::optional<std::int64_t> AccountId;
    int NbAttempts = 0;
    MonotonicTime TimeQueued;
};

using PendingRequestPtr = std::shared_ptr<PendingRequest>;

}  // namespace OvrinNet
