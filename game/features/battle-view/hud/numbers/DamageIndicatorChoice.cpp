/*
 * Picks the number style, the number text and the label of a hit from its data alone. In both
 * choosers the first match wins, so the order of the tests is the ranking.
 */
#include "game/features/battle-view/hud/numbers/DamageIndicatorChoice.h"

#include <string>

namespace Havrel {

std::optional<NumberKind> GetNumberDamageIndicator(const DamageInfo& hit) noexcept {
    if (hit.IsAttackCritical) return NumberKind::Critical;
    if (hit.HasDamageBlocked) return NumberKind::Block;
    if (hit.Damage < 0) return NumberKind::Heal;
    switch (hit.MultiplierAttackType) {
        case MultiplierType::Strong:
            return NumberKind::Strong;
        case MultiplierType::Normal:
            return NumberKind::Normal;
        case MultiplierType::Weak:
            return NumberKind::Weak;
        default:
            return std::nullopt;
    }
}

std::string GetNumberDamageText(const DamageInfo& hit) {
    // Widened first, since the lowest 32-bit value, -2147483648, has no positive counterpart in
    // its own type.
    if (hit.Damage < 0) return std::to_string(-std::int64_t{hit.Damage});
    // Multiplier types past Strong give no digits, though a critical or blocked hit of such a type
    // still gets a style.
    return hit.MultiplierAttackType > MultiplierType::Strong ? std::string() : std::to_string(hit.Damage);
}

std::optional<LabelKind> GetLabelDamageIndicator(const DamageInfo& hit, bool isGain) noexcept {
    if (hit.TargetIsImmuneToCriticalAttack) return LabelKind::ImmuneCritical;
    if (hit.IsAttackCritical) return LabelKind::Critical;
    if (hit.HasAttackMissed) return LabelKind::Miss;
    if (hit.HasAttackDodged) return LabelKind::Dodge;
    if (hit.HasDamageBlocked) return LabelKind::Block;
    // A gain of zero counts as healing here, while the style of its number goes by the multiplier.
    if (hit.Damage <= 0 && isGain) return LabelKind::Heal;
    if (hit.MultiplierAttackType == MultiplierType::Strong) return LabelKind::Strong;
    if (hit.MultiplierAttackType == MultiplierType::Weak) return LabelKind::Weak;
    return std::nullopt;
}

}  // namespace Havrel
