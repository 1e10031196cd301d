#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "core/Namespaces.h"
#include "serialization/values/ValueType.h"

namespace Ovrin {

class Record;

/// When a field is left out of a document, and what its absence means to the reader.
enum class Presence : std::uint8_t {
    Optional,  // left out when the member is empty
    Required,  // always there; a list, set or map may be left out while it holds nothing
    Default    // left out while the member has the value that a new record gives it
};

/// What a member's value has to keep to, beyond being there.
struct FieldCheck {
    bool IsThere = false;
    bool (*Accepts)(const void* member) = nullptr;
    const ValueType* Type = nullptr;
};

/// One member of a record class, with its names in documents.
struct RecordField {
    std::uint16_t Id;
    std::string_view Key;
    std::string_view Member;
    std::size_t Offset;
    const ValueType* Type;
    ::Ovrin::Presence Presence;
    FieldCheck Check{};

    void* In(Record& record) const noexcept { return reinterpret_cast<std::byte*>(&record) + Offset; }
    const void* In(const Record& record) const noexcept {
        return reinterpret_cast<const std::byte*>(&record) + Offset;
    }
};

}  // namespace Ovrin
