#pragma once

#include <any>

#include "backend/storage/cache/CacheLibrary.h"

namespace OvrinNet {

/// What the sender of one request and the observers share.
using CacheContext = OrderedDictionary<std::string, std::any>;

/// Works out the answer to a request from an entry; null for none.
using ReadObserver = std::function<LooseValue(const LooseValue& request, CacheEntry& entry, CacheContext&)>;
/// Brings an entry up to date with a response, which may be null. True has the entry saved.
using WriteObserver =
    std::function<bool(const LooseValue& request, LooseValue& response, CacheEntry& entry, CacheContext&)>;
/// Refreshes an entry now and then. True has it saved.
using CycleObserver = std::function<bool(CacheEntry& entry)>;

/// Answers requests from the cache, and stores responses. Observers let the response of one command change
/// what is cached of another. Requests and responses are in their JSON form.
class CacheController final : public Trackable {
public:
    CacheController(Ref<CacheLibrary> library, Ref<BackendClock> clock);

    // `trigger` is the key of the response, `cache` that of the entry. A trigger has one observer of each
    // kind: without a priority the new one takes its place, else the higher wins and a tie is an error.
    void RegisterReadObserver(const CacheKey& trigger, const CacheKey& cache, ReadObserver observer,
                              std::optional<int> priority = {});
    void RegisterWriteObserver(const CacheKey& trigger, const CacheKey& cache, WriteObserver observer,
                               std::optional<int> priority = {});
    void RegisterCycleObserver(const CacheKey& cache, CycleObserver observer,
                               std::optional<int> priority = {});
    void UnregisterReadObserver(const CacheKey& trigger) { _readers.Remove(trigger.Name); }
    void UnregisterWriteObserver(const CacheKey& trigger) { _writers.Remove(trigger.Name); }
    void UnregisterCycleObserver(const CacheKey& cache) { _cycles.Remove(cache.Name); }

    /// Shows the response to its observer, unless the request is null, and stores it if its key is cached.
    /// The observer may complete it. One that has the key's own entry saved stores that in its place.
    void SavePayload(const CacheKey& key, const LooseValue& request, LooseValue& response,
                     CacheContext* context = nullptr);

    /// An entry answers only under the condition that its handler names.
    std::optional<LooseValue> TryGetPayload(const CacheKey& key, LoadCondition condition,
                                            const LooseValue& request, CacheContext* context = nullptr);

private:
    template <class Observer>
    struct Registered {
        CacheKey Cache;
        int Priority;
        Observer Observe;
    };
    template <class Observer>
    using Table = OrderedDictionary<std::string, Registered<Observer>>;

    template <class Observer>
    static void Register(Table<Observer>& table, const CacheKey& trigger, const CacheKey& cache,
                         Observer observer, std::optional<int> priority, std::string_view what);

    LooseValue ReadOwnEntry(const CacheKey& key, const LooseValue& request, CacheContext& context);
    CacheEntry* AfterCycle(const CacheKey& key, CacheEntry& entry);

    const Ref<CacheLibrary> _library;
    const Ref<BackendClock> _clock;
    Table<ReadObserver> _readers;
    Table<WriteObserver> _writers;
    Table<CycleObserver> _cycles;
};

}  // namespace OvrinNet
