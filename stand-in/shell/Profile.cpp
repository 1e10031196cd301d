/*
 * Handles the player's level claims, the equipping of a title and portrait, and the unlocking of
 * new ones. The handlers work on the player's own state through references from call.Own, so an
 * assignment changes that state directly. Require tests a condition ahead of the writes that
 * depend on it. Where a handler answers with a snapshot, it takes it last, so that the answer
 * shows the result.
 */
#include "data/LevelUpRewardData.h"
#include "data/PlayerLevelConfig.h"
#include "data/PlayerLevelUpRequest.h"
#include "data/PlayerLevelUpResponse.h"
#include "data/PlayerPortraitUnlockRequest.h"
#include "data/PlayerPortraitUnlockResponse.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileState.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PlayerTitlePortraitEquipRequest.h"
#include "data/PlayerTitlePortraitEquipResponse.h"
#include "data/PlayerTitleUnlockRequest.h"
#include "data/PlayerTitleUnlockResponse.h"
#include "data/ProfileResourceItem.h"
#include "data/PublicPlayerState.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/profile/PublicProfile.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Requirements.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/shell/Shell.h"
#include "stand-in/world/Refusal.h"

namespace StandIn {
namespace {

using Owned = decltype(PlayerProfileState::Titles);

void LevelUpPlayer(Call& call, const PlayerLevelUpRequest& request, PlayerLevelUpResponse& response) {
    // A reference, so the assignment below changes the player's state and the reward lookup after
    // it sees the new value.
    int& claimed = call.Own<PublicPlayerState>().LastClaimedLevelIndex;
    // Levels are claimed one at a time and in order. With 3 claimed only 4 is accepted, and only
    // if PlayerLevel gives 5 or more.
    Require(request.NextLevel == claimed + 1 && request.NextLevel < PlayerLevel(call), "InvalidLevel");
    claimed = request.NextLevel;

    // A level's rewards are filed under the level after it.
    const auto config = call.Design().GetConfig<PlayerLevelConfig>();
    Wallet wallet(call, response);
    // Uses the value just claimed: after a claim of 4 the key is 6. When the config has no entry
    // for it, the claim still stands and nothing is granted.
    if (const DataReference* const reward = OrEmpty(config->Rewards).Find(claimed + 2))
        wallet.Grant(*call.Design().Get<LevelUpRewardData>(reward->Uid));
    response.PublicState = Snapshot<PublicPlayerState>(call);
}

bool Has(const Owned& owned, std::string_view uid) {
    return std::ranges::any_of(OrEmpty(owned),
                               [&](const auto& item) { return UidOf(item->ResourceItem) == uid; });
}

void EquipTitleAndPortrait(Call& call, const PlayerTitlePortraitEquipRequest& request,
                           PlayerTitlePortraitEquipResponse& response) {
    const PlayerProfileState& profile = call.Own<PlayerProfileState>();
    const std::string& title = OrEmpty(request.TitleId);
    const std::string& portrait = OrEmpty(request.PortraitId);
    // An empty id skips the ownership check. Both checks run before the update, so a refused
    // portrait doesn't leave a new title equipped.
    Require(title.empty() || Has(profile.Titles, title), "TitleNotOwned");
    Require(portrait.empty() || Has(profile.Portraits, portrait), "PortraitNotOwned");
    UpdateEquippedTitleAndPortrait(call.Own<PublicPlayerState>(), title, portrait);
    response.TitleId = request.TitleId;
    response.PortraitId = request.PortraitId;
}

/// Those that the player has earned, or holds as a resource.
template <class Record>
void Unlock(Call& call, Owned& owned, BaseResponse& response) {
    Wallet wallet(call, response);
    for (const auto& record : call.Design().GetAll<Record>()) {
        const std::string& uid = UidOf(*record);
        const bool isHeld = wallet.Amount(uid) > 0;
        // What is owned already is skipped before any spending, so no resource is taken for it. A
        // held resource unlocks the record whatever its requirements.
        if (Has(owned, uid) ||
            !(isHeld || (record->UnlockedAutomatically && AreRequirementsMet(call, record->Unlocks))))
            continue;
        // The whole amount goes for one item: a player holding 3 spends 3 and gets a single entry.
        if (isHeld) wallet.Spend(uid, wallet.Amount(uid));
        const auto item = std::make_shared<ProfileResourceItem>();
        item->ResourceItem = ToReference(uid);
        item->AcquisitionTimestamp = call.Now;
        // The list may be unset until the first unlock.
        if (!owned) owned.emplace();
        owned->push_back(item);
    }
}

void UnlockTitles(Call& call, const PlayerTitleUnlockRequest&, PlayerTitleUnlockResponse& response) {
    Unlock<PlayerProfileTitleData>(call, call.Own<PlayerProfileState>().Titles, response);
    response.PlayerState = Snapshot<PlayerProfileState>(call);
}

void UnlockPortraits(Call& call, const PlayerPortraitUnlockRequest&, PlayerPortraitUnlockResponse& response) {
    Unlock<PlayerProfilePortraitData>(call, call.Own<PlayerProfileState>().Portraits, response);
    response.PlayerState = Snapshot<PlayerProfileState>(call);
}

}  // namespace

void AddProfileCommands(Commands& commands) {
    commands.Add(LevelUpPlayer);
    commands.Add(EquipTitleAndPortrait);
    commands.Add(UnlockTitles);
    commands.Add(UnlockPortraits);
}

}  // namespace StandIn
