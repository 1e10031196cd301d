#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "serialization/loose/LooseValue.h"

// The game server's encoding of values: a byte for the type, then the content, numbers and counts with their
// most significant byte first.

namespace OvrinNet {

enum class DataType : std::uint8_t {
    Null = 0,
    Bool = 1,
    Byte = 2,
    Short = 3,
    Int = 4,
    Long = 5,
    UtfString = 8,
    Array = 17,
    Object = 18
};

// What a peer may make the client build. Real messages stay far below.
inline constexpr int MostValueLevels = 64;
inline constexpr int MostValues = 1'000'000;

/// Appends the value. Bytes stand for an object that is encoded already; floating numbers, which the encoding
/// doesn't have, become empty objects. A text, list or map beyond 65,535 is an `ArgumentOutOfRangeException`.
void EncodeValue(const LooseValue& value, std::vector<std::byte>& output);

/// The value at the front of the bytes. Throws an `UnsupportedDataTypeException` for an unknown type, an
/// `IOException` when the bytes end too early and an `InvalidDataException` beyond the limits above.
LooseValue DecodeValue(std::span<const std::byte> bytes);

/// Cuts a text of any length, between characters, into pieces that the encoding can hold.
std::vector<std::string> CutIntoWireTexts(std::string_view text);

}  // namespace OvrinNet
