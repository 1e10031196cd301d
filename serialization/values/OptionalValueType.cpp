/*
 * Passes the work on to the `ValueType` of the content, and settles the absent case itself: it can
 * be compared and hashed, but not written.
 */
#include "serialization/values/OptionalValueType.h"

#include "core/errors/Errors.h"

namespace Ovrin {

void OptionalValueType::Read(ITokenizerReader& reader, void* value) const {
    _item.Read(reader, _access.Emplace(value));
}

void OptionalValueType::Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const {
    const void* content = _access.Get(value);
    // Absence has no token here, so callers have to test `IsAbsent` before they write.
    ThrowIfNull(content, "value");
    _item.Write(context, writer, content);
}

bool OptionalValueType::Equals(const void* left, const void* right) const {
    const void* leftContent = _access.Get(left);
    const void* rightContent = _access.Get(right);
    // If either is absent, the pointers are equal only when both are null.
    return leftContent && rightContent ? _item.Equals(leftContent, rightContent)
                                       : leftContent == rightContent;
}

std::int32_t OptionalValueType::GetHashCode(const void* value) const {
    const void* content = _access.Get(value);
    // A present value may hash to 0 as well; `Equals` tells the two apart.
    return content ? _item.GetHashCode(content) : 0;
}

}  // namespace Ovrin
