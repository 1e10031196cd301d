/*
 * Declares the `ValueType` for types that take one token, and a compile-time test for which types
 * those are. The method bodies are in the source file, so both files need an entry for a type.
 */
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "serialization/values/ValueType.h"
#include "support/bytes/Guid.h"

namespace Ovrin {

/// Values that are a single token.
template <class T>
class PlainValueType final : public ValueType {
public:
    void Read(ITokenizerReader& reader, void* value) const override;
    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override;
    bool Equals(const void* left, const void* right) const override;
    std::int32_t GetHashCode(const void* value) const override;
    ::Ovrin::SizeHint SizeHint() const override;
};

// Stays false for a type without an entry below.
template <class T>
inline constexpr bool IsPlainValue = false;

// `extern template` tells including files to rely on the instantiation in the source file. The
// flag is set in the same step, so the two can't drift apart.
#define PLAIN_VALUE(T)                       \
    extern template class PlainValueType<T>; \
    template <>                              \
    inline constexpr bool IsPlainValue<T> = true;
PLAIN_VALUE(bool)
PLAIN_VALUE(std::int8_t)
PLAIN_VALUE(std::uint8_t)
PLAIN_VALUE(std::int16_t)
PLAIN_VALUE(std::uint16_t)
PLAIN_VALUE(std::int32_t)
PLAIN_VALUE(std::uint32_t)
PLAIN_VALUE(std::int64_t)
PLAIN_VALUE(std::uint64_t)
PLAIN_VALUE(float)
PLAIN_VALUE(double)
PLAIN_VALUE(char16_t)
PLAIN_VALUE(Guid)
PLAIN_VALUE(std::string)
PLAIN_VALUE(std::vector<std::byte>)
#undef PLAIN_VALUE

}  // namespace Ovrin
