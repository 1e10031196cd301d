#pragma once

#include "backend/values/Values.h"
#include "support/collections/Empty.h"

namespace OvrinNet {

/// The stamp of an entry: under which versions it was saved.
struct CacheMetadata {
    /// An absent version and an empty one are the same.
    bool DataVersionEquals(const CacheMetadata& other) const {
        return OrEmpty(DataVersion) == OrEmpty(other.DataVersion);
    }

    std::string GameVersion;
    std::optional<std::string> DataVersion;
    int FormatVersion = 0;

    FieldTable Fields() {
        return {{"GameVersion", GameVersion}, {"DataVersion", DataVersion}, {"FormatVersion", FormatVersion}};
    }
};

}  // namespace OvrinNet
