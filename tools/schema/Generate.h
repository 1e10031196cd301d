#pragma once

#include <map>
#include <string>

#include "tools/schema/Model.h"

namespace Schema {

/// What the schema becomes: the text of each generated file by its path. Each type has a header of its own,
/// so that whoever needs one record doesn't build the others; each schema file has a source with the tables
/// of its types.
std::map<std::string, std::string> Generate(const Model& model);

}  // namespace Schema
