#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "serialization/records/Record.h"
#include "serialization/values/AnyValue.h"
#include "support/collections/OrderedDictionary.h"
#include "support/collections/OrderedSet.h"

// A small data model of every shape that the real one has.

namespace Sample {

enum class Color : std::uint32_t { Blue, Green, Red };
const Ovrin::EnumType& GetEnumType(Color) noexcept;

/// So small that its holders hold it by value.
struct Link : Ovrin::Record {
    Link() = default;
    explicit Link(std::string uid) : Uid(std::move(uid)) {}

    std::string Uid;

    static const Ovrin::RecordType WireType;
    const Ovrin::RecordType& GetRecordType() const noexcept override;
};

/// Unions are abstract: this one is a base of records, the next one an interface.
struct Skill : Ovrin::Record {
    std::int32_t Level = 1;
};

struct IRanged {
    virtual ~IRanged() = default;
};

struct Strike : Skill {
    double Force = 0;

    static const Ovrin::RecordType WireType;
    const Ovrin::RecordType& GetRecordType() const noexcept override;
};

struct Shot : Skill, virtual IRanged {
    std::optional<Link> Target;

    static const Ovrin::RecordType WireType;
    const Ovrin::RecordType& GetRecordType() const noexcept override;
};

/// Has no fields, and exists once.
struct Rest : Ovrin::Record {
    static const Ovrin::RecordType WireType;
    const Ovrin::RecordType& GetRecordType() const noexcept override;
};

/// Changes in place, and is equal to itself only.
struct Bag : Ovrin::Record {
    Ovrin::OrderedDictionary<std::string, std::int64_t> Amounts;
    std::shared_ptr<Bag> Inner;

    static const Ovrin::RecordType WireType;
    const Ovrin::RecordType& GetRecordType() const noexcept override;
};

struct Hero : Ovrin::Record {
    std::string Name;
    std::int32_t Rank{};
    ::Sample::Color Color = ::Sample::Color::Green;
    float Speed = 1.5f;
    std::optional<std::string> Title;
    std::optional<std::int32_t> Age;
    std::optional<::Sample::Color> Aura;
    Link Home;
    std::shared_ptr<const Skill> Main;
    std::vector<std::shared_ptr<const Skill>> Others;
    std::shared_ptr<const IRanged> Weapon;
    std::shared_ptr<const ::Sample::Rest> Rest;
    std::optional<std::vector<Link>> Friends;
    Ovrin::OrderedSet<std::string> Tags;
    Ovrin::OrderedDictionary<Link, std::int32_t> Debts;
    Ovrin::OrderedDictionary<std::int32_t, std::shared_ptr<const std::vector<bool>>> Moves;
    std::shared_ptr<::Sample::Bag> Bag;
    Ovrin::OrderedDictionary<std::string, Ovrin::AnyValue> Notes;

    static const Ovrin::RecordType WireType;
    const Ovrin::RecordType& GetRecordType() const noexcept override;
};

/// Lets documents name these types.
void Register();

}  // namespace Sample
