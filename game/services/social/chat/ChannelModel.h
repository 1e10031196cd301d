#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "backend/chat/messages/ChatMessage.h"
#include "core/events/Event.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"

namespace Havrel {

class ChatModel;
using OvrinNet::ChatLogPage;
using OvrinNet::ChatMessage;

enum class MessageState {
    /// The player's own, on its way.
    Sending,
    /// The player's own, of which nothing has come.
    Unsent,
    /// The player's own, of which the server has only said that it has it.
    Received,
    Approved,
    /// The moderation has blocked it since.
    Refused
};

/// The messages of one channel, each once, the oldest first.
class ChannelModel : public Trackable {
public:
    ChannelModel(std::string id, ChatModel& chat) : Id(std::move(id)), _chat(chat) {}

    /// With its place among the messages. Only for those that are visible, and not for history.
    Event<std::size_t, ChatMessage> OnMessageAdded;
    /// Also when the player's own have gone, or couldn't be sent.
    Event<> OnPageAdded;

    const std::vector<ChatMessage>& Messages() const noexcept { return _messages; }
    std::vector<ChatMessage> VisibleMessages() const;
    const std::optional<ChatLogPage>& LastRetrievedPage() const noexcept { return _lastRetrievedPage; }
    bool HasOlderHistory() const noexcept { return _lastRetrievedPage && _lastRetrievedPage->HasNextPage(); }
    /// Null when it isn't here.
    const ChatMessage* FindMessage(const Guid& identifier) const;
    /// None for a message that isn't here.
    std::optional<MessageState> StateOf(const Guid& identifier) const;
    /// Those who have written, and those whom the system's messages are about.
    std::vector<std::int64_t> GetAllPlayers() const;

    /// Of one that is here already, only the state changes. What the server has takes the place of what was
    /// sent to it.
    virtual void AddMessage(const ChatMessage& message, MessageState state);
    /// The next older one.
    void AddPage(ChatLogPage page);
    /// Also of what was written while the connection was lost. Those that are here already stay.
    void AddHistory(const std::vector<ChatMessage>& messages);
    void RefuseMessage(const Guid& identifier);
    // These two do nothing for one that has been replaced.
    void SetUnsent(const Guid& identifier);
    void RemoveMessage(const Guid& identifier);

    /// From now on messages are missed.
    void ConnectionLost();
    /// The date of the last message before that, until somebody fetches the rest.
    std::optional<DateTime> HeardUntil = EarliestDateTime;
    /// The latest fetch of what was missed.
    Task<bool> CatchUp = FromResult(true);

    /// `ChatModel` knows it by this: have it changed there.
    std::string Id;

private:
    /// Whether the server has it.
    bool IsPosted(const ChatMessage& message) const;
    void RemoveDraftOf(const ChatMessage& posted);

    ChatModel& _chat;
    std::vector<ChatMessage> _messages;
    std::unordered_map<Guid, MessageState> _states;
    std::optional<ChatLogPage> _lastRetrievedPage;
};

}  // namespace Havrel
