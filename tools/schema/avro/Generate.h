#pragma once

#include <map>
#include <string>

#include "tools/schema/Model.h"

namespace Schema::Avro {

/// What analytics records become, by path: a header with a plain struct for each type, and for each schema
/// file a source with the encoders and schema texts.
std::map<std::string, std::string> Generate(const Model& model);

}  // namespace Schema::Avro
