/*
 * Turns a channel's messages into the rows of a virtual list in which index 0 is the newest.
 * Initialize rebuilds Data from the channel and AddNewest puts one message at its front. RowOf
 * decides the kind of each row, and the kind selects the pool and template. Taps return through
 * OnRowTapped and leave by OnMessageTapped or OnMoreLogs, which the owner sets.
 */
#include "game/features/guild/chat/ChatMessageScrollList.h"

#include <algorithm>

#include "backend/chat/messages/CoreSystemMessages.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "game/services/social/SocialManager.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

ChatMessageData RowOf(const ChannelModel& channel, const ChatMessage& message, std::int64_t ownAccountId) {
    using namespace OvrinNet;
    if (const auto* const written = message.As<UserContent>()) {
        // A message by somebody else is settled here. Only the player's own are looked up for a
        // sending state, and any state but Sending or Unsent counts as sent.
        if (written->Sender != ownAccountId) return {MessageBoxType::Guildmate, message};
        const auto state = channel.StateOf(message.Identifier);
        return {state == MessageState::Sending  ? MessageBoxType::Sending
                : state == MessageState::Unsent ? MessageBoxType::Unsent
                                                : MessageBoxType::Self,
                message};
    }
    // An unknown kind is logged but still gets a system row, so the rows keep matching the
    // channel's messages. The row stays empty if KeyOf has no text for it.
    if (!message.As<GuildMessage>() && !message.As<MessageBlocked>()) {
        // typeid has to be given the object itself, not the pointer to it, to name the actual type
        // of the content.
        const IMessageContent& content = *message.Content;
        HvLogger::LogHvError("Unhandled message type " + ShortTypeName(typeid(content)));
    }
    return {MessageBoxType::System, message};
}

std::int64_t OwnAccountId() { return RootServices::Get<SocialManager>()->Services.GetAccountId(); }

}  // namespace

void ChatMessageScrollList::Initialize(const ChannelModel& channel) {
    InitVirtualCanvas();
    const std::int64_t own = OwnAccountId();
    Data.clear();
    const std::vector<ChatMessage> messages = channel.VisibleMessages();
    // The channel has the oldest first and the list the newest. Messages A, B, C become C, B, A.
    for (auto message = messages.rbegin(); message != messages.rend(); ++message)
        Data.push_back(RowOf(channel, *message, own));
    // A default ChatMessageData is of the kind MoreLogs. As the last element it stands above the
    // oldest message.
    if (channel.HasOlderHistory()) Data.emplace_back();
    if (!AreRowsInPlace()) RefreshList();
}

void ChatMessageScrollList::AddNewest(const ChannelModel& channel, const ChatMessage& message) {
    Data.insert(Data.begin(), RowOf(channel, message, OwnAccountId()));
    AddItem(0);
}

// Compares the displayed rows with Data, starting at the lowest visible index. With index 3 at the
// bottom and four rows, Data[3] to Data[6] are checked. Older messages added behind those change
// nothing and the list can stay as it is. If Data has become too short, or nothing is displayed
// yet, the answer is no and Initialize refreshes.
bool ChatMessageScrollList::AreRowsInPlace() const {
    auto index = static_cast<std::size_t>(VisibleIndexBottom());
    return !DisplayedItems().empty() && std::ranges::all_of(DisplayedItems(), [&](const Row& row) {
        return index < Data.size() && Data[index++] == row.Data;
    });
}

void ChatMessageScrollList::OnRowTapped(const ChatMessageData& data, const Ref<RectTransform>& row) {
    if (data.Type != MessageBoxType::MoreLogs) return OnMessageTapped(data.Message, row);
    // The handler holds a copy of the row's data, so a second tap may come after the row is gone
    // from Data. It stops here and doesn't ask for another page.
    if (Data.empty() || Data.back() != data) return;
    Data.pop_back();
    RemoveItemPanel(true);
    OnMoreLogs();
}

void ChatMessageScrollList::InitializeEntry(const ChatMessageData& data, ChatMessageEntry& entry) {
    // The data is captured by value, because inserting or removing messages moves the elements of
    // Data.
    entry.Initialize(data.Message,
                     {this, [this, data](const Ref<RectTransform>& row) { OnRowTapped(data, row); }});
}

void ChatMessageScrollList::RetrieveAllPool() {
    for (const auto& pool : _pools)
        pool->RetrieveAll();
}

void ChatMessageScrollList::CreatePool() {
    using enum MessageBoxType;
    if (!_pools.empty()) return;
    // The order must be that of MessageBoxType, since GetPool uses the value as an index: System
    // is 4 and must find its pool at _pools[4]. The lambda copies the type because the pool
    // creates entries after the loop has ended.
    for (const MessageBoxType type : {Self, Sending, Unsent, Guildmate, System, MoreLogs}) {
        _pools.push_back(std::make_unique<EntryPool>(
            [this, type] { return Ref(Instantiate(ChatMessageEntry::TemplateFor(type), &Container())); },
            [](const Ref<ChatMessageEntry>& entry) { entry->GetGameObject()->SetActive(true); },
            [](const Ref<ChatMessageEntry>& entry) { entry->GetGameObject()->SetActive(false); }));
    }
}

}  // namespace Havrel
