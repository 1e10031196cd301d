/*
 * Comparers for sorting that answer false for equal elements, as `std::sort` demands. Colours and
 * factions go by their place in a fixed list: Green is at 1 and Yellow at 3, so Green comes first.
 */
#include "game/services/app-core/utilities/DisplayOrder.h"

#include "data/GroupBonusData.h"
#include "data/localization/LocalizationUtil.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "support/collections/Empty.h"
#include "support/text/Text.h"

namespace Havrel {

bool ColorTypeComparer(ColorType left, ColorType right) noexcept {
    using enum ColorType;
    constexpr ColorType order[] = {Red, Green, Blue, Yellow, Purple};
    return IndexOf(order, left) < IndexOf(order, right);
}

bool FactionComparer(PseudoEnums::Faction left, PseudoEnums::Faction right) noexcept {
    using enum PseudoEnums::Faction;
    constexpr PseudoEnums::Faction order[] = {Hero, Villain, Neutral};
    return IndexOf(order, left) < IndexOf(order, right);
}

bool GroupBonusesComparer(const GroupBonusData* left, const GroupBonusData* right) {
    // A bonus comes before null, but null comes before nothing, not even another null.
    if (!left || !right) return left != nullptr;
    // UTF-16 units are compared, not a language's alphabet, so "É" comes after "Z".
    const auto name = [](const GroupBonusData& bonus) {
        return ToUtf16(LocalizationUtil::Localize(OrEmpty(bonus.LocalizationKey)));
    };
    return name(*left) < name(*right);
}

}  // namespace Havrel
