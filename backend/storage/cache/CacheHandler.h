#pragma once

#include <functional>

#include "backend/storage/cache/CacheBehavior.h"
#include "backend/storage/cache/CacheMetadata.h"

namespace OvrinNet {

/// Governs the entry of one key: how it is kept, and which stamps are to be trusted.
struct CacheHandler {
    CacheMetadata Metadata(std::string gameVersion) const;
    bool IsValid(const CacheMetadata& stored, std::string gameVersion) const;

    CacheBehavior Behavior{};
    /// Asked anew each time, as it may change while the game runs.
    std::function<std::optional<std::string>()> DataVersion{};
    int FormatVersion = 0;
    bool SurvivesGameUpdates = false;
    std::function<bool(const CacheMetadata&)> Validation{};
};

}  // namespace OvrinNet
