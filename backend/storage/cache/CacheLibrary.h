#pragma once

#include <unordered_map>

#include "backend/storage/cache/ICacheStrategy.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class BackendClock;
class BuildInformation;

/// What a purge takes. Without a scope it takes both; permanent files only when it says so.
enum class CachePurge {
    None = 0,
    Memory = 1,
    Disk = 2,
    UserScope = 4,
    DeviceScope = 8,
    Permanent = 16,
    Both = UserScope | DeviceScope,
    Everything = Memory | Disk | Permanent
};

constexpr CachePurge operator|(CachePurge left, CachePurge right) noexcept {
    return static_cast<CachePurge>(static_cast<int>(left) | static_cast<int>(right));
}

/// Keeps entries in memory and, through a strategy, on disk. Storage never fails a caller: what can't be read
/// is absent, what can't be written stays in memory. Asking about a key without a handler does fail.
class CacheLibrary final : public Trackable {
public:
    CacheLibrary(Ref<BuildInformation> build, Ref<ICacheStrategy> strategy, Ref<BackendClock> clock);

    /// In place of the handler that the key declares.
    void Register(const CacheKey& key, CacheHandler handler);
    void Unregister(const CacheKey& key);
    /// Null for what isn't cached.
    const CacheHandler* GetHandler(const CacheKey& key) const;

    /// The entry, unless it has expired or its stamp is no longer valid. It is the library's own, and lasts
    /// until the library is next asked about this key or purged.
    CacheEntry* GetEntry(const CacheKey& key);
    /// Stamps and stores it.
    void SaveEntry(const CacheKey& key, CacheEntry entry);
    void ClearEntry(const CacheKey& key);
    void Purge(CachePurge options);

private:
    struct Held {
        CacheEntry Entry;
        OvrinNet::Scope Scope;
    };

    const CacheHandler& RequireHandler(const CacheKey& key) const;
    std::optional<CacheEntry> LoadFromDisk(const CacheKey& key, const CacheHandler& handler);
    bool HasExpired(DateTime since, const CacheHandler& handler) const;
    void OnLocationChanged();

    const std::string _gameVersion;
    const Ref<ICacheStrategy> _strategy;
    const Ref<BackendClock> _clock;
    std::unordered_map<std::string, CacheHandler> _handlers;
    std::unordered_map<std::string, Held> _entries;
};

}  // namespace OvrinNet
