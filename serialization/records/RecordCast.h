#pragma once

#include <memory>

#include "serialization/records/Record.h"

namespace Ovrin {

/// The record as a T, or null if it is none. Concrete classes are told by their type, which is far quicker
/// than `dynamic_cast`.
template <class T, class U>
const T* RecordCast(const U* record) noexcept {
    if constexpr (requires { T::WireType; }) {
        return record && &record->GetRecordType() == &T::WireType ? static_cast<const T*>(record) : nullptr;
    } else {
        return dynamic_cast<const T*>(record);
    }
}

template <class T, class U>
std::shared_ptr<const T> RecordCast(const std::shared_ptr<U>& record) noexcept {
    const T* cast = RecordCast<T>(static_cast<const U*>(record.get()));
    return cast ? std::shared_ptr<const T>(record, cast) : nullptr;
}

template <class T, class U>
bool Is(const U& record) noexcept {
    return RecordCast<T>(&record);
}

}  // namespace Ovrin
