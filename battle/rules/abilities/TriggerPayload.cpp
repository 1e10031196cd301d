#include "battle/rules/abilities/TriggerPayload.h"

#include "match3/tiles/BaseTile.h"
#include "models/battle/abilities/CastAbility.h"

namespace Havrel::Rules {

SingleTileTriggerPayload PayloadOf(const BaseTile& tile) noexcept {
    return {tile.Kind().LosesColorWhenCloned ? ColorType::NoColor : tile.TypeIndex(),
            tile.SpecialTypeIndex()};
}

const CharacterTriggerPayload* AsCharacterPayload(const TriggerPayload& payload) noexcept {
    if (const auto* const vitals = std::get_if<VitalsChangedTriggerPayload>(&payload)) return vitals;
    if (const auto* const status = std::get_if<BuffDebuffTriggerPayload>(&payload)) return status;
    return std::get_if<CharacterTriggerPayload>(&payload);
}

Character* GetTriggerCasterModel(const TriggerPayload& payload) noexcept {
    if (const auto* const cast = std::get_if<CastTriggerPayload>(&payload)) return cast->Ability->Caster();
    if (const auto* const damage = std::get_if<DamageInfo>(&payload)) return damage->Attacker;
    const auto* const characters = AsCharacterPayload(payload);
    return characters ? characters->CharacterCaster : nullptr;
}

Character* GetTriggerTargetModel(const TriggerPayload& payload) noexcept {
    if (const auto* const cast = std::get_if<CastTriggerPayload>(&payload)) return cast->Ability->Target();
    if (const auto* const damage = std::get_if<DamageInfo>(&payload)) return &damage->GetTarget();
    const auto* const characters = AsCharacterPayload(payload);
    return characters ? characters->CharacterTarget : nullptr;
}

}  // namespace Havrel::Rules
