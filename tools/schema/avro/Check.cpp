#include "tools/schema/avro/Check.h"

#include <algorithm>
#include <fmt/format.h>

namespace Schema::Avro {
namespace {

void CheckPosition(const Place& at, std::optional<int> number, int position, Errors& errors) {
    if (number != position) errors.Add(at, fmt::format("the number here has to be {}", position));
}

/// Whether the type holds the record at any depth. `path` has the records on the way down.
bool Holds(const Model& model, const TypeUse& type, const Record& record, std::vector<const Record*> path) {
    const auto holds = [&](const TypeUse& inner) { return Holds(model, inner, record, path); };
    const Record* held = model.FindRecord(type.Name);
    if (!held) return std::ranges::any_of(type.Arguments, holds);
    if (held == &record) return true;
    if (std::ranges::count(path, held) > 0) return false;
    path.push_back(held);
    return std::ranges::any_of(model.AllFields(*held), holds, &Field::Type);
}

void CheckRecord(const Model& model, const Record& record, Errors& errors) {
    if (record.Is != Record::Kind::Record && record.Is != Record::Kind::Mixin)
        errors.Add(record.At, fmt::format("'{}' has to be a record or a mixin", record.Name));
    int position = 0;
    for (const Field* field : model.AllFields(record)) {
        CheckPosition(field->At, field->Id, position++, errors);
        if (Holds(model, field->Type, record, {}))
            errors.Add(field->At, fmt::format("'{}' would hold itself", record.Name));
    }
}

}  // namespace

void Check(const Model& model, Errors& errors) {
    for (const File& file : model.Files()) {
        for (const Record& record : file.Records)
            CheckRecord(model, record, errors);
        for (const Enumeration& enumeration : file.Enumerations) {
            int position = 0;
            for (const Enumeration::Member& member : enumeration.Members)
                CheckPosition(member.At, member.Id, position++, errors);
        }
    }
}

}  // namespace Schema::Avro
