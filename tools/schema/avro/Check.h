#pragma once

#include "tools/schema/Model.h"

namespace Schema::Avro {

/// Reports what the language can say but Avro can't: it knows fields and symbols only by their positions.
void Check(const Model& model, Errors& errors);

}  // namespace Schema::Avro
