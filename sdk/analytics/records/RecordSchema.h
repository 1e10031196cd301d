#pragma once

#include <span>
#include <string_view>

#include "core/Namespaces.h"

// The records have a namespace of their own, which is not to be opened: the game has types of the same names.
namespace Talvera::Events {

class AvroEncoder;

/// What the collector knows a kind of record by.
struct RecordSchema {
    std::string_view Name;
    /// 0, and as a rule no subject, for a record that is only sent inside others.
    int Id;
    std::string_view Subject;
    /// The Avro schema, as JSON.
    std::string_view Text;
};

std::span<const RecordSchema* const> AllSchemas() noexcept;

/// One of the structs that are made from `sdk/analytics/schema/`.
template <class T>
concept AvroRecord = requires(const T& record, AvroEncoder& encoder) {
    record.Encode(encoder);
};

}  // namespace Talvera::Events
