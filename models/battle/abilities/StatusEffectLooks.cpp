/*
 * Finds how a status effect is shown, passing its tags, the short class name of its record and its
 * ability's friendly name to the lookup in the config.
 */
#include "models/battle/abilities/StatusEffectLooks.h"

#include "core/errors/TypeName.h"
#include "data/AbilityData.h"
#include "data/AbilityEffect.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/abilities/StatusEffect.h"
#include "support/collections/Empty.h"

namespace Havrel {

StatusEffectInfoWithTag GetStatusEffectInfoWithTag(const StatusEffectConfig& config,
                                                   const StatusEffect& effect) {
    // A reference makes typeid give the record's actual class, not the pointer's type.
    const AbilityEffect& record = *effect.Data();
    return GetStatusEffectInfoWithTag(config, effect.Tags(), ShortTypeName(typeid(record)),
                                      OrEmpty(effect.Owner()->AbilityData()->FriendlyName));
}

}  // namespace Havrel
