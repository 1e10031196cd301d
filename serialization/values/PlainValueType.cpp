/*
 * Implements the values that take one token by binding each C++ type to a pair of reader and
 * writer methods. `TokenOf` holds that pair as member pointers, and the macro at the end fills it
 * in and instantiates the class. The template bodies live here, so a type works only if it has an
 * entry in that list.
 */
#include "serialization/values/PlainValueType.h"

#include <functional>
#include <string_view>
#include <type_traits>

#include "serialization/equality/HashCode.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/tokens/ITokenizerWriter.h"
#include "support/text/Text.h"

namespace Ovrin {
/// The token that a type travels as.
template <class T>
struct TokenOf;

// Calling through the member pointer still dispatches virtually, so the concrete reader's method
// runs.
template <class T>
void PlainValueType<T>::Read(ITokenizerReader& reader, void* value) const {
    *static_cast<T*>(value) = (reader.*TokenOf<T>::Read)();
}

template <class T>
void PlainValueType<T>::Write(SerializerContext&, ITokenizerWriter& writer, const void* value) const {
    (writer.*TokenOf<T>::Write)(*static_cast<const T*>(value));
}

template <class T>
bool PlainValueType<T>::Equals(const void* left, const void* right) const {
    return *static_cast<const T*>(left) == *static_cast<const T*>(right);
}

template <class T>
std::int32_t PlainValueType<T>::GetHashCode(const void* value) const {
    const T& content = *static_cast<const T*>(value);
    // The standard library has no `std::hash` for a vector of bytes, so its content is hashed as
    // text.
    if constexpr (std::is_same_v<T, std::vector<std::byte>>) {
        return HashCode::Fold(std::hash<std::string_view>()(AsText(content)));
    } else if constexpr (std::is_integral_v<T> && sizeof(T) <= sizeof(std::int32_t)) {
        // Integers of up to 32 bits are their own hash. The cast may wrap: a `std::uint32_t` of
        // 4294967295 gives -1.
        return static_cast<std::int32_t>(content);
    } else {
        // `std::hash` gives a `std::size_t`, which has to be brought down to 32 bits.
        return HashCode::Fold(std::hash<T>()(content));
    }
}

template <class T>
SizeHint PlainValueType<T>::SizeHint() const {
    // Strings and byte vectors aren't trivially copyable, so they count as `Large` even when they
    // are short.
    return std::is_trivially_copyable_v<T> ? ::Ovrin::SizeHint::Small : ::Ovrin::SizeHint::Large;
}

// The specialization has to precede the instantiation, which compiles the `Read` and `Write` that
// use it. `PLAIN_VALUE(std::int8_t, SByte)` binds `ReadSByte` and `WriteSByte`.
#define PLAIN_VALUE(T, Name)                                          \
    template <>                                                       \
    struct TokenOf<T> {                                               \
        static constexpr auto Read = &ITokenizerReader::Read##Name;   \
        static constexpr auto Write = &ITokenizerWriter::Write##Name; \
    };                                                                \
    template class PlainValueType<T>;
// The types have to match the header's list: one declared there but not instantiated here would
// fail to link.
PLAIN_VALUE(bool, Boolean)
PLAIN_VALUE(std::int8_t, SByte)
PLAIN_VALUE(std::uint8_t, Byte)
PLAIN_VALUE(std::int16_t, Short)
PLAIN_VALUE(std::uint16_t, UShort)
PLAIN_VALUE(std::int32_t, Int)
PLAIN_VALUE(std::uint32_t, UInt)
PLAIN_VALUE(std::int64_t, Long)
PLAIN_VALUE(std::uint64_t, ULong)
PLAIN_VALUE(float, Float)
PLAIN_VALUE(double, Double)
PLAIN_VALUE(char16_t, Char)
PLAIN_VALUE(Guid, Guid)
PLAIN_VALUE(std::string, String)
PLAIN_VALUE(std::vector<std::byte>, ByteArray)
#undef PLAIN_VALUE

}  // namespace Ovrin
