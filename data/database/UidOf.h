/*
 * Reads uids without copying them, so a result is valid only while its record or reference lives
 * unchanged.
 */
#pragma once

#include <optional>
#include <string>

#include "data/BaseData.h"
#include "data/DataReference.h"
#include "support/collections/Empty.h"

namespace Havrel {

/// Empty where there is none.
inline const std::string& UidOf(const BaseData& record) { return OrEmpty(record.Uid); }

inline const std::string& UidOf(const std::optional<DataReference>& reference) {
    if (reference) return reference->Uid;
    return Empty;
}
// Rejects temporaries at compile time, since the returned reference could outlast the uid inside
// them.
const std::string& UidOf(std::optional<DataReference>&&) = delete;

}  // namespace Havrel
