/*
 * Writes the C++ headers of records, enumerations and commands as text. RecordHeader first gathers
 * in a Needs what the fields and bases call for, because Preamble puts the includes ahead of the
 * struct; then it adds the bases, the extras of small values, the members and the access to the
 * wire type. WireType, GetRecordType, GetEnumType and ToString are only declared here and defined
 * in the sources that Tables.cpp makes, so names and signatures must agree on both sides.
 */
#include "tools/schema/Headers.h"

#include <algorithm>
#include <fmt/format.h>

#include "tools/schema/Cpp.h"

namespace Schema {
namespace {

// Both groups come from sets, so the includes are sorted and free of duplicates, and the same
// schema gives the same text each time.
std::string Preamble(const Place& at, const Needs& needs) {
    std::string text = fmt::format("// Made from {}.\n#pragma once\n\n", at.File);
    for (const std::string& header : needs.SystemHeaders)
        text += fmt::format("#include <{}>\n", header);
    if (!needs.SystemHeaders.empty()) text += '\n';
    for (const std::string& header : needs.Headers)
        text += fmt::format("#include \"{}\"\n", header);
    if (!needs.Headers.empty()) text += '\n';
    return text;
}

/// Mixins and the unions that are the root of theirs have no base.
std::string Bases(const Model& model, const Record& record) {
    std::string bases;
    // A union among the bases already leads to Record, so Record is added only where no base is a
    // union. `Sword : Weapon, Named`, with a union and a mixin, becomes ` : Weapon, Named`; with
    // the mixin alone it becomes ` : Record, Named`. Expects each base to be declared in the
    // model.
    const bool isRooted = std::ranges::any_of(record.Bases, [&](const std::string& name) {
        return model.FindRecord(name)->Is == Record::Kind::Union;
    });
    if (!isRooted && record.Is != Record::Kind::Mixin) bases += "Record, ";
    for (const std::string& base : record.Bases)
        bases += base + ", ";
    if (bases.empty()) return {};
    // Cuts the last comma and space, which is why the empty case has to return first.
    bases.resize(bases.size() - 2);
    return " : " + bases;
}

/// Small values are made in one go.
std::string ValueConstructors(const Model& model, const Record& record) {
    // Parameters go by the field's key, members by its member name: keys `x` and `y` with members
    // `X` and `Y` give `X(std::move(x)), Y(std::move(y))`.
    std::string parameters, initializers;
    for (const Field& field : record.Fields) {
        parameters += fmt::format("{}{} {}", parameters.empty() ? "" : ", ",
                                  CppType(model, record, field.Type), field.Key);
        initializers +=
            fmt::format("{}{}(std::move({}))", initializers.empty() ? "" : ", ", field.Member, field.Key);
    }
    // With a single parameter the constructor would also serve as an implicit conversion, hence
    // `explicit`.
    return fmt::format("    {0}() = default;\n    {1}{0}({2})\n        : {3} {{}}\n\n", record.Name,
                       record.Fields.size() == 1 ? "explicit " : "", parameters, initializers);
}

/// They are also compared all the time, which needs no table where every member can tell by itself. Pointers
/// to records can't.
std::string ValueEquality(const Model& model, const Record& record) {
    std::string comparisons;
    for (const Field& field : record.Fields) {
        const Record* held = model.FindRecord(field.Type.Name);
        // One shared record, or one type with arguments such as a list, is enough to leave out the
        // whole operator; comparing only the remaining members would call different values equal.
        if ((held && IsShared(*held)) || !field.Type.Arguments.empty()) return {};
        comparisons += fmt::format("{}left.{} == right.{}", comparisons.empty() ? "" : " && ", field.Member,
                                   field.Member);
    }
    return fmt::format(
        "    friend bool operator==(const {0}& left, const {0}& right) {{\n        return {1};\n    }}\n\n",
        record.Name, comparisons);
}

}  // namespace

std::string RecordHeader(const Model& model, const Record& record) {
    const bool isConcrete = record.Is == Record::Kind::Record || record.Is == Record::Kind::Value;
    Needs needs;
    for (const Field& field : record.Fields)
        needs.Add(model, field.Type);
    // A struct can derive only from a complete type, so a base is included where a mere
    // declaration wouldn't do.
    for (const std::string& base : record.Bases)
        needs.Headers.insert(fmt::format("data/{}.h", base));
    if (record.Is != Record::Kind::Mixin) needs.Headers.insert("serialization/records/Record.h");
    // For the std::move in the constructors.
    if (record.Is == Record::Kind::Value) needs.SystemHeaders.insert("utility");

    std::string text = Preamble(record.At, needs) + "namespace Havrel {\n\n";
    for (const std::string& name : needs.Declarations) {
        // The struct itself follows below, so a record that refers to its own type needs no
        // declaration ahead.
        if (name != record.Name) text += fmt::format("struct {};\n", name);
    }
    if (!needs.Declarations.empty()) text += '\n';

    text += fmt::format("struct {}{} {{\n", record.Name, Bases(model, record));
    if (record.Is == Record::Kind::Value)
        text += ValueConstructors(model, record) + ValueEquality(model, record);
    // Only the record's own fields: inherited ones are already members of the base struct.
    for (const Field& field : record.Fields) {
        text += fmt::format("    {} {}{};\n", CppType(model, record, field.Type), field.Member,
                            Initializer(model, record, field));
    }
    if (isConcrete) {
        if (!record.Fields.empty()) text += '\n';
        text +=
            "    static const RecordType WireType;\n"
            "    const RecordType& GetRecordType() const noexcept override;\n";
    }
    return text + "};\n\n}  // namespace Havrel\n";
}

std::string EnumerationHeader(const Enumeration& enumeration) {
    Needs needs;
    needs.SystemHeaders = {"cstdint", "string_view"};
    needs.Headers = {"core/Namespaces.h"};
    std::string text = Preamble(enumeration.At, needs);
    text += "namespace Ovrin {\nclass EnumType;\n}\n\nnamespace Havrel {\n\n";
    text += fmt::format("enum class {} : std::uint32_t {{\n", enumeration.Name);
    // The enumerators get no values, so they count from 0 in schema order. EnumerationTable relies
    // on this: it uses the same positions as indexes and keeps the schema's numbers in its table.
    for (const Enumeration::Member& member : enumeration.Members)
        text += fmt::format("    {},\n", member.Name);
    text += "};\n\n";
    text += fmt::format("const EnumType& GetEnumType({});\n", enumeration.Name);
    text += fmt::format(
        "/// The member's name. Empty for what is no member.\n"
        "std::string_view ToString({} value) noexcept;\n",
        enumeration.Name);
    return text + "\n}  // namespace Havrel\n";
}

std::string CommandsHeader(const Model& model) {
    std::set<std::string> records;
    std::string commands;
    for (const File& file : model.Files()) {
        for (const Command& command : file.Commands) {
            const bool isEvent = command.Request.empty();
            // An event has no request, so its record stands in both places and the set keeps one.
            // A record that several commands use is likewise declared once.
            records.insert({isEvent ? command.Response : command.Request, command.Response});
            // `command login LoginRequest -> LoginReply` gives `CommandOf<LoginRequest>` with the
            // name "login" and LoginReply as its Response.
            commands += fmt::format(
                "template <>\nstruct {}<{}> {{\n    static constexpr std::string_view Name = \"{}\";\n",
                isEvent ? "EventOf" : "CommandOf", isEvent ? command.Response : command.Request,
                command.Name);
            if (!isEvent) commands += fmt::format("    using Response = {};\n", command.Response);
            commands += "};\n";
        }
    }
    std::string text =
        "// Made from the commands and events of data/schema.\n#pragma once\n\n#include <string_view>\n\n"
        "namespace Havrel {\n\n";
    for (const std::string& record : records)
        text += fmt::format("struct {};\n", record);
    // The specializations in `commands` name both the records and the primary templates, so they
    // have to come last.
    return text +
           "\n/// What the game server calls a request, and what it answers.\n"
           "template <class Request>\nstruct CommandOf;\n\n"
           "/// What it calls a record that it sends by itself.\ntemplate <class Record>\nstruct "
           "EventOf;\n\n" +
           commands + "\n}  // namespace Havrel\n";
}

}  // namespace Schema
