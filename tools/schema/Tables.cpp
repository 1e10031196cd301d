/*
 * Writes the C++ sources that describe the generated types at run time. For a schema file, Tables
 * puts out the enumerations and then the records, each with its arrays ahead of the type object
 * that refers to them, and ends with a function that registers them all; Registration writes the
 * function that calls these for each file. Headers are collected in a set along the way, so the
 * body is built before the includes are written. Unions and mixins get no table, but their fields
 * appear in those of the records below them.
 */
#include "tools/schema/Tables.h"

#include <algorithm>
#include <fmt/format.h>

#include "tools/schema/Cpp.h"
#include "tools/schema/Types.h"

namespace Schema {
namespace {

/// Everything that has a header of its own among the types that a field is made of.
void AddHeaders(const TypeUse& type, std::set<std::string>& headers) {
    if (!FindBuiltIn(type.Name)) headers.insert(fmt::format("data/{}.h", type.Name));
    for (const TypeUse& argument : type.Arguments)
        AddHeaders(argument, headers);
}

// A field gets at most one check: `identifier` goes before `not blank`, and that before a range.
// `in 1..10` gives `Between<T, 1, 10>` and `in ..10` gives `AtMost<T, 10>`, where T is the C++
// name of the built-in type. An identifier must come with an upper limit, since value() throws
// without one.
std::string CheckOf(const Field& field) {
    const Limits& allowed = field.Allowed;
    if (allowed.Identifier) return fmt::format("IdentifierUpTo<{}>", allowed.Most.value());
    if (allowed.NotBlank) return field.Type.Optional ? "NotBlankIfPresent" : "NotBlank";
    const std::string_view type = FindBuiltIn(field.Type.Name) ? FindBuiltIn(field.Type.Name)->Cpp : "";
    if (allowed.Least && allowed.Most)
        return fmt::format("Between<{}, {}, {}>", type, *allowed.Least, *allowed.Most);
    if (allowed.Least) return fmt::format("AtLeast<{}, {}>", type, *allowed.Least);
    if (allowed.Most) return fmt::format("AtMost<{}, {}>", type, *allowed.Most);
    return {};
}

std::string Row(const Record& record, const Field& field) {
    // An optional field counts as Optional even where the schema gives it a default.
    const std::string_view presence = field.Type.Optional ? "Optional"
                                      : field.Default     ? "Default"
                                                          : "Required";
    const std::string check = CheckOf(field);
    // A row reads like `RECORD_FIELD(Hero, 3, "name", Name, Required),`. The caller must pass only
    // fields that have an Id.
    return fmt::format("    RECORD_FIELD({}, {}, \"{}\", {}, {}{}),\n", record.Name, *field.Id, field.Key,
                       field.Member, presence, check.empty() ? "" : fmt::format(", CheckedBy<{}>", check));
}

std::string Traits(const Model& model, const Record& record, bool hasFields) {
    // The traits become designated initializers, which C++ accepts only in the order in which the
    // struct declares its members, so they can't be reordered freely.
    std::string traits;
    if (model.ComparesByIdentity(record)) traits += ".Equality = RecordEquality::ByIdentity, ";
    if (!hasFields) traits += ".ExistsOnce = true, ";
    const bool isText = record.Fields.size() == 1 && record.Fields.front().Type.Name == "string";
    if (record.Is == Record::Kind::Value && isText) traits += ".IsMapKey = true, ";
    if (!traits.empty()) traits.resize(traits.size() - 2);
    return traits;
}

std::string RecordTable(const Model& model, const File& file, const Record& record) {
    std::string rows;
    // Inherited fields get rows under the name of this record, so one table describes it
    // completely.
    for (const Field* field : model.AllFields(record)) {
        if (field->Id) rows += Row(record, *field);
    }
    std::string text;
    // C++ has no arrays of length zero, so without rows there is no array and the constructor gets
    // `{}`.
    if (!rows.empty())
        text += fmt::format("constexpr RecordField FieldsOf{}[]{{\n{}}};\n", record.Name, rows);
    text += fmt::format(
        "constinit const RecordType {0}::WireType({1}, \"{2}\", {3}, \"{0}\", \"Havrel.{0}\", "
        "CreateRecord<{0}>, {{{4}}}, {5});\n",
        record.Name, file.PrefixId, file.PrefixKey, *record.TypeId, Traits(model, record, !rows.empty()),
        rows.empty() ? "{}" : "FieldsOf" + record.Name);
    text += fmt::format("const RecordType& {0}::GetRecordType() const noexcept {{ return WireType; }}\n\n",
                        record.Name);
    return text;
}

std::string EnumerationTable(const File& file, const Enumeration& enumeration) {
    std::string rows, names;
    for (std::size_t i = 0; i < enumeration.Members.size(); ++i) {
        const Enumeration::Member& member = enumeration.Members[i];
        // `i` is the enumerator's value, as the header lets them count from 0. Members with the
        // numbers 5 and 9 become rows that begin with 0, 5 and 1, 9.
        rows += fmt::format("    {{{}, {}, \"{}\"}},\n", i, member.Id, member.Key);
        names += fmt::format("    \"{}\",\n", member.Name);
    }
    // The generated ToString uses the value as an index into NamesOf, so names and header must
    // keep the same order; a value past the end gives an empty view.
    return fmt::format(
        "constexpr EnumValue ValuesOf{0}[]{{\n{1}}};\n"
        "constexpr std::string_view NamesOf{0}[]{{\n{2}}};\n"
        "constexpr EnumType TypeOf{0}({3}, \"{4}\", {5}, \"{0}\", \"Havrel.{0}\", ValuesOf{0});\n"
        "const EnumType& GetEnumType({0}) {{ return TypeOf{0}; }}\n"
        "std::string_view ToString({0} value) noexcept {{\n"
        "    const auto place = static_cast<std::size_t>(value);\n"
        "    return place < std::size(NamesOf{0}) ? NamesOf{0}[place] : std::string_view();\n}}\n\n",
        enumeration.Name, rows, names, file.PrefixId, file.PrefixKey, *enumeration.TypeId);
}

/// The function that makes the types of one file known.
std::string RegisterName(const File& file) {
    // Tables defines the function while Registration declares and calls it, so both take the name
    // from here. `heroes/skill-tree` becomes `Register_heroes_skill_tree`, since slashes and
    // hyphens can't stand in a C++ name.
    std::string name = "Register_" + file.Subject;
    std::ranges::replace_if(
        name, [](char c) { return c == '/' || c == '-'; }, '_');
    return name;
}

}  // namespace

std::string Tables(const Model& model, const File& file) {
    std::set<std::string> headers{"serialization/SerializerRegistry.h",
                                  "serialization/records/RecordTable.h"};
    std::string tables, types;
    for (const Enumeration& enumeration : file.Enumerations) {
        headers.insert(fmt::format("data/{}.h", enumeration.Name));
        tables += EnumerationTable(file, enumeration);
        types += fmt::format("        &TypeOf{},\n", enumeration.Name);
    }
    for (const Record& record : file.Records) {
        if (record.Is != Record::Kind::Record && record.Is != Record::Kind::Value) continue;
        headers.insert(fmt::format("data/{}.h", record.Name));
        // A record's header may merely declare a type that a field refers to, so the source
        // includes the headers of all of them, inherited fields included.
        for (const Field* field : model.AllFields(record))
            AddHeaders(field->Type, headers);
        tables += RecordTable(model, file, record);
        types += fmt::format("        &{}::WireType,\n", record.Name);
    }
    std::string text = fmt::format("// Made from {}.\n", file.Path);
    for (const std::string& header : headers)
        text += fmt::format("#include \"{}\"\n", header);
    text += "\nnamespace Havrel {\n\n" + tables;
    text += fmt::format(
        "void {}() {{\n    static constexpr const TypeDescriptor* types[]{{\n{}    }};\n"
        "    SerializerRegistry::Add(types);\n}}\n",
        RegisterName(file), types);
    return text + "\n}  // namespace Havrel\n";
}

std::string Registration(const Model& model) {
    std::string declarations, calls;
    for (const File& file : model.Files()) {
        // The functions are defined in other generated sources, so this one has to declare them
        // before the calls.
        declarations += fmt::format("void {}();\n", RegisterName(file));
        calls += fmt::format("    {}();\n", RegisterName(file));
    }
    return fmt::format(
        "#include \"data/DataTypes.h\"\n\nnamespace Havrel {{\n\n{}\nvoid RegisterDataTypes() {{\n{}}}\n\n"
        "}}  // namespace Havrel\n",
        declarations, calls);
}

}  // namespace Schema
