/*
 * Lists the button ids that tutorials may use and checks an id against them. There are two kinds:
 * fixed ids, which must match in full, and beginnings of ids for buttons that come in rows, which
 * must be followed by something more. `IsTutorialButton` tries the fixed ones first and then the
 * rows. Both lists are compile-time constants, so the check needs no set-up and can itself run at
 * compile time.
 */
#pragma once

#include <algorithm>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// The ids by which a step of a tutorial may point at a button: each `TutorialButton` of the screens has one.
inline constexpr std::string_view TutorialButtonIds[] = {"BarClose",
                                                         "BarGacha",
                                                         "BarHome",
                                                         "BarItemShop",
                                                         "BarLivingWorld",
                                                         "BarMainHub",
                                                         "BarPortrait",
                                                         "BarRoster",
                                                         "CharacterCraft",
                                                         "CharacterEquip",
                                                         "CharacterEquipAll",
                                                         "CharacterPassive",
                                                         "CharacterPowerMove",
                                                         "CharacterTierUp",
                                                         "CharacterTrain",
                                                         "CharacterUpgradeAbility",
                                                         "ChoiceHero",
                                                         "ChoiceVillain",
                                                         "GachaOpen",
                                                         "HubBattlePass",
                                                         "HubChallenges",
                                                         "HubEvents",
                                                         "HubGuild",
                                                         "HubLivingWorld",
                                                         "HubMail",
                                                         "HubPvpCasual",
                                                         "HubQuests",
                                                         "HubScanner",
                                                         "LevelUpOk",
                                                         "MapIncident",
                                                         "MapLocations",
                                                         "MapScanner",
                                                         "MissionStart",
                                                         "PreBattleEditTeam",
                                                         "PreBattleFight",
                                                         "PvpDefenseTeam",
                                                         "PvpFindOpponent",
                                                         "QuestsBasicTab",
                                                         "QuestsBattlePassTab",
                                                         "QuestsDailyTab",
                                                         "QuestsLifetimeTab",
                                                         "QuestsMilestoneTab",
                                                         "QuestsWeeklyTab",
                                                         "RevealContinue",
                                                         "RewardPopupConfirm",
                                                         "VictoryContinue"};

/// Of these there are several, and each adds its uid or its number.
inline constexpr std::string_view TutorialButtonRows[] = {
    "CharacterGearSlot", "GachaSummon", "MapLocation", "PlayerPortrait",  "PvpClaim",
    "PvpOpponent",       "QuestsClaim", "QuestsGo",    "RosterCharacter",
};

// True for `BarHome`, a fixed id, and for `PvpClaim2`, a row with an addition. False for
// `PvpClaim` alone, which doesn't say which button of the row is meant, and for `BarHome2`, since
// a fixed id takes no addition. An empty id is in neither list and gives false.
constexpr bool IsTutorialButton(std::string_view id) noexcept {
    // The comparison is of whole strings and heeds case, so `barHome` isn't found. A new single
    // button has to be added to the fixed ids, or this rejects it.
    return std::ranges::count(TutorialButtonIds, id) > 0 ||
           std::ranges::any_of(TutorialButtonRows, [&](std::string_view row) {
               // The length check is what demands the addition, since a string also starts with
               // itself. What the addition says isn't examined: `GachaSummon1` and `GachaSummonX`
               // both pass, so a true result doesn't prove that such a button is on the screen.
               // `MapLocations` would pass here too, as `MapLocation` and one more letter, though
               // the fixed ids already hold it.
               return id.starts_with(row) && id.size() > row.size();
           });
}

}  // namespace Havrel
