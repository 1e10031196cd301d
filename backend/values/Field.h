#pragma once

#include <string_view>
#include <typeinfo>
#include <vector>

#include "serialization/loose/LooseValue.h"

namespace OvrinNet {

/// How a message stands in a tree of values.
enum class Dialect {
    /// For the game server: keys are sorted, dates are numbers, and what is required has to be there.
    Wire,
    /// For web services and files: keys stand as declared and are found in any case, dates are texts.
    Json,
    /// JSON with stars in place of every secret.
    Log
};

template <class T>
struct ValueConverter;

/// One member of a message with its key. A message is a struct that lists them:
///
///     struct CommandInfo {
///         std::string Key;
///         std::optional<std::int64_t> NextCallTime;
///
///         FieldTable Fields() { return {{"k", Key}, {"nt", NextCallTime, Field::Optional}}; }
///     };
///
/// `ValueConverter.h` tells which types a member may have.
class Field {
public:
    /// Left out when it has no value, and not missed when it doesn't come.
    static constexpr unsigned Optional = 1;
    /// Never printed.
    static constexpr unsigned Secret = 2;
    /// An enumeration that stands in JSON as its number although it has wire texts.
    static constexpr unsigned AsNumber = 4;

    template <class T>
    Field(std::string_view key, T& member, unsigned flags = 0)
        : _key(key), _member(&member), _access(&AccessTo<T>), _flags(flags) {}

    std::string_view Key() const noexcept { return _key; }
    bool Has(unsigned flag) const noexcept { return _flags & flag; }
    const std::type_info& Type() const noexcept { return *_access->Type; }

    LooseValue Get(Dialect dialect) const { return _access->Get(_member, dialect, _flags); }
    /// Moves texts and lists out of the value.
    void Set(LooseValue& value, Dialect dialect) const { _access->Set(_member, value, dialect); }

private:
    struct Access {
        const std::type_info* Type;
        LooseValue (*Get)(const void* member, Dialect dialect, unsigned flags);
        void (*Set)(void* member, LooseValue& value, Dialect dialect);
    };

    template <class T>
    static constexpr Access AccessTo{&typeid(T),
                                     [](const void* member, Dialect dialect, unsigned flags) {
                                         return ValueConverter<T>::Write(*static_cast<const T*>(member),
                                                                         dialect, flags);
                                     },
                                     [](void* member, LooseValue& value, Dialect dialect) {
                                         ValueConverter<T>::Read(*static_cast<T*>(member), value, dialect);
                                     }};

    std::string_view _key;
    void* _member;
    const Access* _access;
    unsigned _flags;
};

using FieldTable = std::vector<Field>;

/// For a message that adds to another: `return Base::Fields() + FieldTable{{"t", TargetId}};`
FieldTable operator+(FieldTable fields, const FieldTable& more);

/// The members as a map. On the wire, one that is required and absent is a
/// `MissingNonOptionalParameterException`, which names the type of the message.
LooseMap WriteFields(FieldTable fields, Dialect dialect, const std::type_info& message);

/// Sets the members whose keys the map has, and leaves the others as they are. Returns the keys of the
/// required ones among those. A value that doesn't fit its member is a `TypeMismatchException`.
std::vector<std::string_view> ReadFields(FieldTable fields, LooseMap& map, Dialect dialect);

}  // namespace OvrinNet
