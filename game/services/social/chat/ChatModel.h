#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>

#include "game/services/social/chat/ChannelModel.h"
#include "game/services/social/common/ReportWindow.h"
#include "game/services/social/players/PlayerTable.h"

namespace OvrinNet {
struct DirectoryManager;
class Preferences;
}  // namespace OvrinNet

namespace Havrel {

/// The channels that the player has been in, and whom he doesn't want to hear.
class ChatModel final : public Trackable {
public:
    static constexpr std::string_view MutedPlayersCacheKey = "MutedPlayers";

    /// Who isn't of age sees no messages at all.
    ChatModel(PlayerTable& players, std::function<bool()> isOfAge);
    ~ChatModel() override;

    /// The channels or the muted players have changed.
    Event<> OnChanged;
    /// For each visible message of any channel, also from its history.
    Event<ChatMessage> MessageAdded;

    /// Empty when there is none.
    Ref<ChannelModel> GetChannel(const std::string& channelId) const;
    Ref<ChannelModel> GuildChannel() const { return GetChannel(GuildChannelId); }
    /// One that is here already stays, with its messages.
    void AddChannel(std::unique_ptr<ChannelModel> channel);
    /// In all channels messages are missed from now on.
    void ConnectionLost();
    /// Nothing happens when there is no such channel, or one with the new id.
    void SetChannelId(const std::string& channelId, const std::string& newId);

    /// Empty unless a player has written it.
    Ref<PlayerInfo> GetSender(const ChatMessage& message) const;
    /// The sender, or the member whom a message of the guild is about.
    Ref<PlayerInfo> GetSubject(const ChatMessage& message) const;
    bool IsVisible(const ChatMessage& message) const;

    const PlayerList& MutedPlayersList() const noexcept { return _muted; }
    /// Until then, mutes aren't saved.
    void InitMutedPlayersCache(Ref<OvrinNet::DirectoryManager> directories);
    void AddToMuteList(PlayerInfo& player);
    void RemoveFromMuteList(PlayerInfo& player);

    /// Empty while the channel of the player's guild isn't joined.
    std::string GuildChannelId;
    ReportWindow Reports;
    std::unordered_set<Guid> RecentlyReportedMessages;

private:
    void OnMutesChanged();

    PlayerTable& _players;
    const std::function<bool()> _isOfAge;
    std::unordered_map<std::string, std::unique_ptr<ChannelModel>> _channels;
    PlayerList _muted;
    std::unique_ptr<OvrinNet::Preferences> _mutedStore;
};

}  // namespace Havrel
