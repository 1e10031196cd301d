#pragma once

#include <algorithm>
#include <span>

#include "core/events/Handler.h"
#include "sdk/common/json/JsonConverter.h"

namespace Talvera {

/// A row of the table by which an object of settings is filled from JSON and shown.
template <class Owner>
struct JsonField {
    std::string_view Name;
    /// None for what can only be set.
    LooseValue (*Write)(const Owner& owner);
    /// None for what JSON can't change.
    void (*Read)(const LooseValue& json, Owner& owner);
};

template <class Owner>
using JsonFields = std::span<const JsonField<Owner>>;

/// The row of a member that is only shown.
template <auto Member, class Owner = typename Ovrin::Detail::OwnerOf<decltype(Member)>::Type>
constexpr JsonField<Owner> ShownField(std::string_view name) {
    return {name, [](const Owner& owner) { return ToJsonValue(owner.*Member); }, nullptr};
}

template <auto Member, class Owner = typename Ovrin::Detail::OwnerOf<decltype(Member)>::Type>
constexpr JsonField<Owner> Field(std::string_view name) {
    return {name, ShownField<Member>(name).Write, [](const LooseValue& json, Owner& owner) {
                owner.*Member = FromJsonValue<std::remove_reference_t<decltype(owner.*Member)>>(json);
            }};
}

/// Sets what the object names, in whatever case. What the table doesn't know is left out.
template <class Owner>
void Populate(Owner& owner, const LooseValue& json, JsonFields<std::type_identity_t<Owner>> fields) {
    for (const auto& [name, value] : ExpectJson<LooseMap>(json, "object")) {
        const auto field =
            std::ranges::find_if(fields, [&](auto& row) { return EqualsIgnoreCase(row.Name, name); });
        if (field != fields.end() && field->Read) field->Read(value, owner);
    }
}

template <class Owner>
LooseValue WriteFields(const Owner& owner, JsonFields<std::type_identity_t<Owner>> fields) {
    LooseMap map;
    for (const JsonField<Owner>& field : fields) {
        if (field.Write) map.Add(std::string(field.Name), field.Write(owner));
    }
    return map;
}

}  // namespace Talvera
