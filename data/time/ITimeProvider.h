#pragma once

#include <cstdint>

#include "core/errors/Errors.h"

namespace Havrel {

/// The game's clock. Any thread may read it.
class ITimeProvider {
public:
    virtual ~ITimeProvider() = default;

    /// Now, in milliseconds since 1970-01-01 00:00:00 UTC.
    virtual std::int64_t GetUtcUnixTimestampMs() const = 0;

    /// By how much it is ahead of the clock that it reads. Not every provider can be set.
    virtual std::int64_t GetTimeOffsetMs() const {
        throw NotSupportedException("The method or operation is not implemented.");
    }
    virtual void SetTimeOffsetMs(std::int64_t) {
        throw NotSupportedException("The method or operation is not implemented.");
    }
};

}  // namespace Havrel
