#pragma once

#include <memory>
#include <vector>

#include "game/features/guild/chat/ChatMessageEntry.h"
#include "game/ui/widgets/lists/LinkedListPanel.h"

namespace Havrel {

/// The messages, the newest at the bottom. Only those in view have rows.
class ChatMessageScrollList final : public LinkedListPanel<ChatMessageData, ChatMessageEntry> {
public:
    /// For the message of a guildmate, or one that wasn't sent, with its row.
    NotCloned<Handler<ChatMessage, Ref<RectTransform>>> OnMessageTapped;
    NotCloned<Handler<>> OnMoreLogs;

    /// A player who reads stays where he is, if all that he sees is still there.
    void Initialize(const ChannelModel& channel);
    void AddNewest(const ChannelModel& channel, const ChatMessage& message);

private:
    void OnRowTapped(const ChatMessageData& data, const Ref<RectTransform>& row);
    bool AreRowsInPlace() const;

    void InitializeEntry(const ChatMessageData& data, ChatMessageEntry& entry) override;
    EntryPool& GetPool(const ChatMessageData& data) override {
        return *_pools[static_cast<std::size_t>(data.Type)];
    }
    void PoolEntry(ChatMessageEntry&) override {}
    void RetrieveAllPool() override;
    void CreatePool() override;

    /// By `MessageBoxType`.
    NotCloned<std::vector<std::unique_ptr<EntryPool>>> _pools;
};

}  // namespace Havrel
