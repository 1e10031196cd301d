/*
 * Defines the tags as compile-time constants, a name and a hash for each, all from a single list.
 * `HV_ABILITY_TAGS` applies the macro it is given to every tag: here that makes the constants, and
 * the table from hash to name is filled from the same list. `HashOf` has run by the time the
 * program starts, so finding a tag by its hash compares integers, not text.
 */
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "support/collections/OrderedDictionary.h"

// The tags by which abilities and status effects find each other. The design data holds hashes of their
// names.

namespace Havrel::AbilityTags {

/// Two sums over alternate characters, which design data and code must compute alike.
constexpr std::int32_t HashOf(std::u16string_view name) noexcept {
    // Unsigned, because the products outgrow 32 bits after a few characters, and only unsigned
    // overflow is defined to wrap.
    std::uint32_t sums[] = {5381, 5381};
    // Even positions feed the first sum, odd ones the second, and `*` binds before `^`. For
    // `Stun`, `S` (83) makes the first 5381 * 33 ^ 83 = 177654, and `t` (116) makes the second
    // 177617.
    for (std::size_t at = 0; at < name.size() && name[at] != 0; ++at)
        sums[at % 2] = sums[at % 2] * 33 ^ name[at];
    // The top bit becomes the sign, so a hash may be negative.
    return static_cast<std::int32_t>(sums[0] + sums[1] * 1566083941);
}

// A new tag needs only an entry here. Renaming one changes its hash, so the design data has to
// follow. No two tags may hash alike, as the hash is the key of the table.
#define HV_ABILITY_TAGS(TAG)     \
    TAG(Positive)                \
    TAG(Negative)                \
    TAG(Hidden)                  \
    TAG(DamageOverTime)          \
    TAG(HealOverTime)            \
    TAG(AttackMainColor)         \
    TAG(AttackPurple)            \
    TAG(AttackBlue)              \
    TAG(AttackRed)               \
    TAG(AttackGreen)             \
    TAG(AttackYellow)            \
    TAG(Defense)                 \
    TAG(Speed)                   \
    TAG(Accuracy)                \
    TAG(CriticalChance)          \
    TAG(CriticalDamage)          \
    TAG(BlockChance)             \
    TAG(DodgeChance)             \
    TAG(Vulnerability)           \
    TAG(Robustness)              \
    TAG(Immunity)                \
    TAG(ImmunityDoT)             \
    TAG(ImmunitySpeed)           \
    TAG(ImmunityAgainstCritical) \
    TAG(CounterAttack)           \
    TAG(Lockdown)                \
    TAG(BlockCharge)             \
    TAG(ReflectDebuffs)          \
    TAG(Taunt)                   \
    TAG(Stealth)                 \
    TAG(Stun)                    \
    TAG(RaidBossStun)            \
    TAG(BlockAmount)             \
    TAG(ImmunitySpd)             \
    TAG(ImmunityAtk)             \
    TAG(ImmunityDef)             \
    TAG(ImmunityCrit)            \
    TAG(ImmunityRes)             \
    TAG(ImmunityAcc)             \
    TAG(Invulnerability)         \
    TAG(BlockBuffs)              \
    TAG(BlockHeal)               \
    TAG(HeavyDoT)                \
    TAG(Armor)                   \
    TAG(Resurrect)               \
    TAG(RedirectDmg)             \
    TAG(Revenge)                 \
    TAG(Bomb)                    \
    TAG(ShareDmg)                \
    TAG(KorvashTag)              \
    TAG(TessmorTag)              \
    TAG(OlvessaTag)              \
    TAG(TumbrikTag)              \
    TAG(Untransferable)          \
    TAG(RemoveOnCasterDefeat)    \
    TAG(KeepOnCasterDefeat)      \
    TAG(BuffColorUpRed)          \
    TAG(BuffColorUpMain)         \
    TAG(OlvessaPassiveTag)

// For each tag its name, as in `Stun`, and the hash of it, as in `StunHash`.
#define HV_ABILITY_TAG(name)                        \
    inline constexpr std::string_view name = #name; \
    inline constexpr std::int32_t name##Hash = HashOf(u"" #name);
// The macro is dropped right after this, so that another expansion of the list can define its own
// under the same name.
HV_ABILITY_TAGS(HV_ABILITY_TAG)
#undef HV_ABILITY_TAG

const OrderedDictionary<std::int32_t, std::string_view>& StatusEffectsHashToString();

}  // namespace Havrel::AbilityTags
