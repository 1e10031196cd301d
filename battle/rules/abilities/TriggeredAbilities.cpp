/*
 * Keeps a list of reactions to damage, so that a caller can ask IsAlreadyTriggered before a group
 * runs and call Register when it does. Entries stay until ForgetPowerMove or ForgetTiles strikes
 * them out, and until then further hits on the same target count as answered.
 */
#include "battle/rules/abilities/TriggeredAbilities.h"

#include <algorithm>

#include "models/battle/abilities/CastAbility.h"

namespace Havrel::Rules {

std::optional<TriggeredAbilities::Reaction> TriggeredAbilities::ReactionTo(const TriggerPayload& payload,
                                                                           const CastAbility& reacting,
                                                                           const CompiledGroup& group) {
    const auto* const damage = std::get_if<DamageInfo>(&payload);
    // Damage from neither an ability nor a tile gives no key, so it is never recorded and never
    // counts as already triggered.
    if (!damage || (!damage->IsAbility && !damage->Tile)) return std::nullopt;
    return Reaction{damage->IsAbility ? damage->Attacker : nullptr, damage->SourceAbilityData,
                    &damage->GetTarget(), reacting.Caster(), &group};
}

bool TriggeredAbilities::IsAlreadyTriggered(const TriggerPayload& payload, const CastAbility& reacting,
                                            const CompiledGroup& group) const {
    const auto reaction = ReactionTo(payload, reacting, group);
    return reaction && std::ranges::find(_reactions, *reaction) != _reactions.end();
}

void TriggeredAbilities::Register(const TriggerPayload& payload, const CastAbility& reacting,
                                  const CompiledGroup& group) {
    if (const auto reaction = ReactionTo(payload, reacting, group)) _reactions.push_back(*reaction);
}

/// The damage of a battle item is some hero's.
void TriggeredAbilities::ForgetPowerMove(const Character* caster, const AbilityData& ability) {
    // Without a caster, the entries of this ability go whoever the attacker was.
    std::erase_if(_reactions, [&](const Reaction& each) {
        return each.Source == &ability && (!caster || each.Attacker == caster);
    });
}

void TriggeredAbilities::ForgetTiles() {
    // A null Source marks the entries that came from tiles.
    std::erase_if(_reactions, [](const Reaction& each) { return !each.Source; });
}

}  // namespace Havrel::Rules
