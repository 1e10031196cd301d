#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Havrel {

struct CharacterConfig;
struct SpriteDataRef;

int MaxLevel(const CharacterConfig& config);
int MaxGearTier(const CharacterConfig& config);
int MaxStarRating(const CharacterConfig& config);

/// The tag that tells how often a character acts: the lower its speed, the more often.
const std::shared_ptr<const SpriteDataRef>& GetSpriteForSpeed(const CharacterConfig& config,
                                                              int speed) noexcept;

}  // namespace Havrel
