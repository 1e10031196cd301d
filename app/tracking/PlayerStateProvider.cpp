/*
 * Gathers a snapshot of the player for the SDK: location, level and a set of custom states on
 * progress, guild, PvP, device and login. GetPlayerState is reached through the callback that
 * Di2AnalyticsService registers and reads the models anew each time; only the location is kept
 * here, set from outside. Helpers fill one shared CustomData in turn. Where a guild, profile or
 * chapter is absent, its keys are still set, with empty text.
 */
#include "app/tracking/PlayerStateProvider.h"

#include <algorithm>

#include "backend/core/information/LanguageInformation.h"
#include "backend/core/session/SessionInformation.h"
#include "core/errors/EnumName.h"
#include "data/BattlePassEventState.h"
#include "data/EventsState.h"
#include "data/LivingWorldLocationState.h"
#include "data/LivingWorldNodeState.h"
#include "data/LivingWorldState.h"
#include "data/MissionByDifficultyState.h"
#include "data/MissionData.h"
#include "data/MissionState.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "engine/application/Device.h"
#include "engine/application/SystemInfo.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/tracking/channel/FriendlyName.h"
#include "game/services/tracking/providers/ISocialStanding.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/pvp/PvpModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "support/text/LetterCase.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

// Overwrites last with each completed mission it meets, so after all nodes it holds the last one
// in iteration order; levels are not compared. last is a view of the uid and not a copy.
void NoteCompleted(const LivingWorldNodeState& node, std::string_view& last) {
    for (const auto& mission : node.MissionStates) {
        if (!mission) continue;
        for (const auto& [difficulty, state] : mission->StateByDifficulty) {
            // The first difficulty that is missing or not completed ends this mission only. With
            // the first two of three completed, last is the second one's uid, and the loop moves
            // on to the next mission.
            if (!state || !state->IsCompleted) break;
            last = state->MissionUid;
        }
    }
}

std::string GetMaxLevelMissionName(Context& root) {
    // Held in a local until the lookup at the end, because last refers to text inside this state.
    // Without the state the name is empty.
    const auto world = root.GetBinding<PlayerStateService>()->Get<LivingWorldState>();
    if (!world) return {};
    std::string_view last;
    for (const auto& location : world->LocationStates) {
        if (!location) continue;
        for (const auto& node : location->CampaignNodesStates) {
            if (node) NoteCompleted(*node, last);
        }
    }
    return FriendlyNameOf(root.GetBinding<IDatabaseService>()->Get<MissionData>(last));
}

void AddProgress(CustomData& states, Context& root) {
    const auto location = root.GetBinding<LivingWorldModel>()->CurrentLocation;
    // Only recruited characters count as playable; the roster also holds models of others.
    const auto isRecruited = [](const auto& entry) { return entry.second->IsRecruited(); };
    const auto& characters = root.GetBinding<RosterModel>()->CharacterModels();
    states.Set("chapterId", location ? ToLower(FriendlyNameOf(location->Data())) : "")
        .SetNumber("total_characters_playable",
                   std::count_if(characters.begin(), characters.end(), isRecruited))
        .Set("max_level_completed", GetMaxLevelMissionName(root));
    // Three outcomes are kept apart: a flag for premium bought or not, and empty text when there
    // is no battle pass state to tell from.
    const auto events = root.GetBinding<PlayerStateService>()->Get<EventsState>();
    if (events && events->BattlePassEventState)
        states.SetFlag("is_premium_battle_pass", events->BattlePassEventState->IsPremiumBought);
    else
        states.Set("is_premium_battle_pass", "");
}

void AddPvp(CustomData& states, Context& root) {
    const auto& profile = root.GetBinding<PvpModel>()->PvpPlayerProfile();
    // Without a profile both values are empty. If only the league is not found, its name is empty
    // but the trophies are still sent. The name is localized text, so it varies with the game's
    // language and is no stable key.
    const auto league =
        profile ? root.GetBinding<IDatabaseService>()->Get<PvpLeagueData>(profile->League.Uid) : nullptr;
    states.Set("current_pvp_casual_league", league ? LocalizationUtil::Localize(league->NameKey) : "")
        .Set("current_pvp_casual_trophies", profile ? ToText(profile->TrophyNumber) : "");
}

void AddDevice(CustomData& states) {
    const Device& device = SystemInfo::Device();
    // Spaces become underscores only in the graphics card name: "Mali G78" is sent as "mali_g78",
    // while the device model is merely put in lower case.
    states.Set("graphics_card_name", ToLower(ReplaceAll(device.GraphicsDeviceName, " ", "_")))
        .SetNumber("device_memory", SystemInfo::SystemMemorySize())
        .Set("device_model", ToLower(device.Model))
        .Set("network_reachability", ToLower(EnumName(SystemInfo::InternetReachability())))
        .SetFlag("astc_supported", device.SupportsAstc);
}

}  // namespace

Tracked::PlayerState PlayerStateProvider::GetPlayerState() const {
    // Location has no value until SetCurrentLocation is first called. MaxProgress is the player's
    // level, not a campaign position.
    return {.Location = CurrentLocation,
            .MaxProgress = GetCurrentPlayerLevel(),
            .CustomStates = GetCustomStates().Entries};
}

int PlayerStateProvider::GetCurrentPlayerLevel() const {
    // Di2AnalyticsService also gives this level to the common SDK, so both report the same cached
    // value.
    return _root->GetBinding<PlayerInfoModel>()->CachedPlayerLevel();
}

CustomData PlayerStateProvider::GetCustomStates() const {
    // The social binding is optional, and a player may have no guild even when it is there. Both
    // cases lead to empty guild values, whereas the gamer id and tag need only the binding.
    const auto social = _root->TryGetBinding<ISocialStanding>();
    const auto guild = social ? social->GetGuild() : std::nullopt;
    CustomData states;
    AddProgress(states, *_root);
    states.Set("hierarchy", guild ? ToText(guild->HierarchyOrder) : "")
        .Set("gameLanguage",
             ToLower(EnumName(_root->GetBinding<OvrinNet::LanguageInformation>()->GetLanguage())))
        .Set("guild_id", guild ? guild->Alias : "")
        .Set("guild_trophies", guild ? ToText(guild->Score) : "")
        .SetFlag("cheat_status", _root->GetBinding<PlayerInfoModel>()->IsCheater);
    AddPvp(states, *_root);
    AddDevice(states);
    states.Set("login_method", ToLower(EnumName(_root->GetBinding<LoginService>()->LoginMethod())))
        .Set("gamer_id", social ? ToLower(social->GamerId()) : "")
        .Set("gamer_id_tag", social ? ToLower(social->GamerTag()) : "")
        .Set("customer_support_key", _root->GetBinding<OvrinNet::SessionInformation>()->Current().CustomerId);
    return states;
}

}  // namespace Havrel
