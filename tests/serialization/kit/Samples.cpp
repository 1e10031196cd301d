/*
 * Describes the sample enum and records to the serializer by hand. Each record has a constant
 * table of fields, a WireType that points to that table, and a GetRecordType that leads from an
 * object to its WireType. Register then adds all of these types to the registry, which must happen
 * before a text names one of them in "$t".
 */
#include "tests/serialization/kit/Samples.h"

#include "serialization/SerializerRegistry.h"
#include "serialization/records/RecordTable.h"

namespace Sample {

using namespace Ovrin;

// The names are matched exactly, so "red" is found and "RED" is not.
constexpr EnumValue ColorValues[]{
    {0, 0, "Blue"},
    {1, 10, "Green"},
    {2, 20, "red"},
};
// With constinit the type is complete before any code runs, so other static objects may use it
// whatever their order of initialization.
constinit const EnumType ColorType(100, "sample", 1, "Color", "Sample.Color", ColorValues);
// Only the type of the argument matters, to pick the overload; its value is ignored.
const EnumType& GetEnumType(Color) noexcept { return ColorType; }

constexpr RecordField LinkFields[]{
    RECORD_FIELD(Link, 0, "uid", Uid, Required),
};
// IsMapKey lets a Link stand as the key of a map, where it is written as its uid alone.
constinit const RecordType Link::WireType(100, "sample", 2, "Link", "Sample.Link", CreateRecord<Link>,
                                          {.IsMapKey = true}, LinkFields);
const RecordType& Link::GetRecordType() const noexcept { return WireType; }

// A level equal to the default is not written, and one outside 1 to 10 fails the check. The force
// has no default to fall back on, so it is written even when it is 0.
constexpr RecordField StrikeFields[]{
    RECORD_FIELD(Strike, 0, "level", Level, Default, CheckedBy<Between<std::int32_t, 1, 10>>),
    RECORD_FIELD(Strike, 5, "force", Force, Required),
};
constinit const RecordType Strike::WireType(100, "sample", 3, "Strike", "Sample.Strike", CreateRecord<Strike>,
                                            {}, StrikeFields);
const RecordType& Strike::GetRecordType() const noexcept { return WireType; }

constexpr RecordField ShotFields[]{
    RECORD_FIELD(Shot, 0, "level", Level, Default, CheckedBy<Between<std::int32_t, 1, 10>>),
    RECORD_FIELD(Shot, 5, "target", Target, Optional),
};
constinit const RecordType Shot::WireType(100, "sample", 4, "Shot", "Sample.Shot", CreateRecord<Shot>, {},
                                          ShotFields);
const RecordType& Shot::GetRecordType() const noexcept { return WireType; }

// There are no fields, so a Rest is written as {} and its hash is 0.
constinit const RecordType Rest::WireType(100, "sample", 5, "Rest", "Sample.Rest", CreateRecord<Rest>,
                                          {.ExistsOnce = true}, {});
const RecordType& Rest::GetRecordType() const noexcept { return WireType; }

constexpr RecordField BagFields[]{
    RECORD_FIELD(Bag, 0, "amounts", Amounts, Required),
    RECORD_FIELD(Bag, 1, "inner", Inner, Optional),
};
// By identity, two bags with the same content are different, and the hash stays the same while the
// amounts change.
constinit const RecordType Bag::WireType(100, "sample", 6, "Bag", "Sample.Bag", CreateRecord<Bag>,
                                         {.Equality = RecordEquality::ByIdentity}, BagFields);
const RecordType& Bag::GetRecordType() const noexcept { return WireType; }

// Fields are written in the order of this table. A required number such as the rank must be in the
// text, while a required list, set or map may be missing and is then empty.
constexpr RecordField HeroFields[]{
    RECORD_FIELD(Hero, 0, "name", Name, Required, CheckedBy<NotBlank>),
    RECORD_FIELD(Hero, 1, "rank", Rank, Required),
    RECORD_FIELD(Hero, 2, "color", Color, Default),
    RECORD_FIELD(Hero, 3, "speed", Speed, Default),
    RECORD_FIELD(Hero, 4, "title", Title, Optional, CheckedBy<NotBlankIfPresent>),
    RECORD_FIELD(Hero, 5, "age", Age, Optional),
    RECORD_FIELD(Hero, 6, "aura", Aura, Optional),
    RECORD_FIELD(Hero, 7, "home", Home, Required),
    RECORD_FIELD(Hero, 8, "main", Main, Required),
    RECORD_FIELD(Hero, 9, "others", Others, Required),
    RECORD_FIELD(Hero, 10, "weapon", Weapon, Optional),
    RECORD_FIELD(Hero, 11, "rest", Rest, Optional),
    RECORD_FIELD(Hero, 12, "friends", Friends, Optional),
    RECORD_FIELD(Hero, 13, "tags", Tags, Required),
    RECORD_FIELD(Hero, 14, "debts", Debts, Required),
    RECORD_FIELD(Hero, 15, "moves", Moves, Required),
    RECORD_FIELD(Hero, 16, "bag", Bag, Optional),
    RECORD_FIELD(Hero, 300, "notes", Notes, Required),
};
constinit const RecordType Hero::WireType(100, "sample", 7, "Hero", "Sample.Hero", CreateRecord<Hero>, {},
                                          HeroFields);
const RecordType& Hero::GetRecordType() const noexcept { return WireType; }

// A new sample type has to be added to this list as well, or its name will not be found when a
// text is read.
void Register() {
    static constexpr const TypeDescriptor* types[]{&ColorType,      &Link::WireType, &Strike::WireType,
                                                   &Shot::WireType, &Rest::WireType, &Bag::WireType,
                                                   &Hero::WireType};
    SerializerRegistry::Add(types);
}

}  // namespace Sample
