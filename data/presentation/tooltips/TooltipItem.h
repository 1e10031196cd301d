#pragma once

#include "core/Namespaces.h"

namespace Havrel {

/// What the player can ask about in a tooltip. Assets store the numbers.
enum class TooltipItem {
    Coins,
    LivingWorldEnergy,
    GuildEnergy,
    PvpEnergy,
    Gems,
    Gear,
    Elements,
    Metatopes,
    CharacterShards,
    RecruitementShards,
    SupportItem,
    BattleItem,
    PlayerXp,
    Reputation,
    GuildCredits,
    ChallengeTokens,
    PvpCredits,
    CharacterTokens,
    SuperCharacterTokens,
    PlayerProfileFrame,
    PlayerProfilePortrait,
    PlayerProfileTitle,
};

/// Whether the item is what the player can buy with money.
constexpr bool IsHardCashTooltipItem(TooltipItem item) noexcept { return item == TooltipItem::Gems; }

}  // namespace Havrel
