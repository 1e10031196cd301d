#pragma once

#include "tests/content/reader/kit/SampleContent.h"

namespace Havrel {

/// The project's own content, but one or two players can beat its raids, which else take a whole guild: the
/// bosses have a health of 6000, 12000, 24000 and 48000, and hit accordingly.
const GameContent& ContentWithSmallRaids();

}  // namespace Havrel
