#pragma once

#include <cstdint>

#include "serialization/tokens/SizeHint.h"

namespace Ovrin {

class ITokenizerReader;
class ITokenizerWriter;
class Record;
class SerializerContext;

/// What can be done with the values of one C++ type by whoever doesn't know that type. `ValueTypeOf<T>` is
/// the one of T. The work is done by a few classes that serve many types each; only what needs the type
/// itself is made for each of them, which keeps the build of the data model short.
class ValueType {
public:
    /// Replaces the value by the next one of the document.
    virtual void Read(ITokenizerReader& reader, void* value) const = 0;
    virtual void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const = 0;

    /// By content: lists, sets and maps through their items, shared records through the records. A list, set
    /// or map inside another one counts by identity.
    virtual bool Equals(const void* left, const void* right) const = 0;
    virtual std::int32_t GetHashCode(const void* value) const = 0;

    /// Pointers and optional values may be absent.
    virtual bool IsAbsent(const void*) const { return false; }

    /// Lists, sets and maps are left out of documents while they are empty.
    virtual bool IsContainer() const { return false; }
    virtual bool IsEmpty(const void*) const { return false; }

    /// For pointers to records: whether that record may stand here.
    virtual bool Accepts(const Record&) const { return false; }

    /// What the values consist of, if that is a type of its own; of a map, its values.
    virtual const ValueType* Item() const { return nullptr; }

    virtual ::Ovrin::SizeHint SizeHint() const { return ::Ovrin::SizeHint::Large; }

protected:
    ~ValueType() = default;
};

}  // namespace Ovrin
