#pragma once

#include <cstdint>

#include "core/life/Trackable.h"
#include "engine/math/GlobalRandom.h"
#include "support/random/Random.h"

namespace Havrel {

/// Gives each battle its seed. They follow from that of the platform, which is new in every run of the game
/// and the same in every run of a test.
class BattleSeeds final : public Trackable {
public:
    std::int32_t Next() { return _random.Next(); }

private:
    Random _random{static_cast<std::int32_t>(GlobalRandom::Seed())};
};

}  // namespace Havrel
