#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

enum class TypeKind : std::uint8_t { Record, Enum, Plain };

/// How a type is named in documents that tell a value's type: by numbers in the binary form, by keys in the
/// JSON forms. A prefix is shared by a family of types.
struct TypeDescriptor {
    TypeKind Kind;
    std::uint16_t PrefixId;
    std::uint16_t Id;
    std::string_view PrefixKey;
    std::string_view Key;
    std::string_view FullName;  // as messages show it

    /// The prefix key, a dot and the key; just the key where there is no prefix.
    std::string Tag() const;
    void AppendTag(std::string& text) const;
};

}  // namespace Ovrin
