#pragma once

#include "backend/storage/cache/CacheMetadata.h"
#include "serialization/loose/LooseValue.h"
#include "support/time/DateTime.h"

namespace OvrinNet {

/// One cached response or record.
struct CacheEntry {
    /// In its JSON form; null for an entry that holds nothing.
    LooseValue Object{};
    CacheMetadata Metadata{};
    /// When it was last saved or loaded.
    DateTime Timestamp{};
    std::optional<DateTime> LastCycleTimestamp{};
};

}  // namespace OvrinNet
