#pragma once

#include "backend/storage/cache/CacheEntry.h"
#include "backend/storage/cache/CacheKey.h"
#include "core/events/Event.h"

namespace OvrinNet {

enum class CacheLocation { UserTemporary, UserPermanent, DeviceTemporary, DevicePermanent };

/// Keeps the cache's entries beyond its own memory.
class ICacheStrategy {
public:
    using StampCheck = std::function<bool(const CacheMetadata&)>;

    virtual ~ICacheStrategy() = default;

    /// None when there is no entry, or its stamp isn't trusted. Throws for one that can't be read.
    virtual std::optional<CacheEntry> Load(CacheLocation location, const CacheKey& key,
                                           const StampCheck& isTrusted) = 0;
    virtual void Save(CacheLocation location, const CacheKey& key, const CacheEntry& entry) = 0;

    // These never fail.
    virtual void Remove(CacheLocation location, const CacheKey& key) = 0;
    virtual void Clear(CacheLocation location) = 0;
    virtual std::optional<DateTime> TryGetWriteTime(CacheLocation location, const CacheKey& key) = 0;

    /// The user's locations are now those of another account.
    Event<> LocationChanged;
};

}  // namespace OvrinNet
