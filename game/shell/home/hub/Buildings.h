#pragma once

#include <array>
#include <variant>

#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/math/Vector2.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/ScreenRequest.h"

namespace Havrel {

/// A building of the hub: where it leads, and how it looks.
struct Building {
    const char* Name;
    PseudoEnums::Feature Feature;
    std::variant<ContextId, HomeScreen> Destination;
    const char* CaptionKey;
    const char* Picture;
    /// From the middle of the screen.
    Vector2 Place;
    float Size;
    /// Whether it looks locked while the player may not enter.
    bool ShowsLock = true;
    /// What is said when its feature has been switched off.
    const char* UnavailableKey = "IDS_STATE_RELEASE_DISABLE_DESC";
};

/// From the back to the front.
inline constexpr std::array<Building, 8> Buildings{{
    {"Guild",
     PseudoEnums::Feature::Guild,
     ContextId::Guild,
     "IDS_HOME_GUILD_BTN",
     "building castle color=#4C7DF0",
     {0, 420},
     380,
     true,
     "IDS_GUILD_ERROR_UNAVAILABLE_DESC"},
    {"Challenges",
     PseudoEnums::Feature::ChallengeEvent,
     HomeScreen::Challenge,
     "IDS_HOME_CHALLENGES_BTN",
     "building tower color=#9B5CF0",
     {-350, 300},
     310},
    {"Pvp",
     PseudoEnums::Feature::Pvp,
     ContextId::PvpCasual,
     "IDS_HOME_PVP_BTN",
     "building arena color=#E8384F",
     {350, 300},
     310},
    {"Events",
     PseudoEnums::Feature::EventHub,
     HomeScreen::ThematicEvent,
     "IDS_HOME_EVENTS_BTN",
     "building hall color=#FF8A3C",
     {-350, -90},
     310},
    {"BattlePass",
     PseudoEnums::Feature::BattlePass,
     HomeScreen::BattlePass,
     "IDS_HOME_BATTLEPASS_BTN",
     "building factory color=#FFC53D",
     {350, -90},
     310,
     true,
     "IDS_BP_LOCK_DISABLED_DESC"},
    {"LivingWorld",
     PseudoEnums::Feature::LivingWorld,
     ContextId::LivingWorld,
     "IDS_HOME_TAB_MAP_BTN",
     "building portal color=#3CD6E8",
     {0, -110},
     380,
     false},
    {"Quests",
     PseudoEnums::Feature::Quest,
     HomeScreen::Quests,
     "IDS_HOME_QUESTS_BTN",
     "building shop color=#3FBF5F",
     {-240, -510},
     330,
     false},
    {"Mail",
     PseudoEnums::Feature::Mail,
     HomeScreen::Mailbox,
     "IDS_HOME_MAIL_BTN",
     "building house color=#E8584F",
     {240, -510},
     330,
     false},
}};

}  // namespace Havrel
