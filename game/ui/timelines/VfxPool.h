#pragma once

#include "core/life/Ref.h"
#include "engine/objects/GameObject.h"
#include "support/pools/GenericPool.h"

namespace Havrel {

/// The instances of one effect's template.
using VfxPool = GenericPool<Ref<GameObject>>;

}  // namespace Havrel
