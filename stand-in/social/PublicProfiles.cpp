/*
 * Serves what players see of one another. One handler gathers the public states of a list of
 * accounts, one takes the price of a rename, and one finds the account behind a gamer id.
 * AddPublicProfileCommands registers them. They share no state of their own: each works through
 * its Call and leaves the result in its response.
 */
#include "backend/services/friends/SendFriendRequestByGamerId.h"
#include "data/AccountState.h"
#include "data/GamerIdRenameRequest.h"
#include "data/GamerIdRenameResponse.h"
#include "data/GetSharedProfilesRequest.h"
#include "data/GetSharedProfilesResponse.h"
#include "data/PlayerPublicInfo.h"
#include "data/PublicPlayerState.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/SocialConfig.h"
#include "data/TeamsState.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "stand-in/accounts/GamerIds.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/social/Social.h"
#include "stand-in/world/Call.h"
#include "stand-in/world/Commands.h"

namespace StandIn {
namespace {

using namespace WebServices;

// Null if the account has no such state. Otherwise the response gets an object of its own instead
// of a pointer to the one that Find returned.
template <class State>
std::shared_ptr<State> CopyOf(Call& call, std::int64_t accountId) {
    const State* const state = call.Find<State>(accountId);
    return state ? std::make_shared<State>(*state) : nullptr;
}

void GetSharedProfiles(Call& call, const GetSharedProfilesRequest& request,
                       GetSharedProfilesResponse& response) {
    for (const std::int64_t accountId : request.AccountIds) {
        const auto profile = std::make_shared<PlayerPublicInfo>();
        profile->PlayerState = CopyOf<PublicPlayerState>(call, accountId);
        // An account without a public state is left out of the answer altogether. The team and
        // roster states below may be missing, and are then null in the profile.
        if (!profile->PlayerState) continue;
        profile->TeamsState = CopyOf<TeamsState>(call, accountId);
        profile->RosterState = CopyOf<RosterState>(call, accountId);
        const auto* const account = call.Find<AccountState>(accountId);
        profile->IsCoppa = account && account->IsCoppa == true;
        // Without a ResourceState the field keeps its default. With one that lacks this entry it
        // becomes 0.
        if (const auto* const held = call.Find<ResourceState>(accountId))
            profile->HeroReputation = GetValueOr(
                held->Resources, PseudoEnumConverter::GetUid(PseudoEnums::Milestone::BattlePass_Points), 0);
        response.Profiles.Set(accountId, profile);
    }
}

// Takes the price and nothing else, so the request isn't looked at. If the config names no
// resource, nothing is spent.
void PayRename(Call& call, const GamerIdRenameRequest&, GamerIdRenameResponse& response) {
    const auto config = call.Design().GetConfig<SocialConfig>();
    if (config->GamerIdRenameResource)
        Wallet(call, response).Spend(config->GamerIdRenameResource->Uid, config->GamerIdRenameCost);
}

/// There are no friends here: the game only wants to know whose name it is.
void FindAccount(Call& call, const SendFriendRequestByGamerIdBody& body,
                 SendFriendRequestByGamerIdResponse& response) {
    // 0 stands for nobody, so an unknown gamer id yields both the id 0 and the failure code.
    response.accountId = FindByGamerId(call, body.gamerId).value_or(0);
    if (response.accountId == 0)
        response.failureReasonCode = SendFriendRequestByGamerIdResponse::FailureReasonCode::BadGamerId;
}

}  // namespace

void AddPublicProfileCommands(Commands& commands) {
    commands.Add(GetSharedProfiles);
    commands.Add(PayRename);
    commands.Web.Add<SendFriendRequestByGamerId>(FindAccount);
}

}  // namespace StandIn
