/*
 * Keeps a mailbox for each account and answers the commands that list, read and consume its
 * messages. SendMail stores a message under a fresh id, by which the commands later find it in the
 * caller's own mailbox. SendGifts spreads resources over several messages and sends each through
 * SendMail.
 */
#include "stand-in/platform/Mail.h"

#include <algorithm>
#include <fmt/format.h>

namespace StandIn {

namespace {

void List(Call& call, const InGameMessagesGetRequest& request, InGameMessagesGetResponse& response) {
    auto& messages = call.Own<Mailbox>().Messages;
    // Expired mail is deleted for good when its owner lists his messages; the other commands don't
    // look at the date.
    std::erase_if(messages, [&](const InGameMessage& message) { return message.DateExpires <= call.Now; });
    // Walks from the back, so the newest come first and are the ones that fit into NumMax. Without
    // a folder in the request, each message is compared with its own folder and passes.
    for (auto message = messages.rbegin(); message != messages.rend(); ++message) {
        if (std::ssize(response.Messages) < request.NumMax &&
            message->Folder == request.Folder.value_or(message->Folder))
            response.Messages.push_back(*message);
    }
    response.NumMessages = static_cast<int>(response.Messages.size());
}

void MarkRead(Call& call, const InGameMessagesReadRequest& request, SfcResponse&) {
    call.Own<Mailbox>().Get(request.MsgId).Status = Mailbox::Read;
}

void Consume(Call& call, const InGameMessagesConsumeRequest& request, SfcResponse&) {
    call.Own<Mailbox>().Take(request.MsgId);
}

}  // namespace

InGameMessage& Mailbox::Get(std::int64_t id) {
    const auto found = std::ranges::find(Messages, id, &InGameMessage::MsgId);
    Require(found != Messages.end(), "UnknownMessage");
    return *found;
}

InGameMessage Mailbox::Take(std::int64_t id) {
    // Get refuses an unknown id before anything is erased. The copy is needed because erasing
    // destroys the stored message.
    InGameMessage message = Get(id);
    std::erase_if(Messages, [id](const InGameMessage& each) { return each.MsgId == id; });
    return message;
}

std::int64_t SendMail(Call& call, std::int64_t accountId, InGameMessage message) {
    message.MsgId = call.NextNumber("mail");
    message.DatePosted = call.Now;
    message.Status = Mailbox::Unread;
    if (message.DateExpires == 0)
        message.DateExpires = call.Now + std::chrono::milliseconds(std::chrono::days(30)).count();
    // The id is read from the stored message, as the local one has been moved from.
    return call.Of<Mailbox>(accountId).Messages.emplace_back(std::move(message)).MsgId;
}

void SendGifts(Call& call, std::int64_t accountId, const LooseMap& content,
               const OrderedDictionary<std::string, std::int64_t>& amounts) {
    std::vector<LooseMap> messages;
    int sent = 0;
    for (const auto& [uid, amount] : amounts) {
        // Runs from 1 to MostGifts and starts over. Seven resources make two messages, with pairs
        // 1 to 5 and pairs 1 to 2. Pair 1 opens a new message, so back() has one to write to.
        const int pair = sent++ % MostGifts + 1;
        if (pair == 1) messages.push_back(content);
        messages.back().Set(fmt::format("res{}", pair), uid);
        messages.back().Set(fmt::format("amo{}", pair), amount);
    }
    for (LooseMap& message : messages)
        SendMail(call, accountId, {.Content = std::move(message)});
}

void AddMailCommands(Commands& commands) {
    commands.Add(List);
    commands.Add(MarkRead);
    commands.Add(Consume);
}

}  // namespace StandIn
