#pragma once

#include <string>

#include "tools/schema/Model.h"

namespace Schema::Avro {

/// What the collector files the record under. Empty for one that is only sent inside others.
std::string Subject(const Record& record);

/// The record's Avro schema as JSON. A named type is written out where it first occurs, and named afterwards.
std::string SchemaText(const Model& model, const Record& record);

}  // namespace Schema::Avro
