/*
 * Gives tokens the names that error messages show.
 */
#include "serialization/json/JsonToken.h"

#include <cstddef>

namespace Ovrin {

// The names have to stand in the order of the enumerators, which index them: Float is 5 and finds
// the sixth.
std::string_view ToString(JsonToken token) noexcept {
    constexpr std::string_view names[] = {"None",    "StartObject", "StartArray", "PropertyName",
                                          "Integer", "Float",       "String",     "Boolean",
                                          "Null",    "EndObject",   "EndArray",   "Bytes"};
    return names[static_cast<std::size_t>(token)];
}

}  // namespace Ovrin
