/*
 * Compares, hashes, reads and writes values that carry their own type, choosing the way by the
 * index of the variant's alternative. Index 0 is a record, the last one is an enumeration member,
 * and those between go to the `ValueType` of the plain type in question. In a document such a
 * value is a union: its type comes first, and on reading that type decides which alternative gets
 * filled.
 */
#include "serialization/values/AnyValue.h"

#include <array>
#include <utility>

#include "serialization/SerializerRegistry.h"
#include "serialization/equality/EqualityHelper.h"
#include "serialization/records/RecordFields.h"
#include "serialization/records/RecordType.h"
#include "serialization/values/PlainTypes.h"

namespace Ovrin {
namespace {

// Alternative 0 is the record, so the plain type with id n is alternative n + 1. With 14 plain
// types, ids 0 to 13 take alternatives 1 to 14 and the enumeration member is 15.
constexpr std::size_t EnumIndex = std::size(PlainTypes) + 1;

/// The operations of the alternatives that plain types name.
template <std::size_t... Ids>
constexpr std::array<const ValueType*, sizeof...(Ids)> MakePlainValueTypes(std::index_sequence<Ids...>) {
    return {&ValueTypeOf<std::variant_alternative_t<Ids + 1, AnyValue::variant>>...};
}
constexpr auto PlainValueTypes = MakePlainValueTypes(std::make_index_sequence<std::size(PlainTypes)>());

template <std::size_t... Ids>
void* EmplacePlain(AnyValue& value, std::size_t id, std::index_sequence<Ids...>) {
    // `emplace` needs its index at compile time, so the fold compares the id with each candidate
    // and emplaces the one that matches: id 3, "int", creates alternative 4. An id outside the
    // table would leave the value as it was and give null.
    void* content = nullptr;
    ((id == Ids ? void(content = &value.emplace<Ids + 1>()) : void()), ...);
    return content;
}

// Points into the variant itself, so the result holds only until another alternative is set.
const void* ContentOf(const AnyValue& value) {
    return std::visit([](const auto& content) -> const void* { return &content; }, value);
}

}  // namespace

bool operator==(const AnyValue& left, const AnyValue& right) {
    // Values of different types are never equal: an `int` 1 differs from a `long` 1. This also has
    // to come first because the `std::get` calls below would throw if the right side held another
    // alternative.
    if (left.index() != right.index()) return false;
    if (const auto* member = std::get_if<EnumIndex>(&left)) return *member == std::get<EnumIndex>(right);
    if (const auto* record = std::get_if<0>(&left))
        return EqualityHelper::Equals(*record, std::get<0>(right));
    return PlainValueTypes[left.index() - 1]->Equals(ContentOf(left), ContentOf(right));
}

bool AnyValueType::Equals(const void* left, const void* right) const {
    return *static_cast<const AnyValue*>(left) == *static_cast<const AnyValue*>(right);
}

std::int32_t AnyValueType::GetHashCode(const void* value) const {
    return static_cast<std::int32_t>(std::hash<AnyValue>()(*static_cast<const AnyValue*>(value)));
}

void AnyValueType::Read(ITokenizerReader& reader, void* value) const {
    auto& any = *static_cast<AnyValue*>(value);
    reader.BeginReadUnion();
    // The type has to be read before the value, as nothing else tells which alternative to create.
    const TypeDescriptor& type = reader.MoveToUnionData();
    switch (type.Kind) {
        case TypeKind::Record:
            any = ReadRecord(reader, static_cast<const RecordType&>(type));
            break;
        case TypeKind::Enum: {
            const auto& enumType = static_cast<const EnumType&>(type);
            any = AnyEnumValue{&enumType, &reader.ReadEnum(enumType)};
            break;
        }
        case TypeKind::Plain: {
            void* content = EmplacePlain(any, type.Id, std::make_index_sequence<std::size(PlainTypes)>());
            // Fills the new alternative in place; the type's id indexes this table directly,
            // without the shift by one.
            PlainValueTypes[type.Id]->Read(reader, content);
            break;
        }
    }
    reader.EndReadUnion();
}

void AnyValueType::Write(SerializerContext& context, ITokenizerWriter& writer, const void* value) const {
    const auto& any = *static_cast<const AnyValue*>(value);
    // Leaves early because the `EndWriteUnion` at the bottom belongs to the two branches that
    // begin the union here.
    if (const auto* record = std::get_if<0>(&any)) {
        WriteUnion(context, writer, record->get());
        return;
    }
    if (const auto* member = std::get_if<EnumIndex>(&any)) {
        writer.BeginWriteUnion(*member->Type);
        writer.WriteEnum(*member->Value);
    } else {
        writer.BeginWriteUnion(PlainTypes[any.index() - 1]);
        PlainValueTypes[any.index() - 1]->Write(context, writer, ContentOf(any));
    }
    writer.EndWriteUnion();
}

}  // namespace Ovrin

std::size_t std::hash<Ovrin::AnyValue>::operator()(const Ovrin::AnyValue& value) const {
    using namespace Ovrin;
    std::int32_t hash;
    if (const auto* member = std::get_if<EnumIndex>(&value)) {
        // The enumeration itself isn't hashed, so members of two enumerations with the same number
        // collide; `operator==` still tells them apart.
        hash = static_cast<std::int32_t>(member->Value->Value);
    } else if (const auto* record = std::get_if<0>(&value)) {
        hash = EqualityHelper::GetHashCode(*record);
    } else {
        hash = PlainValueTypes[value.index() - 1]->GetHashCode(ContentOf(value));
    }
    // Passing through the unsigned type avoids sign extension: -1 becomes 4294967295 where
    // `std::size_t` has 64 bits. `AnyValueType::GetHashCode` casts it back to -1.
    return static_cast<std::uint32_t>(hash);
}
