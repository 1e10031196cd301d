/*
 * Passes reads and writes on to the type of the container behind a `std::shared_ptr`, while
 * equality and hash use nothing but its address.
 */
#include "serialization/values/SharedContainerType.h"

#include <functional>

#include "core/errors/Errors.h"
#include "serialization/SerializerContext.h"
#include "serialization/equality/HashCode.h"

namespace Ovrin {

void SharedContainerType::Read(ITokenizerReader& reader, void* value) const {
    // The new container is in the pointer before it is filled. Other holders of the old one see no
    // change, but a failed read leaves a partly filled one here.
    _container.Read(reader, _access.Renew(value));
}

void SharedContainerType::Write(SerializerContext& context, ITokenizerWriter& writer,
                                const void* value) const {
    const void* container = _access.Get(value);
    ThrowIfNull(container, "value");
    const SerializerContext::Visit visit(context, container);
    _container.Write(context, writer, container);
}

bool SharedContainerType::Equals(const void* left, const void* right) const {
    return _access.Get(left) == _access.Get(right);
}

std::int32_t SharedContainerType::GetHashCode(const void* value) const {
    const void* container = _access.Get(value);
    // Null hashes to 0, and the same container gives the same hash, which agrees with `Equals`.
    return container ? HashCode::Fold(std::hash<const void*>()(container)) : 0;
}

}  // namespace Ovrin
