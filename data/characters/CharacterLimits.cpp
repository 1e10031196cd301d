/*
 * Derives a character's limits from the length of its cost curves, and picks its speed tag by
 * comparing with fixed thresholds.
 */
#include "data/characters/CharacterLimits.h"

#include "data/CharacterConfig.h"
#include "data/characters/CostCurves.h"
#include "data/constants/GameConstants.h"

namespace Havrel {

// A price leads from one level to the next and level 1 has none, so 49 prices give level 50.
int MaxLevel(const CharacterConfig& config) {
    return CountSteps(config.CostCurves, CostCurveType::TrainXp) + 1;
}
int MaxGearTier(const CharacterConfig& config) {
    return CountSteps(config.CostCurves, CostCurveType::GearTierResource) + 1;
}
// Nothing is added here: 5 prices give 5 stars.
int MaxStarRating(const CharacterConfig& config) {
    return CountSteps(config.CostCurves, CostCurveType::EvolveShard);
}

const std::shared_ptr<const SpriteDataRef>& GetSpriteForSpeed(const CharacterConfig& config,
                                                              int speed) noexcept {
    using namespace GameConstants;
    // The thresholds rise and include their own value, so the order of the checks matters: 9 is
    // fast, 10 average, 16 very slow.
    if (speed <= VeryFastSpeedThreshold) return config.VeryFastSpeedTagSprite;
    if (speed <= FastSpeedThreshold) return config.FastSpeedTagSprite;
    if (speed <= AverageSpeedThreshold) return config.AverageSpeedTagSprite;
    if (speed <= SlowSpeedThreshold) return config.SlowSpeedTagSprite;
    return config.VerySlowSpeedTagSprite;
}

}  // namespace Havrel
