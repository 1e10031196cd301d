#pragma once

#include <algorithm>
#include <memory>
#include <random>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "serialization/SerializerRegistry.h"
#include "serialization/records/EnumType.h"
#include "serialization/records/RecordFields.h"
#include "serialization/records/RecordType.h"
#include "serialization/tokens/ITokenizerReader.h"
#include "serialization/types/TirroChange.h"

namespace Ovrin {

/// Makes records of any class and fills them with invented values. To a record it is a document like any
/// other: one that happens to hold whatever the record asks for.
class RecordGenerator final : ITokenizerReader {
public:
    /// `fullness` is the share of optional members, lists, sets and maps that are there.
    explicit RecordGenerator(std::uint32_t seed, double fullness = 1) : _random(seed), _fullness(fullness) {}

    std::shared_ptr<Record> Make(const RecordType& type) { return ReadRecord(*this, type); }

private:
    /// A record, list, set or map that is being filled.
    struct Level {
        const ValueType* Next = nullptr;  // the type of the value that is read next
        std::size_t Count = 0;            // the items so far
        bool IsKey = false;
        bool IsChecked = false;
    };

    std::uint32_t Below(std::uint32_t limit) { return static_cast<std::uint32_t>(_random() % limit); }

    /// Small enough for every check, and different for each key of a map.
    template <class Number>
    Number MakeNumber() {
        const Level& level = _levels.back();
        if (level.IsKey) return static_cast<Number>(level.Count);
        if (level.IsChecked) return static_cast<Number>(1 + Below(4));
        const auto number = static_cast<std::int64_t>(Below(3) ? Below(100) : Below(1 << 30));
        if constexpr (std::is_floating_point_v<Number>) return static_cast<Number>(number) / 8;
        return static_cast<Number>(Below(8) ? number : -number);
    }

    bool ReadBoolean() override { return _levels.back().IsKey ? _levels.back().Count % 2 : Below(2); }
    std::int8_t ReadSByte() override { return MakeNumber<std::int8_t>(); }
    std::uint8_t ReadByte() override { return MakeNumber<std::uint8_t>(); }
    std::int16_t ReadShort() override { return MakeNumber<std::int16_t>(); }
    std::uint16_t ReadUShort() override { return MakeNumber<std::uint16_t>(); }
    std::int32_t ReadInt() override { return MakeNumber<std::int32_t>(); }
    std::uint32_t ReadUInt() override { return MakeNumber<std::uint32_t>(); }
    std::int64_t ReadLong() override { return MakeNumber<std::int64_t>(); }
    std::uint64_t ReadULong() override { return MakeNumber<std::uint64_t>(); }
    float ReadFloat() override { return MakeNumber<float>(); }
    double ReadDouble() override { return MakeNumber<double>(); }
    char16_t ReadChar() override { return static_cast<char16_t>('a' + Below(26)); }
    Guid ReadGuid() override {
        Guid guid;
        std::ranges::generate(guid.Bytes, [this] { return static_cast<std::byte>(Below(256)); });
        return guid;
    }

    /// Mostly a uid; now and then something longer, which may hold any character.
    std::string_view ReadString() override {
        _text.clear();
        const bool isUid = _levels.back().IsChecked || _levels.back().IsKey || Below(3) > 0;
        const std::uint32_t length = isUid ? 8 : Below(40);
        for (std::uint32_t i = 0; i < length; ++i)
            _text += static_cast<char>(i > 0 && Below(4) == 0 ? '0' + Below(10) : 'a' + Below(26));
        if (!isUid && Below(10) == 0) _text += "\"\\\n\u00e9\u2028\U0001F600";
        return _text;
    }

    std::vector<std::byte> ReadByteArray() override {
        std::vector<std::byte> bytes(Below(20));
        std::ranges::generate(bytes, [this] { return static_cast<std::byte>(Below(256)); });
        return bytes;
    }

    const EnumValue& ReadEnum(const EnumType& type) override {
        const Level& level = _levels.back();
        const std::size_t place = level.IsKey ? level.Count : Below(1000);
        return type.Values()[place % type.Values().size()];
    }

    /// The container that comes next, possibly inside an optional value or a pointer.
    const ValueType& Container() const {
        const ValueType* type = _levels.back().Next;
        while (!type->IsContainer())
            type = type->Item();
        return *type;
    }
    bool MoveToNextItem() { return _levels.back().Count++ < (_levels.size() > MostLevels ? 1 : 2); }

    void BeginReadCollection() override { _levels.push_back({.Next = Container().Item()}); }
    bool MoveToNextCollectionItem() override { return MoveToNextItem(); }
    void EndReadCollection() override { _levels.pop_back(); }

    void BeginReadMap() override { BeginReadCollection(); }
    bool MoveToNextMapItem(MapItemType& type) override {
        Level& level = _levels.back();
        type = level.IsKey ? MapItemType::Value : MapItemType::Key;
        level.IsKey = !level.IsKey;
        return !level.IsKey || MoveToNextItem();
    }
    void EndReadMap() override { _levels.pop_back(); }

    void BeginReadUnion() override {}
    const TypeDescriptor& MoveToUnionData() override {
        const auto& members = MembersOf(*_levels.back().Next);
        // Far down, the class with the fewest records in it.
        return *members[_levels.size() > MostLevels ? 0 : Below(static_cast<std::uint32_t>(members.size()))];
    }
    void EndReadUnion() override {}

    void BeginReadStruct() override { _levels.emplace_back(); }
    const RecordField* MoveToNextStructField(const RecordType& type, const RecordField* expected) override {
        for (; expected != type.Fields().data() + type.Fields().size(); ++expected) {
            const bool isNeeded = expected->Presence != Presence::Optional && !expected->Type->IsContainer();
            const double share = _levels.size() > MostLevels ? 0 : _fullness;
            if (!isNeeded && static_cast<double>(Below(1000)) >= share * 1000) continue;
            _levels.back().Next = expected->Type;
            _levels.back().IsChecked = expected->Check.IsThere;
            return expected;
        }
        return nullptr;
    }
    void EndReadStruct() override { _levels.pop_back(); }

    /// The classes that may stand where a value of the type does.
    const std::vector<const RecordType*>& MembersOf(const ValueType& type) {
        const ValueType* pointer = &type;
        while (pointer->Item())
            pointer = pointer->Item();
        auto& members = _members[pointer];
        if (!members.empty()) return members;
        for (const TypeDescriptor* candidate : SerializerRegistry::Types()) {
            if (candidate->Kind != TypeKind::Record) continue;
            const auto& record = static_cast<const RecordType&>(*candidate);
            if (pointer->Accepts(record.Prototype())) members.push_back(&record);
        }
        if (members.empty()) members.push_back(&TirroChange::WireType);  // any value will do
        std::ranges::stable_sort(members, {}, [](const RecordType* member) {
            return std::ranges::count_if(member->Fields(), [member](const RecordField& field) {
                return field.Presence == Presence::Required &&
                       field.Type->IsAbsent(field.In(member->Prototype()));
            });
        });
        return members;
    }

    static constexpr std::size_t MostLevels = 6;

    std::mt19937 _random;
    double _fullness;
    std::vector<Level> _levels;
    std::string _text;
    std::unordered_map<const ValueType*, std::vector<const RecordType*>> _members;
};

}  // namespace Ovrin
