#pragma once

#include <memory>

#include "serialization/values/ValueType.h"

namespace Ovrin {

class RecordType;

/// Shared records: a `std::shared_ptr` to one class, or to a union, of which documents then name the class.
class RecordPointerType final : public ValueType {
public:
    struct Access {
        const Record* (*Get)(const void* pointer);
        void (*Set)(void* pointer, std::shared_ptr<Record>&& record);
        bool (*Accepts)(const Record& record);
    };

    /// `type` is null for a union.
    constexpr RecordPointerType(const RecordType* type, Access access) : _type(type), _access(access) {}

    void Read(ITokenizerReader& reader, void* value) const override;
    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override;
    bool Equals(const void* left, const void* right) const override;
    std::int32_t GetHashCode(const void* value) const override;
    bool IsAbsent(const void* value) const override { return !_access.Get(value); }
    bool Accepts(const Record& record) const override { return _access.Accepts(record); }

private:
    const RecordType* _type;
    Access _access;
};

}  // namespace Ovrin
