#pragma once

#include "engine/objects/DataObject.h"

namespace Ostrel {

/// How a surface is drawn.
class Material final : public DataObject {};

}  // namespace Ostrel
