/*
 * Turns the types and defaults of a schema's fields into C++ source text, and collects the
 * includes and forward declarations that this text needs. CppType and BareType call each other to
 * work through nested types. IsShared makes the central choice: values are held directly, other
 * records through a shared pointer. Needs::Add follows the same choice, so a change to how a type
 * is written has to be matched there.
 */
#include "tools/schema/Cpp.h"

#include <algorithm>
#include <fmt/format.h>

#include "tools/schema/Types.h"

namespace Schema {
namespace {

std::string Join(const std::vector<std::string>& parts) { return fmt::format("{}", fmt::join(parts, ", ")); }

/// The name of a class as it reads among the members of the record. A member may bear that name, even its own
/// type's; then it takes the namespace too.
std::string NameInside(const Model& model, const Record& record, std::string_view qualifiedName) {
    // Only names that begin with :: are shortened; others, such as those of plain C++ types, stay
    // as they are. ::Havrel::Shop becomes Shop unless a field of the record, inherited or its own,
    // is called Shop.
    if (!qualifiedName.starts_with("::")) return std::string(qualifiedName);
    const std::string_view name = qualifiedName.substr(qualifiedName.rfind(':') + 1);
    const bool isHidden = std::ranges::any_of(model.AllFields(record),
                                              [&](const Field* field) { return field->Member == name; });
    return std::string(isHidden ? qualifiedName : name);
}

std::string BareType(const Model& model, const Record& holder, const TypeUse& type) {
    if (const BuiltInType* builtIn = FindBuiltIn(type.Name)) {
        const std::string name = NameInside(model, holder, builtIn->Cpp);
        if (type.Arguments.empty()) return name;
        std::vector<std::string> arguments;
        for (const TypeUse& argument : type.Arguments) {
            const std::string inner = CppType(model, holder, argument);
            // Lists in lists compare as the same list or not at all, which only a shared one can.
            arguments.push_back(argument.Arguments.empty() ? inner
                                                           : fmt::format("std::shared_ptr<const {}>", inner));
        }
        return fmt::format("{}<{}>", name, Join(arguments));
    }
    const Record* record = model.FindRecord(type.Name);
    const std::string name = NameInside(model, holder, "::Havrel::" + type.Name);
    // Enumerations aren't found as records and are held directly, like values.
    if (!record || !IsShared(*record)) return name;
    return fmt::format("std::shared_ptr<{}{}>", model.IsMutable(*record) ? "" : "const ", name);
}

}  // namespace

bool IsShared(const Record& record) { return record.Is != Record::Kind::Value; }

std::string CppType(const Model& model, const Record& record, const TypeUse& type) {
    const Record* held = model.FindRecord(type.Name);
    std::string bare = BareType(model, record, type);
    // A pointer can be empty by itself.
    return type.Optional && !(held && IsShared(*held)) ? fmt::format("std::optional<{}>", bare) : bare;
}

std::string Initializer(const Model& model, const Record& record, const Field& field) {
    const BuiltInType* builtIn = FindBuiltIn(field.Type.Name);
    // An optional or an empty pointer already starts out as absent.
    if (field.Type.Optional) return {};
    if (!field.Default) {
        if (model.FindEnumeration(field.Type.Name)) return "{}";
        if (field.Type.Name == "bool") return " = false";
        return builtIn && builtIn->IsNumber ? " = 0" : "";
    }
    // Comes before the plain case below, since a member's name needs its enumeration in front of
    // it.
    if (model.FindEnumeration(field.Type.Name)) {
        return fmt::format(" = {}::{}", NameInside(model, record, "::Havrel::" + field.Type.Name),
                           *field.Default);
    }
    if (field.Type.Name == "string") return fmt::format(" = \"{}\"", *field.Default);
    // The suffix needs a point: 1.5 becomes 1.5f, but 1f would be no valid C++, so 1 stays as it
    // is.
    const bool hasPoint = field.Default->find('.') != std::string::npos;
    return fmt::format(" = {}{}", *field.Default, field.Type.Name == "float32" && hasPoint ? "f" : "");
}

void Needs::Add(const Model& model, const TypeUse& type, bool nested) {
    // Matches BareType, which wraps an inner type with arguments in a shared pointer.
    if (nested && !type.Arguments.empty()) SystemHeaders.insert("memory");
    for (const TypeUse& argument : type.Arguments)
        Add(model, argument, true);

    if (const Record* record = model.FindRecord(type.Name); record && IsShared(*record)) {
        SystemHeaders.insert("memory");
        Declarations.insert(type.Name);
        // A pointer needs no more than the declaration, and it can be empty itself, so neither the
        // record's header nor optional is added.
        return;
    }
    if (type.Optional) SystemHeaders.insert("optional");
    const BuiltInType* builtIn = FindBuiltIn(type.Name);
    if (!builtIn) {
        // Values and enumerations are held directly, so the compiler needs their full definition.
        Headers.insert(fmt::format("data/{}.h", type.Name));
    } else if (!builtIn->Header.empty()) {
        (builtIn->Header.find('/') == std::string_view::npos ? SystemHeaders : Headers)
            .insert(std::string(builtIn->Header));
    }
}

}  // namespace Schema
