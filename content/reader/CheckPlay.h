#pragma once

#include "serialization/loose/LooseValue.h"

namespace Havrel {

class GameContent;
struct BaseData;

// What can be read, and goes wrong in play. Both throw a FormatException for it.

void CheckPlay(const BaseData& record);
void CheckPlayOfEvent(const LooseValue& entry, const GameContent& content);

}  // namespace Havrel
