/*
 * Keeps cache entries in the process, in one dictionary by key name for each location, so they are
 * gone with the object. Save stores a copy and Load hands one out, so callers can't change what is
 * stored.
 */
#pragma once

#include <map>

#include "backend/storage/cache/ICacheStrategy.h"
#include "core/life/Trackable.h"

namespace OvrinNet {

/// For hosts without files.
class MemoryStrategy final : public Trackable, public ICacheStrategy {
public:
    std::optional<CacheEntry> Load(CacheLocation location, const CacheKey& key,
                                   const StampCheck& isTrusted) override {
        const CacheEntry* entry = _entries[location].Find(key.Name);
        // The check is asked only about an entry that was found. One that it turns down stays
        // stored until it is overwritten, removed or cleared.
        return entry && isTrusted(entry->Metadata) ? std::optional(*entry) : std::nullopt;
    }
    void Save(CacheLocation location, const CacheKey& key, const CacheEntry& entry) override {
        _entries[location].Set(key.Name, entry);
    }
    void Remove(CacheLocation location, const CacheKey& key) override { _entries[location].Remove(key.Name); }
    void Clear(CacheLocation location) override { _entries.erase(location); }
    std::optional<DateTime> TryGetWriteTime(CacheLocation location, const CacheKey& key) override {
        const CacheEntry* entry = _entries[location].Find(key.Name);
        return entry ? std::optional(entry->Timestamp) : std::nullopt;
    }

private:
    std::map<CacheLocation, OrderedDictionary<std::string, CacheEntry>> _entries;
};

}  // namespace OvrinNet
