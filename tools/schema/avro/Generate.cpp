#include "tools/schema/avro/Generate.h"

#include <fmt/format.h>
#include <set>

#include "tools/schema/avro/SchemaText.h"

namespace Schema::Avro {
namespace {

using Headers = std::set<std::string>;

std::string HeaderOf(std::string_view type) { return fmt::format("sdk/events/{}.h", type); }

std::string Includes(const Headers& headers) {
    std::string text;
    for (const std::string& header : headers) {
        const bool isOurs = header.ends_with(".h");
        text += fmt::format("#include {}{}{}\n", isOurs ? '"' : '<', header, isOurs ? '"' : '>');
    }
    return text;
}

std::string Source(std::string_view origin, const Headers& headers, std::string_view body) {
    return fmt::format(
        "// Made from {}.\n{}\nnamespace Talvera::Events {{\n\n{}\n}}  // namespace Talvera::Events\n",
        origin, Includes(headers), body);
}

std::string Header(std::string_view origin, const Headers& headers, std::string_view body) {
    return "#pragma once\n" + Source(origin, headers, body);
}

/// Types of ours stand with their namespace, for a member may bear the name of one.
std::string CppType(const Model& model, const TypeUse& type, Headers& headers) {
    const BuiltInType* builtIn = model.FindBuiltIn(type.Name);
    std::string name = builtIn ? std::string(builtIn->Cpp) : "Events::" + type.Name;
    if (!builtIn) headers.insert(HeaderOf(type.Name));
    if (builtIn && !builtIn->Header.empty()) headers.emplace(builtIn->Header);
    if (!type.Arguments.empty()) {
        std::vector<std::string> arguments;
        for (const TypeUse& argument : type.Arguments)
            arguments.push_back(CppType(model, argument, headers));
        name += fmt::format("<{}>", fmt::join(arguments, ", "));
    }
    if (!type.Optional) return name;
    headers.insert("optional");
    return fmt::format("std::optional<{}>", name);
}

std::string Operations(const Model& model, const Record& record) {
    std::string visits;
    for (const Field* field : model.AllFields(record))
        visits += fmt::format("        visit(\"{}\", self.{});\n", field->Key, field->Member);
    return fmt::format(
        "    static constexpr bool IsInternal = {};\n"
        "    static const RecordSchema Schema;\n"
        "    void Encode(AvroEncoder& encoder) const;\n"
        "    static void ForEachField(auto& self, auto&& visit) {{\n{}    }}\n",
        record.For == Audience::Internal, visits);
}

std::string EventHeader(const Model& model, const Record& record) {
    Headers headers{"sdk/analytics/records/RecordSchema.h"};
    for (const std::string& base : record.Bases)
        headers.insert(HeaderOf(base));
    std::string body = fmt::format("struct {}{}{} {{\n", record.Name, record.Bases.empty() ? "" : " : ",
                                   fmt::join(record.Bases, ", "));
    for (const Field& field : record.Fields)
        body += fmt::format("    {} {}{{}};\n", CppType(model, field.Type, headers), field.Member);
    body += '\n';
    if (record.Is == Record::Kind::Record) body += Operations(model, record);
    body += fmt::format("    friend bool operator==(const {0}&, const {0}&) = default;\n}};\n", record.Name);
    return Header(record.At.File, headers, body);
}

std::string SymbolsHeader(const Enumeration& enumeration) {
    std::string members, symbols;
    for (const Enumeration::Member& member : enumeration.Members) {
        members += fmt::format("    {},\n", member.Name);
        symbols += fmt::format("        \"{}\",\n", member.Key);
    }
    return Header(enumeration.At.File, {"array", "string_view"},
                  fmt::format("enum class {0} {{\n{1}}};\n\n"
                              "constexpr std::array<std::string_view, {2}> Symbols({0}) {{\n"
                              "    return {{\n{3}    }};\n}}\n",
                              enumeration.Name, members, enumeration.Members.size(), symbols));
}

std::string EventTables(const Model& model, const File& file) {
    Headers headers{"sdk/analytics/records/AvroEncoder.h"};
    std::string body;
    for (const Record& record : file.Records) {
        if (record.Is != Record::Kind::Record) continue;
        headers.insert(HeaderOf(record.Name));
        body +=
            fmt::format("constinit const RecordSchema {0}::Schema{{\"{0}\", {1}, \"{2}\", R\"({3})\"}};\n\n",
                        record.Name, record.TypeId.value_or(0), Subject(record), SchemaText(model, record));
        body += fmt::format("void {}::Encode(AvroEncoder& encoder) const {{\n", record.Name);
        for (const Field* field : model.AllFields(record))
            body += fmt::format("    encoder.Write({});\n", field->Member);
        body += "}\n\n";
    }
    return Source(file.Path, headers, body);
}

}  // namespace

std::map<std::string, std::string> Generate(const Model& model) {
    std::map<std::string, std::string> files;
    Headers all{"tuple"};
    std::vector<std::string_view> records;
    for (const File& file : model.Files()) {
        for (const Record& record : file.Records) {
            files[HeaderOf(record.Name)] = EventHeader(model, record);
            all.insert(HeaderOf(record.Name));
            if (record.Is == Record::Kind::Record) records.push_back(record.Name);
        }
        for (const Enumeration& enumeration : file.Enumerations)
            files[HeaderOf(enumeration.Name)] = SymbolsHeader(enumeration);
        files[fmt::format("tables/{}.cpp", file.Subject)] = EventTables(model, file);
    }
    files[HeaderOf("AllRecords")] =
        Header("all schema files", all,
               fmt::format("using AllRecords = std::tuple<{}>;\n", fmt::join(records, ", ")));
    files["tables/AllSchemas.cpp"] =
        Source("all schema files", {HeaderOf("AllRecords")},
               fmt::format("std::span<const RecordSchema* const> AllSchemas() noexcept {{\n"
                           "    static constexpr const RecordSchema* All[] = {{&{}::Schema}};\n"
                           "    return All;\n}}\n",
                           fmt::join(records, "::Schema, &")));
    return files;
}

}  // namespace Schema::Avro
