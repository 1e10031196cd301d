#pragma once

#include "tools/schema/Model.h"

namespace Schema {

/// Reports whatever reads well but can't be meant: unknown types, numbers used twice, defaults that don't
/// fit.
void Check(const Model& model, Errors& errors);

}  // namespace Schema
