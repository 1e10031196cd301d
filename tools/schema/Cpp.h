#pragma once

#include <set>
#include <string>

#include "tools/schema/Model.h"

// How the schema's types read in C++.

namespace Schema {

/// Whether a field of this type refers to a record that it shares with others.
bool IsShared(const Record& record);

/// The type of the record's member that holds such a value.
std::string CppType(const Model& model, const Record& record, const TypeUse& type);

/// The member's value until somebody sets it, or nothing where the type sees to it.
std::string Initializer(const Model& model, const Record& record, const Field& field);

/// What a header needs for members of these types.
struct Needs {
    std::set<std::string> SystemHeaders;
    std::set<std::string> Headers;
    std::set<std::string> Declarations;

    void Add(const Model& model, const TypeUse& type, bool nested = false);
};

}  // namespace Schema
