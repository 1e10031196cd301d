#pragma once

#include <string_view>

#include "sdk/analytics/records/RecordSchema.h"
#include "serialization/loose/LooseValue.h"

namespace StandIn {

/// Reads a record with the Apache library, from nothing but its schema text: none of the client's code has a
/// say. Records become maps, enumerations their symbols, ids upper-case hexadecimal texts. Bytes that don't
/// fit, or are left over, are an `InvalidDataException`.
Ovrin::LooseValue DecodeAvro(const Talvera::Events::RecordSchema& schema, std::string_view bytes);

}  // namespace StandIn
