#pragma once

#include "backend/chat/messages/SystemMessageParser.h"

namespace OvrinNet {

struct GetMessageHistoryResult;
struct SystemMessageEvent;
struct UserMessageEvent;

/// One message of a channel. It is the same message whenever its identifier is.
struct ChatMessage {
    static ChatMessage Create(const UserMessageEvent& event);
    static ChatMessage Create(const SystemMessageEvent& event, const SystemMessageParser& parser);

    /// Null when its content is of another class.
    template <class T>
    const T* As() const {
        return dynamic_cast<const T*>(Content.get());
    }

    friend bool operator==(const ChatMessage& left, const ChatMessage& right) {
        return left.Identifier == right.Identifier;
    }

    Guid Identifier;
    DateTime DatePosted;
    std::shared_ptr<const IMessageContent> Content;
};

/// A stretch of a channel's history, the oldest message first. The next page is older.
struct ChatLogPage {
    static ChatLogPage Create(const GetMessageHistoryResult& history, const SystemMessageParser& parser);

    bool HasNextPage() const noexcept { return !NextPageToken.empty(); }

    std::vector<ChatMessage> Messages;
    std::string NextPageToken;
};

}  // namespace OvrinNet
