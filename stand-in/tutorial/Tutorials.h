#pragma once

#include <span>
#include <string_view>

#include "stand-in/world/Commands.h"

namespace StandIn {

/// One tutorial runs at a time: the first whose requirements are met. A step that has a reward of the uid
/// "reward-<its own>" pays that when it first ends.
void AddTutorialCommands(Commands& commands);

/// The caller has seen all tutorials, but for those that are named, which haven't begun.
void CompleteTutorials(Call& call, std::span<const std::string_view> except = {});

}  // namespace StandIn
