#pragma once

#include <optional>

#include "sdk/common/time/Milliseconds.h"

namespace Talvera {

/// When a cache lets go of its oldest entries. 0 and none stand for no limit.
struct CacheLimits {
    int MaxSize = 0;
    std::int64_t MaxBytes = 0;
    std::optional<Milliseconds> MaxAge;
    Milliseconds PruneFrequency = std::chrono::minutes(1);
};

template <class Key, class Value>
class ICache {
public:
    virtual ~ICache() = default;

    virtual void Put(const Key& key, Value value) = 0;
    virtual std::optional<Value> Get(const Key& key) = 0;
    virtual int Count() = 0;
    virtual void Invalidate(const Key& key) = 0;
    virtual void InvalidateAll() = 0;
};

}  // namespace Talvera
