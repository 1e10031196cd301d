#pragma once

#include <string>

#include "tools/schema/Model.h"

namespace Schema {

std::string RecordHeader(const Model& model, const Record& record);
std::string EnumerationHeader(const Enumeration& enumeration);
/// What the game server calls each request, and what it answers.
std::string CommandsHeader(const Model& model);

}  // namespace Schema
