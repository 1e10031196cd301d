/*
 * Answers requests from cached entries and lets responses update them. Each kind of observer has
 * its own table, looked up by key name, while the entries stay in CacheLibrary and are worked on
 * through its pointers. SavePayload shows a response to a write observer before storing it.
 * TryGetPayload reads the key's own entry, after its cycle observer if one is due, or else the
 * entry that a read observer names.
 */
#include "backend/storage/cache/CacheController.h"

#include <fmt/format.h>

#include "backend/core/time/BackendClock.h"

namespace OvrinNet {

CacheController::CacheController(Ref<CacheLibrary> library, Ref<BackendClock> clock)
    : _library(std::move(library)), _clock(std::move(clock)) {}

template <class Observer>
void CacheController::Register(Table<Observer>& table, const CacheKey& trigger, const CacheKey& cache,
                               Observer observer, std::optional<int> priority, std::string_view what) {
    ThrowIfNull(observer, "observer");
    // A registration without a priority is stored as 0 and counts in later contests: after it, an
    // explicit -1 is dropped silently, 0 throws and 1 replaces it.
    if (const auto* present = table.Find(trigger.Name); present && priority) {
        if (*priority < present->Priority) return;
        if (*priority == present->Priority) {
            // A name without a dot stays whole, as npos + 1 wraps to 0.
            const std::string shortName = trigger.Name.substr(trigger.Name.rfind('.') + 1);
            throw InvalidOperationException(fmt::format("Priority conflict for {} ({})", what, shortName));
        }
    }
    table.Set(trigger.Name, {cache, priority.value_or(0), std::move(observer)});
}

void CacheController::RegisterReadObserver(const CacheKey& trigger, const CacheKey& cache,
                                           ReadObserver observer, std::optional<int> priority) {
    Register(_readers, trigger, cache, std::move(observer), priority, "ReadObserver for response type");
}

void CacheController::RegisterWriteObserver(const CacheKey& trigger, const CacheKey& cache,
                                            WriteObserver observer, std::optional<int> priority) {
    Register(_writers, trigger, cache, std::move(observer), priority, "WriteObserver for response type");
}

void CacheController::RegisterCycleObserver(const CacheKey& cache, CycleObserver observer,
                                            std::optional<int> priority) {
    Register(_cycles, cache, cache, std::move(observer), priority, "CycleObserver for cache type");
}

void CacheController::SavePayload(const CacheKey& key, const LooseValue& request, LooseValue& response,
                                  CacheContext* context) {
    if (const auto* writer = request.IsNull() ? nullptr : _writers.Find(key.Name)) {
        CacheContext unshared;
        CacheEntry empty;
        // Throws if the observer's cache key has no handler. An entry that exists is edited in
        // place, so changes show in memory even when the observer returns false.
        CacheEntry* existing = _library->GetEntry(writer->Cache);
        CacheEntry& entry = existing ? *existing : empty;
        if (writer->Observe(request, response, entry, context ? *context : unshared)) {
            _library->SaveEntry(writer->Cache, entry);
            // Going on would overwrite what the observer has just had saved under this key.
            if (writer->Cache == key) return;
        }
    }
    // SaveEntry throws for a key without a handler, hence the check.
    if (!response.IsNull() && _library->GetHandler(key)) _library->SaveEntry(key, {response});
}

std::optional<LooseValue> CacheController::TryGetPayload(const CacheKey& key, LoadCondition condition,
                                                         const LooseValue& request, CacheContext* context) {
    CacheContext unshared;
    LooseValue payload;
    // A key with a handler of its own never falls back on another entry, even when its condition
    // doesn't match.
    if (const CacheHandler* own = _library->GetHandler(key)) {
        if (own->Behavior.LoadCondition == condition)
            payload = ReadOwnEntry(key, request, context ? *context : unshared);
    } else if (const auto* reader = _readers.Find(key.Name)) {
        const CacheHandler* handler = _library->GetHandler(reader->Cache);
        if (!handler || handler->Behavior.LoadCondition != condition) return std::nullopt;
        if (CacheEntry* entry = _library->GetEntry(reader->Cache))
            payload = reader->Observe(request, *entry, context ? *context : unshared);
    }
    return payload.IsNull() ? std::nullopt : std::optional(std::move(payload));
}

LooseValue CacheController::ReadOwnEntry(const CacheKey& key, const LooseValue& request,
                                         CacheContext& context) {
    CacheEntry* entry = _library->GetEntry(key);
    if (entry) entry = AfterCycle(key, *entry);
    if (!entry) return {};

    const auto* reader = _readers.Find(key.Name);
    if (!reader) return entry->Object;
    if (reader->Cache != key) throw InvalidOperationException("Read observer has two cached type");
    try {
        return reader->Observe(request, *entry, context);
    } catch (const std::exception&) {
        return {};  // the server will know
    }
}

CacheEntry* CacheController::AfterCycle(const CacheKey& key, CacheEntry& entry) {
    const auto* cycle = _cycles.Find(key.Name);
    const TimeSpan period = _library->GetHandler(key)->Behavior.Cycle;
    const DateTime now = _clock->UtcNow();
    // With a period of 10 minutes and a last run at 12:00, the observer is skipped at 12:09 and
    // runs at 12:10. SaveEntry and LoadFromDisk both fill in the timestamp, so it can be
    // dereferenced.
    if (!cycle || period <= TimeSpan::zero() || now - *entry.LastCycleTimestamp < period) return &entry;

    // Set before saving, because SaveEntry fills in only a missing one.
    entry.LastCycleTimestamp = now;
    if (cycle->Observe(entry)) _library->SaveEntry(key, entry);
    // Asked for again, as the entry may no longer be valid; null then counts as a miss.
    return _library->GetEntry(key);
}

}  // namespace OvrinNet
