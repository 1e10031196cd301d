#pragma once

#include <cstdint>

#include "serialization/tokens/SizeHint.h"

namespace Ovrin {

class ITokenizerReader;
class ITokenizerWriter;
class Record;
class SerializerContext;

/// What can be done with the values of one C++ type by whoever doesn't know that type. `ValueTypeOf<T>` is
/// the one of T.
struct ValueType {
    void (*Read)(ITokenizerReader& reader, void* value);
    void (*Write)(SerializerContext& context, ITokenizerWriter& writer, const void* value);
    bool (*Equals)(const void* left, const void* right);
    std::int32_t (*GetHashCode)(const void* value);

    /// Pointers and optional values may be absent.
    bool CanBeAbsent = false;
    bool (*IsAbsent)(const void* value) = nullptr;

    /// Lists, sets and maps may be empty.
    bool IsContainer = false;
    bool (*IsEmpty)(const void* value) = nullptr;

    /// For pointers to records: whether that record may stand here.
    bool (*Accepts)(const Record& record) = nullptr;

    /// What lists, sets and maps are made of.
    const ValueType* Key = nullptr;
    const ValueType* Item = nullptr;

    ::Ovrin::SizeHint SizeHint = ::Ovrin::SizeHint::Large;
};

}  // namespace Ovrin
