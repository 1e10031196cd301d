#pragma once

#include <concepts>
#include <cstddef>
#include <new>

#include "serialization/records/FieldChecks.h"
#include "serialization/records/RecordType.h"
#include "serialization/values/ValueTypeOf.h"

// What it takes to describe a record class. Its first base is `Record` or another class of records; more
// bases may follow. Its header:
//
//     struct Wallet : Record {
//         std::string Owner;
//         std::int32_t Gems = 5;
//         std::optional<std::string> Note;
//
//         static const RecordType WireType;
//         const RecordType& GetRecordType() const noexcept override;
//     };
//
// And its source:
//
//     constexpr RecordField WalletFields[]{
//         RECORD_FIELD(Wallet, 0, "owner", Owner, Required, CheckedBy<NotBlank>),
//         RECORD_FIELD(Wallet, 1, "gems", Gems, Default),
//         RECORD_FIELD(Wallet, 4, "note", Note, Optional),
//     };
//     constinit const RecordType Wallet::WireType(100, "havrel", 17, "Wallet", "Havrel.Wallet",
//                                                 CreateRecord<Wallet>, {}, WalletFields);
//     const RecordType& Wallet::GetRecordType() const noexcept { return WireType; }

#define RECORD_FIELD(Class, Id, Key, Member, WhenAbsent, ...)                                      \
    ::Ovrin::RecordField {                                                                         \
        Id, Key, #Member, offsetof(Class, Member), &::Ovrin::ValueTypeOf<decltype(Class::Member)>, \
            ::Ovrin::Presence::WhenAbsent __VA_OPT__(, ) __VA_ARGS__                               \
    }

namespace Ovrin {

template <std::derived_from<Record> T>
inline constexpr RecordFactory CreateRecord{sizeof(T),
                                            [](void* memory) -> Record* { return new (memory) T(); }};

}  // namespace Ovrin
