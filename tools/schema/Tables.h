#pragma once

#include <string>

#include "tools/schema/Model.h"

namespace Schema {

/// The source that describes all types of one schema file to the serialization library.
std::string Tables(const Model& model, const File& file);

/// The source of the one function that makes the types of all files known.
std::string Registration(const Model& model);

}  // namespace Schema
