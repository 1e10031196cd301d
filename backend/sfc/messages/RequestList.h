#pragma once

#include "backend/sfc/messages/PendingRequest.h"
#include "support/collections/OrderedDictionary.h"

namespace OvrinNet {

/// Requests that wait for the same thing, by their sequence ids and in the order in which they came.
///
/// Whoever waits for a request goes on at once when it ends, and may send or disconnect. So take a request
/// out before ending it, and never do so while walking the list.
class RequestList {
public:
    /// How many of the first are looked at in one frame.
    static constexpr int DefaultSize = 50;

    bool IsEmpty() const noexcept { return _requests.empty(); }

    void Add(PendingRequestPtr pending);
    PendingRequestPtr Find(std::int64_t sequenceId) const {
        return _requests.TryGet(sequenceId).value_or(nullptr);
    }
    /// Empty when it isn't here.
    PendingRequestPtr Take(const SfcRequest<>& request);

    /// Takes out the first that is due, if there is one among the first `DefaultSize`.
    PendingRequestPtr TakeFirst(const auto& isDue) {
        int seen = 0;
        for (auto entry = _requests.begin(); entry != _requests.end() && seen++ < DefaultSize; ++entry) {
            if (!isDue(*entry->second)) continue;
            PendingRequestPtr due = std::move(entry->second);
            _requests.Remove(entry);
            return due;
        }
        return nullptr;
    }

    /// Those of one command.
    std::vector<SfcRequestPtr> FindAll(std::string_view command) const;

    /// Moves all of them behind those of the other list.
    void Transfer(RequestList& destination);
    /// Cancels all of them.
    void Purge();

private:
    OrderedDictionary<std::int64_t, PendingRequestPtr> _requests;
};

}  // namespace OvrinNet
