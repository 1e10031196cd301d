/*
 * Runs chat channels with a shared history and signed keys. `IssueChatToken` records the account's
 * access and signs a key; every request that names a channel by key goes through `ChannelOf`,
 * which wants both. Posting stores a message in the channel's history and then pushes it to the
 * peers whose `Channels` hold it, a list that `Subscribe` fills. Server code can post by channel
 * name, without a key.
 */
#include "stand-in/chat/Chat.h"

#include <algorithm>

#include "backend/chat/messages/ChatCommands.h"
#include "stand-in/accounts/Tokens.h"
#include "stand-in/world/World.h"
#include "support/text/Numbers.h"

namespace StandIn {

namespace {

// Keys for reading and writing are signed under different purposes, so a reading key can't pass
// for a writing one.
constexpr std::string_view ToRead = "chat-read";
constexpr std::string_view ToWrite = "chat-write";
constexpr std::chrono::milliseconds ChannelTokenLife = std::chrono::hours(1);
constexpr std::size_t PageSize = 20;

/// The oldest first. A page's token is the number of messages before it.
struct ChatHistory {
    // Each post fills exactly one of the two, so a single list keeps both kinds in the order they
    // came.
    struct Entry {
        FieldTable Fields() { return {{"user", User, Field::Optional}, {"system", System, Field::Optional}}; }

        std::optional<UserMessageEvent> User;
        std::optional<SystemMessageEvent> System;
    };

    FieldTable Fields() { return {{"entries", Entries}}; }

    std::vector<Entry> Entries;
};

/// An account has one under the name of each channel that it has been let into.
struct ChatAccess {
    FieldTable Fields() { return {}; }
};

/// The channel that the key opens to the caller. If none, the response says why.
std::optional<std::string> ChannelOf(Call& call, std::string_view accessKey, bool toWrite,
                                     ChatResponse& response) {
    // A writing key also opens the channel for reading, so it is tried first.
    const auto writing = ReadToken(call, ToWrite, accessKey);
    const auto token = writing ? writing : ReadToken(call, ToRead, accessKey);
    // A key works only for the account it was issued to, and only while that account's
    // `ChatAccess` exists. This is how revoking ends keys that haven't expired.
    if (!token || token->AccountId != call.AccountId ||
        !call.Find<ChatAccess>(call.AccountId, token->Subject)) {
        response.Result = ResultCode::InvalidToken;
    } else if (token->HasExpired(call)) {
        response.Result = ResultCode::ExpiredToken;
    } else if (toWrite && !writing) {
        response.Result = ResultCode::MissingRights;
    } else {
        return token->Subject;
    }
    return std::nullopt;
}

template <class Message>
void TellListeners(Call& call, const Message& message) {
    for (const auto& peer : call.World.Peers)
        if (std::ranges::count(peer->Channels, message.Channel) > 0)
            call.Push(peer->AccountId, message, ServerKind::Chat);
}

void Subscribe(Call& call, const SubscribeToChannelRequest& request, ChatResponse& response) {
    // Collected first and stored at the end, so one bad key leaves the old subscriptions as they
    // were. The new list replaces the old one, and an empty request clears it.
    std::vector<std::string> channels;
    for (const std::string& accessKey : request.Tokens) {
        const auto channel = ChannelOf(call, accessKey, false, response);
        if (!channel) return;
        channels.push_back(*channel);
    }
    call.From->Channels = std::move(channels);
}

void Post(Call& call, const PostMessageRequest& request, PostMessageResponse& response) {
    const auto channel = ChannelOf(call, request.ChannelToken, true, response);
    if (!channel) return;
    response.Identifier = PostUserMessage(call, *channel, request.Message);
}

void SendHistory(Call& call, const GetMessageHistoryRequest& request, ChatResponse& response) {
    const auto channel = ChannelOf(call, request.ChannelToken, false, response);
    if (!channel) return;
    const auto& entries = call.Shared<ChatHistory>(*channel).Entries;
    // Without a token, or with one that isn't a number, the page ends at the newest message; a
    // number that is too large is cut to the size. With 45 entries the pages cover 25 to 44, 5 to
    // 24 and 0 to 4, with the tokens "25", "5" and none.
    const std::size_t end = std::min(
        entries.size(), TryParse<std::size_t>(request.PaginationToken.value_or("")).value_or(SIZE_MAX));
    // Taking the smaller of the two keeps the unsigned subtraction from wrapping below zero.
    const std::size_t begin = end - std::min(end, PageSize);

    GetMessageHistoryResult page;
    if (begin > 0) page.PaginationToken = std::to_string(begin);
    for (const ChatHistory::Entry& entry : std::span(entries).subspan(begin, end - begin)) {
        // Each list stays in order, but how the two kinds alternated shows only in their
        // timestamps.
        if (entry.User) page.UserMessages.push_back(*entry.User);
        if (entry.System) page.SystemMessages.push_back(*entry.System);
    }
    call.Push(call.AccountId, page, ServerKind::Chat);
}

}  // namespace

ChatToken IssueChatToken(Call& call, const std::string& channel, bool canWrite) {
    // Called for its effect: it makes the access record that `ChannelOf` looks for.
    call.Own<ChatAccess>(channel);
    const Token token{call.AccountId, channel, call.Now + ChannelTokenLife.count()};
    return {channel, SignToken(call, canWrite ? ToWrite : ToRead, token), canWrite,
            FromUnixTimestamp(token.ExpiresAt)};
}

void RevokeChatAccess(Call& call, std::int64_t accountId, const std::string& channel) {
    call.Remove<ChatAccess>(accountId, channel);
    // Removing the record stops the keys, but a peer that has already subscribed would still be
    // sent messages, so the channel leaves its list too.
    for (const auto& peer : call.PeersOf(accountId, ServerKind::Chat))
        std::erase(peer->Channels, channel);
}

Guid PostUserMessage(Call& call, const std::string& channel, std::string text) {
    const UserMessageEvent message{Guid::New(), channel, FromUnixTimestamp(call.Now), call.AccountId,
                                   std::move(text)};
    call.Shared<ChatHistory>(channel).Entries.push_back({.User = message});
    TellListeners(call, message);
    return message.Identifier;
}

void PostSystemMessage(Call& call, const std::string& channel, std::string_view type, GameServerMap payload) {
    const SystemMessageEvent message{Guid::New(), channel, FromUnixTimestamp(call.Now), std::string(type),
                                     std::move(payload)};
    call.Shared<ChatHistory>(channel).Entries.push_back({.System = message});
    TellListeners(call, message);
}

void AddChatCommands(Commands& commands) {
    commands.Add(Subscribe, {ServerKind::Chat});
    commands.Add(Post, {ServerKind::Chat});
    commands.Add(SendHistory, {ServerKind::Chat});
    commands.Add([](Call&, const ReportMessageRequest&, SfcResponse&) {},
                 {ServerKind::Chat});  // nobody moderates here
}

}  // namespace StandIn
