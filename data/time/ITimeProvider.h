#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Havrel {

/// The game's clock. Any thread may read it.
class ITimeProvider {
public:
    virtual ~ITimeProvider() = default;

    /// Now, in milliseconds since 1970-01-01 00:00:00 UTC.
    virtual std::int64_t GetUtcUnixTimestampMs() const = 0;
};

}  // namespace Havrel
