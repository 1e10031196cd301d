#pragma once

#include <vector>

#include "battle/rules/Characters.h"
#include "battle/rules/abilities/TriggerPayload.h"

namespace Havrel::Rules {

struct CompiledGroup;

/// Lets what reacts to damage run once for each target of a power move or of a move's tiles, however often
/// that is hit.
class TriggeredAbilities {
public:
    bool IsAlreadyTriggered(const TriggerPayload& payload, const CastAbility& reacting,
                            const CompiledGroup& group) const;
    void Register(const TriggerPayload& payload, const CastAbility& reacting, const CompiledGroup& group);

    void ForgetPowerMove(const Character* caster, const AbilityData& ability);
    void ForgetTiles();

private:
    struct Reaction {
        // Both null for tiles
        const Character* Attacker;
        const AbilityData* Source;
        const Character* Target;
        const Character* ReactingCaster;
        const CompiledGroup* Group;

        friend bool operator==(const Reaction&, const Reaction&) noexcept = default;
    };

    /// None for what isn't counted.
    static std::optional<Reaction> ReactionTo(const TriggerPayload& payload, const CastAbility& reacting,
                                              const CompiledGroup& group);

    std::vector<Reaction> _reactions;
};

}  // namespace Havrel::Rules
