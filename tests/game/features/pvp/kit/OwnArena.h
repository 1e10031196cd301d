#pragma once

#include "tests/content/reader/kit/SampleContent.h"

namespace Havrel {

/// The project's own content, but an arena whose figures are these tests' own, so that nobody has to keep to
/// them. Its tiers begin at 0, 30, 100 and 250 trophies, in the second league at 400 and 600, in the third at
/// 900 and 1200, and each pays 30 gems. A day's ranking pays 20 medals for the lowest group, 40 for the next
/// and so on, a season's 300 and 600.
const GameContent& ContentWithOwnArena();

}  // namespace Havrel
