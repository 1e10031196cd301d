#pragma once

#include <array>
#include <optional>

#include "data/pseudo-enums/PseudoEnums.h"
#include "game/shell/home/bars/ButtonLayout.h"
#include "game/ui/navigation/ContextId.h"

namespace Havrel {

struct BottomTab {
    ContextId Id;
    ButtonLayout Button;
    std::optional<PseudoEnums::Feature> Feature;
    const char* Name;
    const char* CaptionKey;
    const char* Icon;
};

/// From the left.
inline constexpr std::array<BottomTab, 5> BottomTabs{{
    {ContextId::MainHub, ButtonLayout::MainHubButton, std::nullopt, "MainHub", "IDS_HOME_TAB_HUB_BTN",
     "building castle"},
    {ContextId::Roster, ButtonLayout::RosterTab, PseudoEnums::Feature::Roster, "Roster",
     "IDS_HOME_TAB_ROSTER_BTN", "item crest"},
    {ContextId::LivingWorld, ButtonLayout::LivingWorldTab, PseudoEnums::Feature::LivingWorld, "LivingWorld",
     "IDS_HOME_TAB_MAP_BTN", "item orb"},
    {ContextId::ItemShop, ButtonLayout::ShopButton, PseudoEnums::Feature::Shop, "Shop",
     "IDS_HOME_TAB_SHOP_BTN", "item chest"},
    {ContextId::Gacha, ButtonLayout::RecruitmentTab, PseudoEnums::Feature::Gacha, "Recruit",
     "IDS_HOME_TAB_RECRUIT_BTN", "item capsule"},
}};

}  // namespace Havrel
