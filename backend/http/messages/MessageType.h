#pragma once

#include <typeinfo>

#include "backend/storage/cache/CacheKey.h"

namespace OvrinNet {

/// What the code that handles messages in their JSON form has to know of the struct behind one.
struct MessageType {
    const std::type_info& Type;
    /// Also checks that a value can be read as the struct.
    const CacheKey& Key;
    /// A response that says `NullablePayloadData` may be missing from its envelope.
    bool IsNullableData;
};

template <class T>
const MessageType& MessageTypeOf() {
    static const MessageType type{typeid(T), TypeCacheKey<T>(), requires {T::NullablePayloadData;
}
};  // namespace OvrinNet
return type;
}

}  // namespace OvrinNet
