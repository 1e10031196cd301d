/*
 * Finds the counter for a currency uid by going through a small table fixed at compile time.
 */
#pragma once

#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/ui/navigation/bars/ITopBar.h"

namespace Havrel::GachaUtil {

/// The counter that shows a currency of the summons; `None` for any other.
constexpr TopBarResourceEnum GetGachaTopBarResource(std::string_view currencyUid) noexcept {
    using enum PseudoEnums::CurrencyType;
    constexpr std::pair<PseudoEnums::CurrencyType, TopBarResourceEnum> counters[] = {
        {HC_Gems, TopBarResourceEnum::Gems},
        {GachaCapsulePiece_Basic, TopBarResourceEnum::GachaBasic},
        {GachaCapsulePiece_Premium, TopBarResourceEnum::GachaPremium},
        {GachaCapsulePiece_Hero, TopBarResourceEnum::GachaHeroes},
        {GachaCapsulePiece_Villain, TopBarResourceEnum::GachaVillains}};
    // The caller has a string and the table has enum values, so each is turned into its uid for
    // the comparison. A uid that matches no row runs through to `None`.
    for (const auto& [currency, counter] : counters) {
        if (PseudoEnumConverter::GetUid(currency) == currencyUid) return counter;
    }
    return TopBarResourceEnum::None;
}

}  // namespace Havrel::GachaUtil
