/*
 * Tells a running battle from a lost, won or processed one.
 */
#pragma once

#include "core/Namespaces.h"

namespace Havrel {

enum class BattleStateStatus { Running, EndedWithLost, EndedWithWin, Processed };

}  // namespace Havrel
