#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "battle/rules/BattleLogger.h"
#include "core/events/Event.h"

namespace Havrel {

class RosterCharacterModel;
struct ResourceData;

/// What a developer asks for on the cheats screen. Carrying it out is up to whoever has opened that.
struct CheatEvents {
    using Resource = std::shared_ptr<const ResourceData>;

    Event<> CloseButtonPressed;
    Event<> AssetsViewerButtonPressed;

    // Resources. The handler shows the amount that the player has.
    Event<Resource, Handler<int>> ResourceDropdownValueChanged;
    Event<Resource, int, Handler<int>> ResourceSetNewValuePressed;

    // The living world. Missions and cinematics go by their friendly names.
    Event<> CompleteCampaignPressed;
    Event<> CompleteCampaignCurrentLocationPressed;
    Event<> CompleteCampaignCurrentNodePressed;
    Event<> CompleteCampaignCurrentMissionPressed;
    Event<std::string> SpawnChoiceMissionPressed;
    Event<> ClearChoiceMissionPressed;
    Event<std::string> PlayInGameCinematicPressed;
    Event<> TriggerChatRateLimitPressed;
    Event<> ForcePendingGamerIdValidationPressed;
    Event<> NextResponsePendingGamerIdValidationPressed;
    Event<> DeactivateGamerIdCheatsPressed;
    Event<> ShowIdfaPermissionPopupPressed;
    Event<> DailyLoginSetNextDayRewardPressed;
    Event<> DailyLoginResetCalendarDataPressed;
    Event<> PvpDailyLbRewardNextDayPressed;

    // The player
    Event<> SkipCurrentTutorialPressed;
    Event<> SkipAllTutorialPressed;
    Event<int> SetPlayerLevelPressed;
    /// In milliseconds, and whether it is to last.
    Event<std::int64_t, bool> SendTimeOffset;
    Event<int> SetFriendInvite;
    Event<> ResetFriendInvite;
    Event<> CompleteFriendInvite;

    // Characters
    Event<std::shared_ptr<RosterCharacterModel>> SaveCharacterPressed;
    Event<> RecruitAllCharacters;
    Event<> GetAllMaterials;

    // Battles
    Event<BattleLoggerContext> OnLoggerContextValueChanged;
    Event<BattleLoggerLogType> OnLoggerLogTypeValueChanged;
    Event<std::int64_t> TryFindPvpOpponent;
    Event<int> SetPvpTrophies;
    Event<int> SetLeagueTrophies;
};

}  // namespace Havrel
