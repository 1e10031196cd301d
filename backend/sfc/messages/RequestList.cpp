/*
 * Keeps requests in an ordered dictionary by sequence id. Transfer and Purge empty it before they
 * touch the requests, so that a waiter who goes on at once may use the list again.
 */
#include "backend/sfc/messages/RequestList.h"

namespace OvrinNet {

void RequestList::Add(PendingRequestPtr pending) {
    // Read before the move, as the order in which arguments are evaluated isn't fixed.
    const std::int64_t sequenceId = pending->Request->SequenceId;
    _requests.Set(sequenceId, std::move(pending));
}

PendingRequestPtr RequestList::Take(const SfcRequest<>& request) {
    PendingRequestPtr pending = Find(request.SequenceId);
    _requests.Remove(request.SequenceId);
    return pending;
}

std::vector<SfcRequestPtr> RequestList::FindAll(std::string_view command) const {
    std::vector<SfcRequestPtr> found;
    for (const auto& [id, pending] : _requests)
        if (pending->Request->Id() == command) found.push_back(pending->Request);
    return found;
}

void RequestList::Transfer(RequestList& destination) {
    for (auto& [id, pending] : std::exchange(_requests, {}))
        destination.Add(std::move(pending));
}

void RequestList::Purge() {
    // What a resumed waiter adds lands in the new, empty dictionary and isn't cancelled.
    for (const auto& [id, pending] : std::exchange(_requests, {}))
        pending->Cancel();
}

}  // namespace OvrinNet
