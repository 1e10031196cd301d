/*
 * Fixed table of the home tabs, known at compile time, with one row for each button from left to
 * right. BottomNavigationBarView keeps its own vectors in the same order, so a row's index also
 * finds its button, and moving a row here moves both.
 */
#pragma once

#include <array>
#include <optional>

#include "data/pseudo-enums/PseudoEnums.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/home/ContextId.h"
#include "models/notifications/IBadges.h"

namespace Havrel {

// MarkedTab need not be the row's own tab: ItemShop points to Gacha, while the Gacha row leaves it
// at None.
struct BottomTab {
    ContextId Id;
    ButtonLayout Button;
    // Empty for MainHub, the one row that names no feature.
    std::optional<PseudoEnums::Feature> Feature;
    const char* Name;
    const char* CaptionKey;
    const char* Icon;
    // Qualified because the member takes the name of its own type.
    Havrel::Badge Badge;
    /// On which the marker of its multiplied rewards shows.
    ContextId MarkedTab = ContextId::None;
};

/// From the left.
inline constexpr std::array<BottomTab, 5> BottomTabs{{
    {ContextId::MainHub, ButtonLayout::MainHubButton, std::nullopt, "MainHub", "IDS_HOME_TAB_HUB_BTN",
     "building castle", Badge::MainHub, ContextId::Roster},
    {ContextId::Roster, ButtonLayout::RosterTab, PseudoEnums::Feature::Roster, "Roster",
     "IDS_HOME_TAB_ROSTER_BTN", "item crest", Badge::Roster, ContextId::Roster},
    {ContextId::LivingWorld, ButtonLayout::LivingWorldTab, PseudoEnums::Feature::LivingWorld, "LivingWorld",
     "IDS_HOME_TAB_MAP_BTN", "item orb icon=earth color=#4FB4FF", Badge::Map, ContextId::LivingWorld},
    {ContextId::ItemShop, ButtonLayout::ShopButton, PseudoEnums::Feature::Shop, "Shop",
     "IDS_HOME_TAB_SHOP_BTN", "item chest", Badge::Shop, ContextId::Gacha},
    {ContextId::Gacha, ButtonLayout::RecruitmentTab, PseudoEnums::Feature::Gacha, "Recruit",
     "IDS_HOME_TAB_RECRUIT_BTN", "item capsule", Badge::Gacha},
}};

}  // namespace Havrel
