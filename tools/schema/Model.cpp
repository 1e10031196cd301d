/*
 * Indexes records and enumerations by name and answers the questions that depend on a record's
 * bases. The tables hold pointers and views into the given files, which must therefore outlive the
 * model and stay unchanged. Questions about bases recurse upwards, pass over names that are no
 * known record, and expect that no record stands above itself.
 */
#include "tools/schema/Model.h"

#include <algorithm>
#include <fmt/format.h>

namespace Schema {

Model::Model(const std::vector<File>& files, Errors& errors, Dialect dialect)
    : _files(files), _dialect(dialect) {
    for (const File& file : files) {
        for (const Record& record : file.Records)
            Enter(record, _records, errors);
        for (const Enumeration& enumeration : file.Enumerations)
            Enter(enumeration, _enumerations, errors);
    }
}

template <class T>
void Model::Enter(const T& declaration, std::unordered_map<std::string_view, const T*>& table,
                  Errors& errors) {
    // Records and enumerations share `_places`, so one of each can't have the same name either.
    // The first declaration stays in the look-up; later ones are only reported.
    const auto [known, isNew] = _places.emplace(declaration.Name, declaration.At);
    if (isNew) {
        table.emplace(declaration.Name, &declaration);
    } else {
        errors.Add(declaration.At, fmt::format("'{}' is already declared in {}:{}", declaration.Name,
                                               known->second.File, known->second.Line));
    }
}

const Record* Model::FindRecord(std::string_view name) const {
    const auto found = _records.find(name);
    return found == _records.end() ? nullptr : found->second;
}

const Enumeration* Model::FindEnumeration(std::string_view name) const {
    const auto found = _enumerations.find(name);
    return found == _enumerations.end() ? nullptr : found->second;
}

std::vector<const Field*> Model::AllFields(const Record& record) const {
    std::vector<const Field*> fields;
    // Depth first, with the bases as listed: for `A : B, C` the fields of B come first, then those
    // of C, then A's own.
    for (const std::string& name : record.Bases) {
        if (const Record* base = FindRecord(name))
            std::ranges::copy(AllFields(*base), std::back_inserter(fields));
    }
    for (const Field& field : record.Fields)
        fields.push_back(&field);
    return fields;
}

bool Model::IsA(const Record& record, std::string_view base) const {
    if (record.Name == base) return true;
    return std::ranges::any_of(record.Bases, [&](const std::string& name) {
        const Record* above = FindRecord(name);
        return above && IsA(*above, base);
    });
}

bool Model::IsMutable(const Record& record) const {
    if (record.Mutable) return true;
    return std::ranges::any_of(record.Bases, [&](const std::string& name) {
        const Record* base = FindRecord(name);
        return base && IsMutable(*base);
    });
}

bool Model::ComparesByIdentity(const Record& record) const {
    // What a record says itself beats the rest, and each base is asked in the same way. So a
    // record that says nothing, below a single mutable base declared `by value`, compares by value
    // although IsMutable holds for it.
    if (record.ByIdentity) return *record.ByIdentity;
    if (record.Mutable) return true;
    return std::ranges::any_of(record.Bases, [&](const std::string& name) {
        const Record* base = FindRecord(name);
        return base && ComparesByIdentity(*base);
    });
}

}  // namespace Schema
