#pragma once

#include <functional>
#include <string_view>

#include "tests/app/kit/TestGame.h"

namespace Havrel {

/// Does what the tutorial asks, by real touches, and plays the battles on the way, until the condition holds.
/// With a folder, it leaves a picture of each step there.
void FollowTutorial(TestGame& game, const std::function<bool()>& until, std::string_view pictures = {});

}  // namespace Havrel
