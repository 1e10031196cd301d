/*
 * Handles a member of an enumeration as its bare 32-bit number in memory, and as a member that the
 * `EnumType` knows when it is read or written.
 */
#include "serialization/values/EnumValueType.h"

#include <cstring>

#include "serialization/records/EnumType.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/ITokenizerWriter.h"

namespace Ovrin {
namespace {

// Copies the bytes because the storage may be declared as an enumeration type of its own; it has
// to hold at least four bytes.
std::uint32_t NumberOf(const void* value) noexcept {
    std::uint32_t number;
    std::memcpy(&number, value, sizeof number);
    return number;
}

}  // namespace

void EnumValueType::Read(ITokenizerReader& reader, void* value) const {
    std::memcpy(value, &reader.ReadEnum(_type()).Value, sizeof(std::uint32_t));
}

void EnumValueType::Write(SerializerContext&, ITokenizerWriter& writer, const void* value) const {
    // The number alone doesn't say which member it is, so the enumeration looks it up first.
    writer.WriteEnum(_type().GetValue(NumberOf(value)));
}

bool EnumValueType::Equals(const void* left, const void* right) const {
    return NumberOf(left) == NumberOf(right);
}

std::int32_t EnumValueType::GetHashCode(const void* value) const {
    return static_cast<std::int32_t>(NumberOf(value));
}

}  // namespace Ovrin
