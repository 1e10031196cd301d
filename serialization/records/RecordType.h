#pragma once

#include <atomic>
#include <cstddef>
#include <memory>
#include <span>
#include <string_view>

#include "serialization/records/FieldSet.h"
#include "serialization/records/Record.h"
#include "serialization/records/RecordField.h"
#include "serialization/records/TypeDescriptor.h"

namespace Ovrin {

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
    using Factory = std::shared_ptr<Record> (*)();

    /// The inherited fields come first.
    constexpr RecordType(std::uint16_t prefixId, std::string_view prefixKey, std::uint16_t id,
                         std::string_view key, std::string_view fullName, Factory create, RecordTraits traits,
                         std::span<const RecordField> fields)
        : TypeDescriptor{TypeKind::Record, prefixId, id, prefixKey, key, fullName},
          _create(create),
          _traits(traits),
          _fields(fields) {
        for (std::size_t i = 0; i < fields.size(); ++i) {
            if (fields[i].Presence == Presence::Required && !fields[i].Type->IsContainer) _needed.Add(i);
            if (fields[i].Presence == Presence::Optional && !fields[i].Type->CanBeAbsent) {
                throw "An optional member has to be able to be absent.";
            }
            if (fields[i].Check.IsThere && fields[i].Check.Type != fields[i].Type) {
                throw "The check is for members of another type.";
            }
            _hasChecks = _hasChecks || fields[i].Check.IsThere;
        }
    }

    std::span<const RecordField> Fields() const noexcept { return _fields; }
    const RecordTraits& Traits() const noexcept { return _traits; }

    /// The fields that every document has to hold.
    const FieldSet& NeededFields() const noexcept { return _needed; }
    /// Some members have to keep to more than being there.
    bool HasChecks() const noexcept { return _hasChecks; }

    std::shared_ptr<Record> Create() const { return _traits.ExistsOnce ? Untouched() : _create(); }
    /// A record as it is before anybody fills it: its members have their default values.
    const Record& Prototype() const { return *Untouched(); }

    /// The field with that key or id, or null. `expected` is the one that most likely has it.
    const RecordField* FindField(std::string_view key, const RecordField* expected) const noexcept;
    const RecordField* FindField(std::uint16_t id, const RecordField* expected) const noexcept;

private:
    const std::shared_ptr<Record>& Untouched() const;

    Factory _create;
    RecordTraits _traits;
    std::span<const RecordField> _fields;
    FieldSet _needed;
    bool _hasChecks = false;
    mutable std::atomic<const std::shared_ptr<Record>*> _untouched{nullptr};
};

}  // namespace Ovrin
