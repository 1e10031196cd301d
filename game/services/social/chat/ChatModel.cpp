/*
 * Holds the channels by id, the list of muted players and the rule for which messages may be seen.
 * Channels ask `IsVisible` before they announce a message, and it looks at the sender's mute flag
 * and the age check. Mutes live both in the players' flags and in `_muted`, which is what gets
 * saved; `InitMutedPlayersCache` has to run before changes reach the disk.
 */
#include "game/services/social/chat/ChatModel.h"

#include "backend/chat/messages/CoreSystemMessages.h"
#include "backend/storage/Preferences.h"

namespace Havrel {

ChatModel::ChatModel(PlayerTable& players, std::function<bool()> isOfAge)
    : _players(players), _isOfAge(std::move(isOfAge)) {}

ChatModel::~ChatModel() = default;

Ref<ChannelModel> ChatModel::GetChannel(const std::string& channelId) const {
    // Null for an unknown id, which callers have to check. The model keeps the ownership.
    const auto found = _channels.find(channelId);
    return found == _channels.end() ? nullptr : found->second.get();
}

void ChatModel::AddChannel(std::unique_ptr<ChannelModel> channel) {
    // Copied first, as the channel is moved away in the next call. If the id is taken, the channel
    // that is there stays and the new one is destroyed.
    const std::string id = channel->Id;
    _channels.try_emplace(id, std::move(channel));
    OnChanged();
}

void ChatModel::ConnectionLost() {
    for (const auto& [id, channel] : _channels)
        channel->ConnectionLost();
}

void ChatModel::SetChannelId(const std::string& channelId, const std::string& newId) {
    if (!_channels.contains(channelId) || _channels.contains(newId)) return;
    // Moves the map's node rather than the channel, so references to it stay valid. The key, the
    // channel's `Id` and, where it applies, `GuildChannelId` have to change together, or lookups
    // would miss it.
    auto channel = _channels.extract(channelId);
    if (GuildChannelId == channelId) GuildChannelId = newId;
    channel.key() = channel.mapped()->Id = newId;
    _channels.insert(std::move(channel));
    OnChanged();
}

Ref<PlayerInfo> ChatModel::GetSender(const ChatMessage& message) const {
    const auto* const written = message.As<OvrinNet::UserContent>();
    return written ? _players.GetPlayer(written->Sender) : nullptr;
}

Ref<PlayerInfo> ChatModel::GetSubject(const ChatMessage& message) const {
    const auto* const told = message.As<OvrinNet::GuildMessage>();
    // A guild message is about its member, who needn't have written it; anything else falls back
    // to the sender.
    return told ? _players.GetPlayer(told->MemberId) : GetSender(message);
}

bool ChatModel::IsVisible(const ChatMessage& message) const {
    const Ref<PlayerInfo> sender = GetSender(message);
    // A system message has no sender, so no mute hides it, even when it tells of a muted player.
    // The age check hides everything, and is asked anew each time.
    return !(sender && sender->Chat.IsMuted) && _isOfAge();
}

void ChatModel::InitMutedPlayersCache(Ref<OvrinNet::DirectoryManager> directories) {
    using AccountIds = std::vector<std::int64_t>;
    _mutedStore = std::make_unique<OvrinNet::Preferences>(std::move(directories), "MutedPlayersCache.json");
    // A missing entry counts as an empty list.
    _muted =
        _players.GetPlayers(_mutedStore->TryGet<AccountIds>(MutedPlayersCacheKey).value_or(AccountIds()));
    for (const auto& player : _muted)
        player->Chat.SetMuted(true);
}

void ChatModel::AddToMuteList(PlayerInfo& player) {
    player.Chat.SetMuted(true);
    // The flag is set in any case, but a player who is listed already causes neither a second
    // entry nor another save.
    if (FindPlayer(_muted, player.AccountId)) return;
    _muted.emplace_back(&player);
    OnMutesChanged();
}

void ChatModel::RemoveFromMuteList(PlayerInfo& player) {
    player.Chat.SetMuted(false);
    if (RemovePlayer(_muted, player.AccountId)) OnMutesChanged();
}

void ChatModel::OnMutesChanged() {
    // Without a store the mutes hold only in memory. With one, the whole list is written on each
    // change.
    if (_mutedStore) {
        std::vector<std::int64_t> accountIds;
        for (const auto& player : _muted)
            accountIds.push_back(player->AccountId);
        _mutedStore->SetStructure(MutedPlayersCacheKey, accountIds);
        _mutedStore->SaveToDisk();
    }
    OnChanged();
}

}  // namespace Havrel
