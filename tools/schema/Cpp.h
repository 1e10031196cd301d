#pragma once

#include <set>
#include <string>

#include "tools/schema/Model.h"

// How the schema's types read in C++.

namespace Schema {

/// Where generated names live: `::Havrel::AbilityData`.
std::string QualifiedName(std::string_view name);

/// Whether a field of this type refers to a record that it shares with others.
bool IsShared(const Record& record);

/// The type of the member that holds such a value. Members may bear the name of their own type, so every type
/// is fully qualified.
std::string CppType(const Model& model, const TypeUse& type);

/// The member's value until somebody sets it, or nothing where the type sees to it.
std::string Initializer(const Model& model, const Field& field);

/// What a header needs for members of these types.
struct Needs {
    std::set<std::string> SystemHeaders;
    std::set<std::string> Headers;
    std::set<std::string> Declarations;

    void Add(const Model& model, const TypeUse& type, bool nested = false);
};

}  // namespace Schema
