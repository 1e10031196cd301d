#pragma once

#include <mutex>

#include "core/events/Event.h"
#include "sdk/common/caches/ICache.h"
#include "sdk/common/caches/PruneJob.h"
#include "sdk/common/logging/Logger.h"
#include "support/collections/OrderedDictionary.h"
#include "support/time/WallClock.h"

namespace Talvera {

/// Keeps values in memory, and lets go of those first that were stored longest ago: reading protects none.
/// Without an executor it prunes within its own operations. For any thread.
template <class Key, class Value>
class MemoryCache final : public ICache<Key, Value> {
public:
    explicit MemoryCache(CacheLimits limits = {}, IExecutor* executor = nullptr)
        : _limits(limits), _prunesItself(!executor) {
        if (executor) _job.emplace(*executor, limits.PruneFrequency, [this] { Prune(); });
    }

    void Put(const Key& key, Value value) override {
        const std::lock_guard lock(_lock);
        const std::int64_t size = ValueSizer ? ValueSizer(value) : 0;
        const std::int64_t expiration = _limits.MaxAge
                                            ? AddMillis(WallClock::NowMs(), _limits.MaxAge->count())
                                            : std::numeric_limits<std::int64_t>::max();
        Remove(key);
        _entries.Add(key, {std::move(value), expiration, size});
        _currentMemory += size;
        if (_prunesItself) Prune();
    }

    std::optional<Value> Get(const Key& key) override {
        const std::lock_guard lock(_lock);
        if (_prunesItself && _limits.MaxAge) Prune();
        if (const Entry* entry = _entries.Find(key)) return entry->Content;
        if (!ValueProvider) return std::nullopt;
        Value provided = ValueProvider(key);
        Put(key, provided);
        return provided;
    }

    int Count() override {
        const std::lock_guard lock(_lock);
        if (_prunesItself) Prune();
        return static_cast<int>(_entries.size());
    }

    /// The oldest first.
    std::vector<std::pair<Key, Value>> Entries() {
        const std::lock_guard lock(_lock);
        if (_prunesItself) Prune();
        std::vector<std::pair<Key, Value>> all;
        for (const auto& [key, entry] : _entries)
            all.emplace_back(key, entry.Content);
        return all;
    }

    void Invalidate(const Key& key) override {
        const std::lock_guard lock(_lock);
        if (Remove(key)) OnKeysDeleted({key});
    }

    void InvalidateAll() override {
        const std::lock_guard lock(_lock);
        OnKeysDeleted(RemoveOldestWhile([](const Entry&) { return true; }));
    }

    void Prune() {
        const std::lock_guard lock(_lock);
        Log.Debug("Cache prune starting with {0} elements.", _entries.size());
        const std::int64_t now = WallClock::NowMs();
        const std::vector<Key> removed = RemoveOldestWhile([&](const Entry& oldest) {
            return oldest.Expiration < now ||
                   (_limits.MaxSize > 0 && std::ssize(_entries) > _limits.MaxSize) ||
                   (_limits.MaxBytes > 0 && _currentMemory > _limits.MaxBytes);
        });
        if (!removed.empty()) OnKeysDeleted(removed);
        Log.Debug("Cache prune completed with {0} elements.", _entries.size());
    }

    /// Makes what is asked for and isn't there. Like the next, it is set before the cache is used.
    std::function<Value(const Key&)> ValueProvider;
    /// Without it, nothing counts against `MaxBytes`.
    std::function<std::int64_t(const Value&)> ValueSizer;
    Event<std::vector<Key>> OnKeysDeleted;

private:
    static constexpr Logger Log{"Talvera.CommonSdk.Collections.MemoryCache"};

    struct Entry {
        Value Content;
        std::int64_t Expiration;
        std::int64_t Size;
    };

    bool Remove(const Key& key) {
        if (const Entry* entry = _entries.Find(key)) _currentMemory -= entry->Size;
        return _entries.Remove(key);
    }

    std::vector<Key> RemoveOldestWhile(const auto& hasToGo) {
        std::vector<Key> removed;
        while (!_entries.empty() && hasToGo(_entries.begin()->second))
            Remove(removed.emplace_back(_entries.begin()->first));
        return removed;
    }

    const CacheLimits _limits;
    const bool _prunesItself;
    std::recursive_mutex _lock;
    OrderedDictionary<Key, Entry> _entries;
    std::int64_t _currentMemory = 0;
    std::optional<PruneJob> _job;
};

}  // namespace Talvera
