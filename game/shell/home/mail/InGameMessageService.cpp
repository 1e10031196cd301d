/*
 * Fetches the player's mail, marks it as read and claims what is attached to it. A fetch replaces
 * the whole model, and marking mail as read ends with a fetch, so the read state comes from the
 * server. Claims go through Spending, and their reply removes the claimed mail from the model.
 * After a fetch or a claim MessagesUpdated tells the listeners.
 */
#include "game/shell/home/mail/InGameMessageService.h"

#include "backend/game-server/commands/InGameMessagesCommands.h"
#include "data/InGameMessageClaimRequest.h"
#include "data/InGameMessageClaimResponse.h"
#include "data/ResourceData.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/mail/InGameMessage.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

using Mails = std::vector<std::shared_ptr<const Havrel::InGameMessage>>;

// Reads up to five numbered pairs, res1 with amo1 through res5 with amo5. A pair that lacks a half
// or has the wrong type is skipped, and the later ones still count. Pairs with the same resource
// add up: 10 in the first and 5 in the third make 15.
PotentialRewards ResourcesOf(const LooseMap& content, const IDatabaseService& database) {
    constexpr int Pairs = 5;
    PotentialRewards resources;
    for (int pair = 1; pair <= Pairs; ++pair) {
        const LooseValue* const uid = content.Find(fmt::format("res{}", pair));
        const LooseValue* const amount = content.Find(fmt::format("amo{}", pair));
        if (!uid || !uid->Is<std::string>() || !amount || !amount->ToInteger<int>()) continue;
        try {
            if (const auto resource = database.Get<ResourceData>(*uid->If<std::string>()))
                resources.GetOrAdd(resource) += *amount->ToInteger<int>();
        } catch (const Exception&) {
            // One uid that can't be looked up costs its own pair and not the rest of the mail.
            HvLogger::LogError("Failed to find resource uid for mail");
        }
    }
    return resources;
}

/// Null for one without a type that this client knows.
std::shared_ptr<Havrel::InGameMessage> Parse(const OvrinNet::InGameMessage& sent, const MessageReader& reader,
                                             const IDatabaseService& database) {
    // A missing type and one that isn't a number are treated like an unknown one, so the caller
    // has just a null to check.
    const LooseValue* const type = sent.Content.Find("type");
    const auto typeId = type ? type->ToInteger() : std::nullopt;
    auto message = typeId ? Havrel::InGameMessage::GetMessageForId(*typeId) : nullptr;
    if (!message) return nullptr;
    message->Build({sent.MsgId, sent.DatePosted, sent.DateExpires, sent.Status, sent.Content}, reader,
                   database);
    // Other kinds keep their Resources untouched, even if the content has such pairs.
    if (message->GivesResources()) message->Resources = ResourcesOf(sent.Content, database);
    return message;
}

Receipt ApplyClaim(const InGameMessageClaimResponse& reply, const Mails& asked) {
    const auto resources = RootServices::Get<ResourceModel>();
    const auto states = RootServices::Get<PlayerStateService>();
    const Receipt receipt{.Deltas = OrEmpty(reply.DeltaResources), .Recruits = reply.RecruitedCharacters};
    for (const auto& [uid, delta] : receipt.Deltas)
        resources->ChangeResourceCount(uid, delta);
    // Set after the loop, so that the published state contains every delta.
    states->Set(resources->ResourceState());
    // The id of this event is kept to tie each claimed mail's own event to the same payout.
    const EventId itemAction =
        RootServices::Get<ItemActionDi2Analytics>()->SendRewardsFromMailEvent(receipt.Deltas);
    states->Set(reply.RosterState);
    for (const auto& mail : asked) {
        // The server may grant fewer mails than were asked for; those it doesn't confirm are not
        // tracked.
        if (std::ranges::count(reply.ClaimedMailIds, mail->Id) > 0)
            RootServices::Get<GameInteractionDi2Analytics>()->SendClaimMailRewardEvent(*mail, itemAction);
    }
    return receipt;
}

}  // namespace

InGameMessageService::InGameMessageService(Ref<Context> root) : _root(std::move(root)) {}

// Mail that has been read still counts while it has something to claim. Mail that is both unread
// and claimable counts once.
int InGameMessageService::WaitingCount() const {
    return static_cast<int>(std::ranges::count_if(
        _model.Messages(), [](const auto& message) { return !message->Read || message->IsClaimable(); }));
}

void InGameMessageService::FetchInGameMessages() {
    // A call during a running fetch starts no second one; the task is kept in _fetch to tell.
    if (!_fetch || _fetch.IsCompleted()) Forget(_fetch = GetInGameMessages());
}

Task<bool> InGameMessageService::GetInGameMessages() {
    std::shared_ptr<const OvrinNet::InGameMessagesGetResponse> response;
    for (int attempt = 0; !response; ++attempt) {
        const auto request = std::make_shared<OvrinNet::InGameMessagesGetRequest>();
        request->NumMax = 100;
        try {
            response = co_await _root->GetBinding<ServerDispatcher>()->SendSfc(request);
        } catch (const Exception& failure) {
            // The first try is attempt 0, so a retry count of 2 would allow three requests before
            // the warning. On giving up the old mail stays in the model.
            if (attempt < RequestRetryCount) continue;
            HvLogger::LogHvWarning(fmt::format("The mail can't be fetched: {}", failure.what()));
            co_return false;
        }
    }

    const MessageReader reader{CoppaGdprUtil::GetIsCoppa(), _root->GetBinding<GameSettings>()->GetCountry()};
    const auto database = _root->GetBinding<IDatabaseService>();
    // Cleared once the answer is here. There is no wait between this and MessagesUpdated, so
    // listeners aren't told of a half-filled list.
    _model.Clear();
    for (const OvrinNet::InGameMessage& sent : response->Messages) {
        if (auto message = Parse(sent, reader, *database)) _model.AddMessage(std::move(message));
    }
    MessagesUpdated();
    co_return true;
}

void InGameMessageService::SetInGameMessagesRead() {
    std::vector<std::int64_t> unread;
    for (const auto& message : _model.Messages()) {
        // The set remembers ids already sent, as the model goes on calling them unread until the
        // next fetch. Opening the mailbox twice in a row therefore asks once for each mail.
        if (!message->Read && _marked.insert(message->Id).second) unread.push_back(message->Id);
    }
    if (!unread.empty()) Forget(MarkRead(std::move(unread)));
}

Task<> InGameMessageService::MarkRead(std::vector<std::int64_t> ids) {
    std::vector<Task<std::shared_ptr<OvrinNet::InGameMessagesReadResponse>>> marks;
    // The server takes one id per request, so there is a task for each, and all are made before
    // the first is awaited.
    for (const std::int64_t id : ids) {
        const auto request = std::make_shared<OvrinNet::InGameMessagesReadRequest>();
        request->MsgId = id;
        marks.push_back(_root->GetBinding<ServerDispatcher>()->SendSfc(request));
    }
    try {
        for (auto& mark : marks)
            co_await mark;
    } catch (const Exception& failure) {
        // Until he opens the mailbox again. One that he has claimed meanwhile is gone.
        for (const std::int64_t id : ids)
            _marked.erase(id);
        co_return HvLogger::LogHvWarning(fmt::format("The mail can't be marked as read: {}", failure.what()));
    }
    // Brings back the mail with its new read state, which is not changed locally.
    co_await GetInGameMessages();
}

Task<Receipt> InGameMessageService::ClaimInGameMessages(std::vector<std::int64_t> ids) {
    Mails asked;
    for (const std::int64_t id : ids) {
        // The messages are gathered before the request, since analytics needs them after the
        // reply. An id that the model doesn't know is still sent, but has no message to report.
        if (auto message = _model.GetMessage(id)) asked.push_back(std::move(message));
    }
    InGameMessageClaimRequest request;
    request.MailIds = ids;
    // Captures the messages by value, because the reply may come after this method has returned.
    const auto apply = [this, asked](const InGameMessageClaimResponse& reply) {
        const Receipt receipt = ApplyClaim(reply, asked);
        // Follows the server's list and not the requested ids, so mail that was not granted stays
        // in the mailbox.
        for (const std::int64_t id : reply.ClaimedMailIds)
            _model.ConsumeMessage(id);
        MessagesUpdated();
        return receipt;
    };
    return _root->GetBinding<Spending>()->Send(request, apply);
}

}  // namespace Havrel
