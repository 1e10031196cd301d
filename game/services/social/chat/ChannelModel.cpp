/*
 * Keeps a channel's messages sorted by date, with a state for each identifier that also tells
 * whether a message is known already. Live messages and the player's drafts come in through
 * `AddMessage`, fetched ones through `AddPage` or `AddHistory`; each way drops known identifiers
 * and removes the draft that a posted message replaces. Muted or otherwise hidden messages are
 * stored all the same and filtered only when they are shown or announced. `ConnectionLost` notes
 * from where a later fetch has to fill the gap.
 */
#include "game/services/social/chat/ChannelModel.h"

#include <algorithm>

#include "backend/chat/messages/CoreSystemMessages.h"
#include "game/services/social/chat/ChatModel.h"

namespace Havrel {

std::vector<ChatMessage> ChannelModel::VisibleMessages() const {
    std::vector<ChatMessage> visible;
    std::ranges::copy_if(_messages, std::back_inserter(visible),
                         [this](const auto& message) { return _chat.IsVisible(message); });
    return visible;
}

// The pointer leads into the vector, so it holds only until messages are added or removed.
const ChatMessage* ChannelModel::FindMessage(const Guid& identifier) const {
    const auto found = std::ranges::find(_messages, identifier, &ChatMessage::Identifier);
    return found == _messages.end() ? nullptr : &*found;
}

std::optional<MessageState> ChannelModel::StateOf(const Guid& identifier) const {
    const auto found = _states.find(identifier);
    return found == _states.end() ? std::nullopt : std::optional(found->second);
}

// Hidden messages count too, and one who has written twice is listed twice.
std::vector<std::int64_t> ChannelModel::GetAllPlayers() const {
    std::vector<std::int64_t> accountIds;
    for (const ChatMessage& message : _messages) {
        if (const auto player = _chat.GetSubject(message)) accountIds.push_back(player->AccountId);
    }
    return accountIds;
}

void ChannelModel::AddMessage(const ChatMessage& message, MessageState state) {
    if (const auto [known, isNew] = _states.try_emplace(message.Identifier, state); !isNew) {
        // The server's copy may overtake the answer to the sender.
        if (state != MessageState::Received) known->second = state;
        return;
    }
    // The state has to be entered before this, since `IsPosted` reads it. The draft goes before
    // the place is sought, as its removal shifts the messages.
    if (IsPosted(message)) RemoveDraftOf(message);
    // After those with the same date: with 10, 20 and 30 there, another 20 gets index 2. The index
    // counts hidden messages too, and is taken before the insertion makes `place` invalid.
    const auto place = std::ranges::upper_bound(_messages, message.DatePosted, {}, &ChatMessage::DatePosted);
    const auto index = static_cast<std::size_t>(place - _messages.begin());
    _messages.insert(place, message);
    if (!_chat.IsVisible(message)) return;
    _chat.MessageAdded(message);
    OnMessageAdded(index, message);
}

void ChannelModel::AddPage(ChatLogPage page) {
    // The page is kept only to fetch the next older one, so its messages are taken out. It is
    // stored before `AddHistory` raises `OnPageAdded`, so that listeners see the new
    // `HasOlderHistory`.
    const std::vector<ChatMessage> messages = std::exchange(page.Messages, {});
    _lastRetrievedPage = std::move(page);
    AddHistory(messages);
}

void ChannelModel::ConnectionLost() {
    // An earlier gap that nobody has filled yet starts further back, so its date stays.
    if (HeardUntil) return;
    // Drafts don't count: the server may have posted others' messages before them that were never
    // heard. Without any posted message everything is missing, hence the earliest date.
    const auto last = std::find_if(_messages.rbegin(), _messages.rend(),
                                   [this](const ChatMessage& message) { return IsPosted(message); });
    HeardUntil = last == _messages.rend() ? EarliestDateTime : last->DatePosted;
}

void ChannelModel::AddHistory(const std::vector<ChatMessage>& messages) {
    std::vector<ChatMessage> added;
    for (const ChatMessage& message : messages) {
        // This also drops a message that comes twice within the same batch.
        if (_states.try_emplace(message.Identifier, MessageState::Approved).second) added.push_back(message);
    }
    for (const ChatMessage& message : added)
        RemoveDraftOf(message);
    std::ranges::stable_sort(added, {}, &ChatMessage::DatePosted);
    // In front: of two with the same date, the one from the history is the older.
    _messages.insert(_messages.begin(), added.begin(), added.end());
    // Merges two sorted runs: 10 and 30 from the history before 20 and 30 give 10, 20, 30, 30,
    // with the history's 30 first. It relies on `_messages` being sorted already.
    std::ranges::inplace_merge(_messages, _messages.begin() + std::ssize(added), {},
                               &ChatMessage::DatePosted);

    for (const ChatMessage& message : added) {
        if (_chat.IsVisible(message)) _chat.MessageAdded(message);
    }
    OnPageAdded();
}

void ChannelModel::RefuseMessage(const Guid& identifier) {
    if (const auto found = _states.find(identifier); found != _states.end())
        found->second = MessageState::Refused;
}

void ChannelModel::SetUnsent(const Guid& identifier) {
    const auto found = _states.find(identifier);
    // The draft may be gone because the server's copy has come although the sending seemed to
    // fail. Then there is nothing to mark.
    if (found == _states.end()) return;
    found->second = MessageState::Unsent;
    OnPageAdded();
}

void ChannelModel::RemoveMessage(const Guid& identifier) {
    // `AddMessage` and `AddHistory` enter a message in both containers, so a state found here
    // stands for a message to erase below.
    if (_states.erase(identifier) == 0) return;
    _messages.erase(std::ranges::find(_messages, identifier, &ChatMessage::Identifier));
    OnPageAdded();
}

bool ChannelModel::IsPosted(const ChatMessage& message) const {
    // An identifier without a state counts as posted, since none differs from both.
    const auto state = StateOf(message.Identifier);
    return state != MessageState::Sending && state != MessageState::Unsent;
}

void ChannelModel::RemoveDraftOf(const ChatMessage& posted) {
    const auto* const written = posted.As<OvrinNet::UserContent>();
    if (!written) return;
    // Others may have the same words. The device's idea of the server's time is a little off.
    const DateTime latest = posted.DatePosted + std::chrono::minutes(1);
    // Finds the oldest draft with the same sender and words. For a message posted at 12:00:00 a
    // draft dated 12:00:40 still matches, but one of 12:01:00 or later is a new one that only
    // repeats the words.
    const auto draft = std::ranges::find_if(_messages, [&](const ChatMessage& message) {
        const auto* const text = message.As<OvrinNet::UserContent>();
        return text && !IsPosted(message) && message.DatePosted < latest && text->Sender == written->Sender &&
               text->Text == written->Text;
    });
    if (draft != _messages.end()) RemoveMessage(Guid(draft->Identifier));
}

}  // namespace Havrel
