#include "serialization/values/AnyValue.h"

#include <array>
#include <utility>

#include "serialization/SerializerRegistry.h"
#include "serialization/records/RecordType.h"
#include "serialization/values/PlainTypes.h"
#include "serialization/values/Values.h"

namespace Ovrin {
namespace {

template <std::size_t... Ids>
void ReadPlain(ITokenizerReader& reader, AnyValue& value, std::size_t id, std::index_sequence<Ids...>) {
    const auto readAs = [&]<std::size_t Id>() { ReadValue(reader, value.emplace<Id + 1>()); };
    ((id == Ids ? readAs.template operator()<Ids>() : void()), ...);
}

}  // namespace

bool operator==(const AnyValue& left, const AnyValue& right) {
    return left.index() == right.index() &&
           std::visit(
               [&]<class T>(const T& value) { return EqualityHelper::Equals(value, std::get<T>(right)); },
               left);
}

void ReadValue(ITokenizerReader& reader, AnyValue& value) {
    reader.BeginReadUnion();
    const TypeDescriptor& type = reader.MoveToUnionData();
    switch (type.Kind) {
        case TypeKind::Record:
            value = std::shared_ptr<const Record>(ReadRecord(reader, static_cast<const RecordType&>(type)));
            break;
        case TypeKind::Enum: {
            const auto& enumType = static_cast<const EnumType&>(type);
            value = AnyEnumValue{&enumType, &reader.ReadEnum(enumType)};
            break;
        }
        case TypeKind::Plain:
            ReadPlain(reader, value, type.Id, std::make_index_sequence<std::size(PlainTypes)>());
            break;
    }
    reader.EndReadUnion();
}

void WriteValue(SerializerContext& context, ITokenizerWriter& writer, const AnyValue& value) {
    if (const auto* record = std::get_if<std::shared_ptr<const Record>>(&value)) {
        WriteUnion(context, writer, record->get());
        return;
    }
    if (const auto* member = std::get_if<AnyEnumValue>(&value)) {
        writer.BeginWriteUnion(*member->Type);
        writer.WriteEnum(*member->Value);
    } else {
        writer.BeginWriteUnion(PlainTypes[value.index() - 1]);
        std::visit(
            [&]<class T>(const T& content) {
                if constexpr (!std::same_as<T, std::shared_ptr<const Record>> &&
                              !std::same_as<T, AnyEnumValue>) {
                    WriteValue(context, writer, content);
                }
            },
            value);
    }
    writer.EndWriteUnion();
}

}  // namespace Ovrin

std::size_t std::hash<Ovrin::AnyValue>::operator()(const Ovrin::AnyValue& value) const {
    return std::visit(
        []<class T>(const T& content) {
            if constexpr (std::same_as<T, Ovrin::AnyEnumValue>) {
                return std::hash<const void*>()(content.Value);
            } else {
                return static_cast<std::size_t>(
                    static_cast<std::uint32_t>(Ovrin::EqualityHelper::GetHashCode(content)));
            }
        },
        value);
}
