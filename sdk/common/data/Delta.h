#pragma once

#include "serialization/loose/LooseValue.h"

// A delta is a flat list of changes: [path, value] stores, [path] deletes or cuts off a list, and
// [path + "<<", value] appends. Keys may hold full stops, but no brackets or backslashes.

namespace Talvera::Data {

/// Numbers that aren't finite are left out.
LooseList GetDelta(const LooseMap& from, const LooseMap& to);
/// What is no delta is a `DataError`.
LooseMap ApplyDelta(LooseMap tree, const LooseList& delta);

bool IsDelta(const LooseList& list);
/// The paths of a delta, or the keys of a map.
std::vector<std::string> GetKeys(const LooseValue& value);

}  // namespace Talvera::Data
