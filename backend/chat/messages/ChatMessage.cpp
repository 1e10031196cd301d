#include "backend/chat/messages/ChatMessage.h"

#include <algorithm>

#include "backend/chat/messages/ChatCommands.h"

namespace OvrinNet {

ChatMessage ChatMessage::Create(const UserMessageEvent& event) {
    return {event.Identifier, event.DatePosted, std::make_shared<UserContent>(event.Sender, event.Text)};
}

ChatMessage ChatMessage::Create(const SystemMessageEvent& event, const SystemMessageParser& parser) {
    return {event.Identifier, event.DatePosted, parser.ParseNetworkMessage(event.Type, event.Payload)};
}

ChatLogPage ChatLogPage::Create(const GetMessageHistoryResult& history, const SystemMessageParser& parser) {
    ChatLogPage page;
    for (const UserMessageEvent& event : history.UserMessages)
        page.Messages.push_back(ChatMessage::Create(event));
    for (const SystemMessageEvent& event : history.SystemMessages)
        page.Messages.push_back(ChatMessage::Create(event, parser));
    std::ranges::stable_sort(page.Messages, {}, &ChatMessage::DatePosted);
    if (!page.Messages.empty()) page.NextPageToken = history.PaginationToken.value_or("");
    return page;
}

}  // namespace OvrinNet
