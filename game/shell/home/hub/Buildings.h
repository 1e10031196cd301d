/*
 * Describes the hub's buildings as a constant table: what each leads to, which feature guards it,
 * and how and where it is drawn. RefusalOf takes a row of the table and answers whether its
 * feature lets the player in. The rows stand in the same order as the AccessPoint enumerators,
 * Scanner being 6 in both, so a building added to one needs its place in the other.
 */
#pragma once

#include <array>
#include <optional>
#include <string>
#include <variant>

#include "data/live-events/screens/MainHubEvent.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/math/Vector2.h"
#include "game/ui/navigation/home/ContextId.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/notifications/IBadges.h"

namespace Havrel {

class Context;

/// The buildings of the hub, from the back to the front.
enum class AccessPoint { Guilds, Challenges, Pvp, Events, BattlePass, LivingWorld, Scanner, Quest, Mail };

/// Where a building leads, and how it looks.
struct Building {
    const char* Name;
    // The feature that RefusalOf checks. It doesn't identify a building, since LivingWorld and
    // Scanner share one.
    PseudoEnums::Feature Feature;
    // Either another context or a screen of the home; code that follows it has to handle both
    // kinds.
    std::variant<ContextId, HomeScreen> Destination;
    // Empty for a building without a badge, such as LivingWorld. The type is qualified because the
    // member has the same name and would otherwise change its meaning within the struct.
    std::optional<Havrel::Badge> Badge;
    // Points to a member, not to a text: the key is read from a given MainHubEvent, so the table
    // stays constant while the events change. Null means that the building has no banner, and has
    // to be checked before use.
    std::string MainHubEvent::*BannerKey = nullptr;
    /// Whether it looks locked while the player may not enter.
    bool ShowsLock = true;
    /// What is said when its feature has been switched off.
    const char* UnavailableKey = "IDS_STATE_RELEASE_DISABLE_DESC";

    // From here on the fields have no default, and a row that leaves one out compiles with null or
    // zero. Designated initializers must also follow the order of declaration, so moving a field
    // means reordering the rows.
    const char* CaptionKey;
    const char* Picture;
    /// From the middle of the screen, while the camera is at the town's left edge.
    Vector2 Place;
    // One number for the whole picture, from 220 for the scanner to 380 for the portal.
    float Size;
};

// clang-format off
inline constexpr std::array<Building, 9> Buildings{{
    {.Name = "Guild", .Feature = PseudoEnums::Feature::Guild, .Destination = ContextId::Guild,
     .Badge = Badge::Guild, .BannerKey = &MainHubEvent::GuildsBannerLocalizationKey,
     .UnavailableKey = "IDS_GUILD_ERROR_UNAVAILABLE_DESC",
     .CaptionKey = "IDS_HOME_GUILD_BTN", .Picture = "building castle color=#4C7DF0",
     .Place = {0, 400}, .Size = 360},
    {.Name = "Challenges", .Feature = PseudoEnums::Feature::ChallengeEvent,
     .Destination = HomeScreen::Challenge,
     .Badge = Badge::Challenges, .BannerKey = &MainHubEvent::ChallengesBannerLocalizationKey,
     .CaptionKey = "IDS_HOME_CHALLENGES_BTN", .Picture = "building tower color=#9B5CF0",
     .Place = {-350, 280}, .Size = 300},
    {.Name = "Pvp", .Feature = PseudoEnums::Feature::Pvp, .Destination = ContextId::PvpCasual,
     .Badge = Badge::Pvp, .BannerKey = &MainHubEvent::PvpBannerLocalizationKey,
     .CaptionKey = "IDS_HOME_PVP_BTN", .Picture = "building arena color=#E8384F",
     .Place = {350, 280}, .Size = 300},
    {.Name = "Events", .Feature = PseudoEnums::Feature::EventHub, .Destination = HomeScreen::ThematicEvent,
     .Badge = Badge::Events, .BannerKey = &MainHubEvent::EventsBannerLocalizationKey,
     .CaptionKey = "IDS_HOME_EVENTS_BTN", .Picture = "building hall color=#FF8A3C",
     .Place = {-350, -110}, .Size = 300},
    {.Name = "BattlePass", .Feature = PseudoEnums::Feature::BattlePass, .Destination = HomeScreen::BattlePass,
     .Badge = Badge::BattlePass, .BannerKey = &MainHubEvent::BattlePassBannerLocalizationKey,
     .UnavailableKey = "IDS_BP_LOCK_DISABLED_DESC",
     .CaptionKey = "IDS_HOME_BATTLEPASS_BTN", .Picture = "building factory color=#FFC53D",
     .Place = {350, -110}, .Size = 300},
    {.Name = "LivingWorld", .Feature = PseudoEnums::Feature::LivingWorld,
     .Destination = ContextId::LivingWorld, .ShowsLock = false,
     .CaptionKey = "IDS_HOME_TAB_MAP_BTN", .Picture = "building portal color=#3CD6E8",
     .Place = {0, -110}, .Size = 380},
    {.Name = "Scanner", .Feature = PseudoEnums::Feature::LivingWorld,
     .Destination = ContextId::LivingWorld, .ShowsLock = false,
     .CaptionKey = "IDS_HOME_SCANNER_BTN", .Picture = "building tower color=#3CD6E8 icon=radar",
     .Place = {0, -520}, .Size = 220},
    {.Name = "Quests", .Feature = PseudoEnums::Feature::Quest, .Destination = HomeScreen::Quests,
     .Badge = Badge::Quests, .BannerKey = &MainHubEvent::QuestsBannerLocalizationKey, .ShowsLock = false,
     .CaptionKey = "IDS_HOME_QUESTS_BTN", .Picture = "building shop color=#3FBF5F",
     .Place = {-300, -510}, .Size = 320},
    {.Name = "Mail", .Feature = PseudoEnums::Feature::Mail, .Destination = HomeScreen::Mailbox,
     .Badge = Badge::Mail, .BannerKey = &MainHubEvent::MailboxBannerLocalizationKey, .ShowsLock = false,
     .CaptionKey = "IDS_HOME_MAIL_BTN", .Picture = "building house color=#E8584F",
     .Place = {300, -510}, .Size = 320},
}};
// clang-format on

/// What a player is told who may not enter yet; else none.
std::optional<std::string> RefusalOf(const Building& building, Context& context);

}  // namespace Havrel
