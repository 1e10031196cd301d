#pragma once

#include <iosfwd>
#include <string>
#include <string_view>

#include "serialization/loose/LooseValue.h"

namespace Ovrin {

class JsonReader;
class JsonWriter;

/// Reads a whole JSON text. Integers come as `std::int64_t`, all other numbers and integers too large for
/// that as `double`. Of two properties with one name the later counts. Throws as `JsonReader` does.
LooseValue ParseJson(std::string_view text);
/// The same for the reader's next value.
LooseValue ReadLooseValue(JsonReader& reader);

/// Compact JSON. Bytes are written as Base64.
std::string ToJson(const LooseValue& value);
void WriteLooseValue(JsonWriter& writer, const LooseValue& value);

/// For people to read: a line for each entry, two blanks for each level.
std::string ToIndentedJson(const LooseValue& value);

std::ostream& operator<<(std::ostream& stream, const LooseValue& value);

}  // namespace Ovrin
