#pragma once

#include "serialization/loose/LooseValue.h"

namespace Havrel {

class GameContent;

/// Throws a FormatException for what a record or an event names in vain: a record of another class than its
/// key asks for, a picture, a value that nobody gives to its formula, a counter that it never sets, or a
/// variable that would stay in its text.
void CheckReferences(const LooseValue& value, const GameContent& content);

}  // namespace Havrel
