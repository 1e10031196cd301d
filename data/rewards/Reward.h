#pragma once

#include <cstdint>
#include <memory>

#include "core/Namespaces.h"

namespace Havrel {

struct ResourceData;
struct SpriteDataRef;

/// The sprites around the icon of a reward; there may be none.
struct RewardFrame {
    std::shared_ptr<const SpriteDataRef> Background;
    std::shared_ptr<const SpriteDataRef> Shadow;
    std::shared_ptr<const SpriteDataRef> CheckMarkOverlay;  // once the reward has been claimed
};

/// A reward as a view shows it.
struct Reward {
    std::shared_ptr<const ResourceData> Resource;
    std::int64_t Amount = 0;
    std::shared_ptr<const RewardFrame> Frame;
};

}  // namespace Havrel
