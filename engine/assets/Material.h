#pragma once

#include "engine/assets/Asset.h"

namespace Ostrel {

/// How a surface is drawn.
class Material final : public Asset {};

}  // namespace Ostrel
