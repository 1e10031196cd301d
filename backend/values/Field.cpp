#include "backend/values/Field.h"

#include <algorithm>
#include <fmt/format.h>

#include "backend/values/Scalars.h"
#include "backend/values/ValueExceptions.h"
#include "core/errors/TypeName.h"
#include "support/text/LetterCase.h"

namespace OvrinNet {

namespace {

LooseValue* FindEntry(LooseMap& map, std::string_view key, Dialect dialect) {
    if (LooseValue* exact = map.Find(key)) return exact;
    if (dialect == Dialect::Wire) return nullptr;
    for (auto& [name, value] : map)
        if (EqualsIgnoreCase(name, key)) return &value;
    return nullptr;
}

}  // namespace

FieldTable operator+(FieldTable fields, const FieldTable& more) {
    fields.insert(fields.end(), more.begin(), more.end());
    return fields;
}

LooseMap WriteFields(FieldTable fields, Dialect dialect, const std::type_info& message) {
    if (dialect == Dialect::Wire) std::ranges::sort(fields, {}, &Field::Key);
    LooseMap map;
    map.reserve(fields.size());
    for (const Field& field : fields) {
        LooseValue value = field.Get(dialect);
        if (value.IsNull()) {
            if (field.Has(Field::Optional)) continue;
            if (dialect == Dialect::Wire) {
                throw MissingNonOptionalParameterException(
                    fmt::format("Non optional game server parameter '{}' for request '{}' is null",
                                field.Key(), ShortTypeName(message)));
            }
        } else if (dialect == Dialect::Log && field.Has(Field::Secret)) {
            value = "***";
        }
        map.Add(std::string(field.Key()), std::move(value));
    }
    return map;
}

std::vector<std::string_view> ReadFields(FieldTable fields, LooseMap& map, Dialect dialect) {
    if (dialect == Dialect::Wire) std::ranges::sort(fields, {}, &Field::Key);
    std::vector<std::string_view> missing;
    for (const Field& field : fields) {
        LooseValue* value = FindEntry(map, field.Key(), dialect);
        if (!value) {
            if (!field.Has(Field::Optional)) missing.push_back(field.Key());
            continue;
        }
        try {
            field.Set(*value, dialect);
        } catch (const InvalidCastException&) {
            // The key alone: the message around it may hold a token.
            throw TypeMismatchException(
                fmt::format("Type mismatch: received {} and expected {} while deserializing: {}",
                            KindOf(*value), ShortTypeName(field.Type()), field.Key()));
        }
    }
    return missing;
}

}  // namespace OvrinNet
