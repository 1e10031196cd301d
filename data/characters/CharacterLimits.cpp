#include "data/characters/CharacterLimits.h"

#include "data/CharacterConfig.h"
#include "data/characters/CostCurves.h"

namespace Havrel {

int MaxLevel(const CharacterConfig& config) {
    return CountSteps(config.CostCurves, CostCurveType::TrainXp) + 1;
}
int MaxGearTier(const CharacterConfig& config) {
    return CountSteps(config.CostCurves, CostCurveType::GearTierResource) + 1;
}
int MaxStarRating(const CharacterConfig& config) {
    return CountSteps(config.CostCurves, CostCurveType::EvolveShard);
}

const std::shared_ptr<const SpriteDataRef>& GetSpriteForSpeed(const CharacterConfig& config,
                                                              int speed) noexcept {
    if (speed <= 6) return config.VeryFastSpeedTagSprite;
    if (speed <= 9) return config.FastSpeedTagSprite;
    if (speed <= 12) return config.AverageSpeedTagSprite;
    if (speed <= 15) return config.SlowSpeedTagSprite;
    return config.VerySlowSpeedTagSprite;
}

}  // namespace Havrel
