/*
 * Registers what the friend commands have in common with the rest of the rules: checks on bodies,
 * texts for refusals, and edits that keep held lists in step with what the player just did.
 * AddFriendRules is the single entry and runs the three groups in turn. The edits work on
 * GetFriendsResponse and GetSuggestedFriendsResponse, so a command's effect shows in those lists
 * without a new fetch. Each edit returns a bool to the rules, and the lambdas capture nothing from
 * this file that could go out of scope.
 */
#include "backend/services/friends/AcceptFriendRequest.h"
#include "backend/services/friends/AddSuggestedFriendRequest.h"
#include "backend/services/friends/DeclineFriendRequest.h"
#include "backend/services/friends/GetFriendsRequest.h"
#include "backend/services/friends/GetSuggestedFriendsRequest.h"
#include "backend/services/friends/ImportFriendsFromFacebookRequest.h"
#include "backend/services/friends/NotifyFriendBattleRequest.h"
#include "backend/services/friends/NotifyRefusalFriendBattleRequest.h"
#include "backend/services/friends/RemoveFriendRequest.h"
#include "backend/services/friends/SendFriendRequestByAccountId.h"
#include "backend/services/friends/SendFriendRequestByGamerId.h"
#include "backend/services/friends/SendFriendRequestByToken.h"
#include "backend/services/rules/CommandRules.h"

namespace OvrinNet::WebServices {
namespace {

using ValidatorHelper::Require;

void AddChecks(CommandRules& rules) {
    // These six bodies share one test because each names its field accountId; a body with another
    // field name needs a check of its own, as those below have.
    rules.CheckAccountId<AcceptFriendRequestBody, DeclineFriendRequestBody, AddSuggestedFriendBody,
                         RemoveFriendBody, NotifyFriendBattleBody, NotifyRefusalFriendBattleBody>();
    rules.Check<SendFriendRequestByGamerIdBody>(
        [](const auto& body) { ValidatorHelper::IsGamerIdValid(body.gamerId); });
    // Only emptiness is tested here; whether a token is expired or malformed comes back from the
    // server as TokenExpired or BadToken.
    rules.Check<SendFriendRequestByTokenBody>(
        [](const auto& body) { Require(!body.token.empty(), "Token value is null or empty."); });
    // The limit is inclusive: with AccountIdLimit at 25, a list of 25 passes and one of 26 is
    // refused. An empty list passes too.
    rules.Check<SendFriendRequestByAccountIdBody>([](const auto& body) {
        Require(body.accountIds.size() <= body.AccountIdLimit,
                "Number of account Ids {} is greater than maximum allowed: {}.", body.accountIds.size(),
                body.AccountIdLimit);
    });
    // Uses the constant that also sizes the body's queue, so check and queue move together; 100
    // ids pass, 101 don't.
    rules.Check<ImportFriendsFromFacebookBody>([](const auto& body) {
        Require(body.facebookIds.size() <= body.FacebookIdLimit,
                "Number of facebook friends to import {} is greater than maximum allowed: {}.",
                body.facebookIds.size(), body.FacebookIdLimit);
    });
}

// Pairs failure codes with the text reported for them. None has no entry, since it stands for
// success. The requests by account id and by token have no table here: their responses hold a code
// for each entry, so one answer can mix successes and failures.
void AddRefusals(CommandRules& rules) {
    using Accept = AcceptFriendRequestResponse::FailureReasonCode;
    rules.Refusals<AcceptFriendRequestResponse>({
        {Accept::OtherPlayerLimit,
         "Could not accept friend request because the other player is at his limit of confirmed friends."},
        {Accept::CallerLimit,
         "Could not accept friend request because the caller is at his limit of confirmed friends. The "
         "caller needs to remove another friend and try again."},
        {Accept::NoRequestExist,
         "Could not accept friend request because no pending friend requests exists between the players."},
    });
    using Send = SendFriendRequestByGamerIdResponse::FailureReasonCode;
    rules.Refusals<SendFriendRequestByGamerIdResponse>({
        {Send::OtherPlayerLimit,
         "Could not send friend request because the other player is at his limit of received pending friend "
         "requests."},
        {Send::CallerLimit,
         "Could not send friend request because the caller is at his limit of sent pending friend requests. "
         "The caller needs to wait for at least one of his pending sent requests to expire."},
        {Send::OtherPlayerDecline,
         "Could not send friend request because the receiving player has declined this player the maximum "
         "amount of allowed times."},
        {Send::FailedToCompleteOnServer,
         "Could not send friend request. The friend request failed to complete on the server side."},
        {Send::BadGamerId, "Badly formatted gamer Id or the gamer Id doesn't exist."},
    });
    using Import = ImportFriendsFromFacebookResponse::FailureReasonCode;
    rules.Refusals<ImportFriendsFromFacebookResponse>({
        {Import::CallerLimit, "Caller has hit limit of confirmed friends"},
        {Import::ServiceUnavailable, "Service is unavailable"},
        {Import::NotLoggedOnFacebook, "User is not logged into Facebook"},
    });
    rules.Refusals<RemoveFriendResponse>(
        {{RemoveFriendResponse::FailureReasonCode::PlayersNotFriends,
          "Could not remove friend because the players aren't confirmed friends."}});
    rules.Refusals<NotifyFriendBattleResponse>(
        {{NotifyFriendBattleResponse::FailureReasonCode::PlayersNotFriends,
          "Could not send a friend battle to an accountId not in the friend list."}});
    rules.Refusals<NotifyRefusalFriendBattleResponse>(
        {{NotifyRefusalFriendBattleResponse::FailureReasonCode::PlayersNotFriends,
          "Could not refuse a friend battle from an accountId not in the friend list."}});
}

// Appends an entry for each id, as requests the player has sent from within the game, and tells
// whether there was anything to append. Ids {7, 9} give two SentPending entries and true; an empty
// list leaves the friends untouched and gives false. The fourth member, lastModificationDate,
// isn't given and so stays 0.
bool AddPending(GetFriendsResponse& friends, const std::vector<std::int64_t>& accountIds) {
    for (const std::int64_t accountId : accountIds)
        friends.list.push_back(
            {accountId, FriendEntry::FriendshipStatus::SentPending, FriendEntry::FriendshipSource::InGame});
    return !accountIds.empty();
}

// Ties each command to the held list it changes. The callbacks get the list to edit in place and
// the body that was sent; those with a third parameter also need the answer, because the ids to
// add are known only from there.
void AddObservers(CommandRules& rules) {
    rules.Updates<AcceptFriendRequest, GetFriendsResponse>([](GetFriendsResponse& friends, const auto& body) {
        const auto entry = std::ranges::find(friends.list, body.accountId, &FriendEntry::friendAccountId);
        // Without an entry for this player there is nothing to confirm, and false reports that the
        // list is unchanged.
        if (entry == friends.list.end()) return false;
        entry->friendshipStatus = FriendEntry::FriendshipStatus::Confirmed;
        return true;
    });
    // Shared by declining and removing, since both bodies carry accountId and both end with the
    // player gone from the list. It returns true even if no entry matched.
    const auto remove = [](GetFriendsResponse& friends, const auto& body) {
        std::erase_if(friends.list,
                      [&](const FriendEntry& entry) { return entry.friendAccountId == body.accountId; });
        return true;
    };
    rules.Updates<DeclineFriendRequest, GetFriendsResponse>(remove);
    rules.Updates<RemoveFriendRequest, GetFriendsResponse>(remove);
    // The body holds only a gamer id, whereas the list is keyed by account id, so the id is taken
    // from the answer.
    rules.Updates<SendFriendRequestByGamerId, GetFriendsResponse>(
        [](auto& friends, const auto&, const auto& response) {
            return AddPending(friends, {response.accountId});
        });
    // Several players were asked and some may have refused, so the ids come from SuccessfulFriends
    // and not from the body.
    rules.Updates<SendFriendRequestByAccountId, GetFriendsResponse>(
        [](auto& friends, const auto&, const auto& response) {
            return AddPending(friends, response.SuccessfulFriends());
        });
    rules.Updates<AddSuggestedFriendRequest, GetSuggestedFriendsResponse>(
        [](auto& suggested, const auto& body) {
            suggested.list.push_back({body.accountId});
            return true;
        });
    // The import's answer can be cached, yet it depends on the ids that were posted, so its cache
    // key is registered as answering an equal body only.
    rules.AnswersEqualBodyOnly(TypeCacheKey<ImportFriendsFromFacebookResponse>());
}

}  // namespace

void AddFriendRules(CommandRules& rules) {
    AddChecks(rules);
    AddRefusals(rules);
    AddObservers(rules);
}

}  // namespace OvrinNet::WebServices
