#pragma once

#include "data/status-effects/StatusEffectInfos.h"

namespace Havrel {

class StatusEffect;

/// The icon, texts and lingering effect that show it.
StatusEffectInfoWithTag GetStatusEffectInfoWithTag(const StatusEffectConfig& config,
                                                   const StatusEffect& effect);

}  // namespace Havrel
