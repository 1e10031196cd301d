/*
 * Declares the controller that takes the guild's chat from opening, through the wait for a
 * channel, to showing, sending and reporting. Open is the way in, and the private methods are its
 * steps and the handlers for the panel and the channel.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/ui/RectTransform.h"
#include "game/features/guild/screen/GuildScreenController.h"
#include "game/services/social/chat/ChatModel.h"

namespace Havrel {

class ChatManager;
class GuildChatPanel;

/// The guild's channel on the screen, or the wait for it.
class GuildChatController final : public GuildScreenController {
public:
    // Holds 1 in the player's settings once he has agreed. Under another name the stored consent
    // wouldn't be found.
    static constexpr const char* GuidelinesKey = "ChatGuidelinesAgreed";

    explicit GuildChatController(Ref<GuildNavigation> navigation);

    void Open();
    /// For developers: provokes the server's limit.
    void TriggerRateLimit();

private:
    void AwaitChannel();
    // Yields true as soon as _channel is set and false when the patience runs out.
    Task<bool> HasJoined() const;
    void ShowChannel(Ref<ChannelModel> channel);
    void AwaitHistory();
    void OnChannelJoined(const Ref<ChannelModel>& channel);
    void OnClosed();
    void Agree() const;

    void RebuildList() const;
    void OnMessageAdded(std::size_t index, const ChatMessage& message) const;
    Task<> Send(std::string text) const;
    // Only for a message that a player has written, since its text is read without a check for the
    // kind.
    void SendAgain(const ChatMessage& message) const;
    void ShowWarning(std::string_view key) const;
    Task<> MoreLogs() const;
    void OfferOptions(const ChatMessage& message, const Ref<RectTransform>& row) const;
    void Report(const ChatMessage& message) const;
    GuildChatPanel& Panel() const;

    // Both are references obtained in the constructor, so the services behind them have to outlive
    // the controller.
    ChatManager& _manager;
    ChatModel& _chat;
    /// Empty unless its messages are shown.
    Ref<ChannelModel> _channel;
};

}  // namespace Havrel
