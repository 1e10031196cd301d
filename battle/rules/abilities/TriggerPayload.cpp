/*
 * Reads trigger payloads: who caused them, whom they hit and how they look as text. Describe
 * visits the variant and picks a TextOf overload by the payload's type. The caster and target
 * getters try casts and damage first and leave the rest to AsCharacterPayload, which gathers the
 * types built on CharacterTriggerPayload. What they return points to characters or into the
 * payload, so nothing here owns anything.
 */
#include "battle/rules/abilities/TriggerPayload.h"

#include <fmt/format.h>

#include "battle/rules/abilities/ActiveCast.h"
#include "core/errors/TypeName.h"
#include "data/AbilityData.h"
#include "data/AbilityEffect.h"
#include "match3/tiles/BaseTile.h"
#include "models/battle/abilities/CastAbility.h"
#include "support/collections/Empty.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel::Rules {
namespace {

// Lets the texts below name a missing caster or target without a check of their own.
std::string_view NameOf(const Character* character) {
    return character ? std::string_view(character->Uid()) : "nobody";
}

bool IsOfPlayer(const Character* character) { return character && character->IsOnPlayerTeam(); }

// Catches payloads without an overload of their own, such as BoardShuffleTriggerPayload. A type
// derived from CharacterTriggerPayload would land here as well, because the template fits better
// than a conversion to the base. It therefore needs its own overload to get a text.
std::string TextOf(const auto&, TriggerType) { return {}; }
std::string TextOf(const BattleStartTriggerPayload&, TriggerType) { return "Battle Starts"; }

std::string TextOf(const CastTriggerPayload& cast, TriggerType) {
    const std::string text = "Ability: " + OrEmpty(cast.Ability->AbilityData()->Uid);
    // The cast is taken for an ActiveCast unless it is expiring, so whoever raises a non-expiring
    // payload must put one in it.
    return cast.IsExpiring
               ? text
               : fmt::format("{} at level:{}", text, static_cast<const ActiveCast&>(*cast.Ability).Level);
}

std::string TextOf(const CounterTriggerPayload& counter, TriggerType) {
    return fmt::format("{}: {} -> {}", counter.Counter, counter.OldValue, counter.NewValue);
}
std::string TextOf(const WaveTriggerPayload& wave, TriggerType) {
    return fmt::format("Wave Number: {}", wave.WaveNumber);
}
std::string TextOf(const ComboTriggerPayload& combo, TriggerType) {
    return fmt::format("Combo Number: {}", combo.ComboNumber);
}
std::string TextOf(const TurnTickTriggerPayload& turn, TriggerType) {
    return fmt::format("Tick: {}", ToString(turn.Tick));
}
std::string TextOf(const SingleTileTriggerPayload& tile, TriggerType) {
    return fmt::format("Color: {}", ToString(tile.Color));
}

// Adds up the tiles by color. Two tiles of color A and one of B read "A - 2 |B - 1"; no tiles give
// an empty text.
std::string TextOf(const MultiTilesTriggerPayload& tiles, TriggerType) {
    OrderedDictionary<ColorType, int> counts;
    for (const SingleTileTriggerPayload& tile : tiles.MatchedTiles)
        ++counts.GetOrAdd(tile.Color);
    std::string text;
    for (const auto& [color, count] : counts)
        text += fmt::format("{}{} - {}", text.empty() ? "" : " |", ToString(color), count);
    return text;
}

std::string TextOf(const CharacterTriggerPayload& characters, TriggerType) {
    const auto& [caster, target] = characters;
    return fmt::format(
        "Character Caster: {} | On Player Team?: {}\nCharacter Target: {} | On Player Team?: {}",
        NameOf(caster), IsOfPlayer(caster), NameOf(target), IsOfPlayer(target));
}

// The effect's dynamic type gives the name, so Effect must be set. Buffs and debuffs share the
// same wording.
std::string TextOf(const BuffDebuffTriggerPayload& status, TriggerType) {
    return fmt::format(
        "{}'s (on player's team ? {}) received a buff (or debuff) - {} from {}'s (on player's team ? {})",
        NameOf(status.CharacterTarget), IsOfPlayer(status.CharacterTarget),
        ShortTypeName(typeid(*status.Effect)), NameOf(status.CharacterCaster),
        IsOfPlayer(status.CharacterCaster));
}

std::string TextOf(const VitalsChangedTriggerPayload& change, TriggerType trigger) {
    // The payload doesn't say which value changed, so the trigger has to. Whatever is neither
    // health nor armor reads as charge. The amount keeps its sign: -12.5 is printed as "-12.5",
    // 5.0 as "5".
    const std::string_view what = trigger == TriggerType::HealthChanged  ? "health"
                                  : trigger == TriggerType::ArmorChanged ? "armor"
                                                                         : "charge";
    return fmt::format("{} (player's team:{}) changed the {} of {} (player's team:{}) by {:g}",
                       NameOf(change.CharacterCaster), IsOfPlayer(change.CharacterCaster), what,
                       NameOf(change.CharacterTarget), IsOfPlayer(change.CharacterTarget), change.Amount);
}

std::string TextOf(const DamageInfo& attack, TriggerType trigger) {
    // Relies on the order of TriggerType: values before WillDealDamage read as received damage,
    // that one and those after it as dealt. Moving enum values changes this text.
    return fmt::format("{}DamageTriggerPayload: Damage Occured From:{} To:{}",
                       trigger < TriggerType::WillDealDamage ? "Receive" : "Deal", NameOf(attack.Attacker),
                       NameOf(&attack.GetTarget()));
}

}  // namespace

std::string Describe(TriggerType trigger, const TriggerPayload& payload) {
    // The trigger goes along for payloads that serve several triggers, which are changed vitals
    // and damage.
    return std::visit([&](const auto& each) { return TextOf(each, trigger); }, payload);
}

// Copies what is needed, so the payload still holds when the tile changes later. A kind that loses
// its color when cloned counts as having none.
SingleTileTriggerPayload PayloadOf(const BaseTile& tile) noexcept {
    return {tile.Kind().LosesColorWhenCloned ? ColorType::NoColor : tile.TypeIndex(),
            tile.SpecialTypeIndex()};
}

// std::get_if matches the exact alternative and not a base class, so the derived payloads are
// asked for by name. A new one needs its own line here, or the getters below give null for it. The
// result is valid as long as the payload keeps its value.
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

// For damage there is a target in any case, while the attacker above may be null. Waves, combos,
// tiles and the like give null.
Character* GetTriggerTargetModel(const TriggerPayload& payload) noexcept {
    if (const auto* const cast = std::get_if<CastTriggerPayload>(&payload)) return cast->Ability->Target();
    if (const auto* const damage = std::get_if<DamageInfo>(&payload)) return &damage->GetTarget();
    const auto* const characters = AsCharacterPayload(payload);
    return characters ? characters->CharacterTarget : nullptr;
}

}  // namespace Havrel::Rules
