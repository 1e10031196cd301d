#pragma once

#include <atomic>
#include <bitset>
#include <cstddef>
#include <memory>
#include <span>
#include <string_view>

#include "serialization/records/Record.h"
#include "serialization/records/RecordFactory.h"
#include "serialization/records/RecordField.h"
#include "serialization/records/TypeDescriptor.h"

namespace Ovrin {

/// Some of a record's fields, by their places in its type.
using FieldSet = std::bitset<128>;

enum class RecordEquality : std::uint8_t { ByValue, ByIdentity };

struct RecordTraits {
    RecordEquality Equality = RecordEquality::ByValue;
    /// There is a single record of the class, which everybody shares.
    bool ExistsOnce = false;
    /// The only field, a text, stands for the record where it is a map key.
    bool IsMapKey = false;
};

/// All there is to know about one record class. The class holds it as its static member `WireType`.
class RecordType : public TypeDescriptor {
public:
    /// The inherited fields come first.
    constexpr RecordType(std::uint16_t prefixId, std::string_view prefixKey, std::uint16_t id,
                         std::string_view key, std::string_view fullName, const RecordFactory& factory,
                         RecordTraits traits, std::span<const RecordField> fields)
        : TypeDescriptor{TypeKind::Record, prefixId, id, prefixKey, key, fullName},
          _factory(factory),
          _traits(traits),
          _fields(fields) {
        if (fields.size() > FieldSet().size()) throw "The record has more fields than a FieldSet can hold.";
        for (const RecordField& field : fields) {
            if (field.Check.IsThere && field.Check.Type != field.Type) throw "The check is for another type.";
            _hasChecks = _hasChecks || field.Check.IsThere;
        }
    }

    std::span<const RecordField> Fields() const noexcept { return _fields; }
    const RecordTraits& Traits() const noexcept { return _traits; }

    /// The fields that every document has to hold.
    const FieldSet& NeededFields() const { return GetFacts().NeededFields; }
    /// Those among them that every record has a value for: all but pointers.
    const FieldSet& CertainFields() const { return GetFacts().CertainFields; }
    /// Some members have to keep to more than being there.
    bool HasChecks() const noexcept { return _hasChecks; }

    std::shared_ptr<Record> Create() const;
    /// A record as it is before anybody fills it: its members have their default values.
    const Record& Prototype() const { return *GetFacts().Prototype; }

    /// The field with that key or id, or null.
    const RecordField* FindField(std::string_view key) const noexcept;
    const RecordField* FindField(std::uint16_t id) const noexcept;
    /// The same for a field that has to be there.
    const RecordField& GetField(std::string_view key) const;
    const RecordField& GetField(std::uint16_t id) const;

private:
    /// What is found out when the type is first used.
    struct Facts {
        std::shared_ptr<Record> Prototype;
        FieldSet NeededFields;
        FieldSet CertainFields;
    };
    const Facts& GetFacts() const {
        const Facts* facts = _facts.load(std::memory_order_acquire);
        return facts ? *facts : FindFacts();
    }
    const Facts& FindFacts() const;

    RecordFactory _factory;
    RecordTraits _traits;
    std::span<const RecordField> _fields;
    bool _hasChecks = false;
    mutable std::atomic<const Facts*> _facts{nullptr};
};

/// The one record of a class that has no fields.
template <class T>
std::shared_ptr<const T> InstanceOf() {
    return std::static_pointer_cast<const T>(T::WireType.Create());
}

}  // namespace Ovrin
