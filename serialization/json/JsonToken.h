#pragma once

#include <cstdint>
#include <string_view>

#include "core/Namespaces.h"

namespace Ovrin {

/// The kinds of tokens that JSON text consists of, as messages name them.
enum class JsonToken : std::uint8_t {
    None,  // the end of the text
    StartObject,
    StartArray,
    PropertyName,
    Integer,
    Float,
    String,
    Boolean,
    Null,
    EndObject,
    EndArray,
    Bytes  // never there: in text, bytes are strings
};

std::string_view ToString(JsonToken token) noexcept;

}  // namespace Ovrin
