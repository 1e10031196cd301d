#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel {

struct BattleRestriction;

/// Whether the requirements of the restriction are built as screens can show them. If not, the text says why.
bool IsDataValid(const BattleRestriction& restriction, std::string& error);

}  // namespace Havrel
