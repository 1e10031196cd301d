#pragma once

#include "serialization/values/ValueType.h"

namespace Ovrin {

/// Lists, sets and maps inside others: a `std::shared_ptr` to one that doesn't change any more. They are
/// equal when they are the same one.
class SharedContainerType final : public ValueType {
public:
    struct Access {
        const void* (*Get)(const void* pointer);
        void* (*Renew)(void* pointer);  // the new container
    };

    constexpr SharedContainerType(const ValueType& container, Access access)
        : _container(container), _access(access) {}

    void Read(ITokenizerReader& reader, void* value) const override;
    void Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const override;
    bool Equals(const void* left, const void* right) const override;
    std::int32_t GetHashCode(const void* value) const override;
    bool IsAbsent(const void* value) const override { return !_access.Get(value); }
    const ValueType* Item() const override { return &_container; }

private:
    const ValueType& _container;
    Access _access;
};

}  // namespace Ovrin
