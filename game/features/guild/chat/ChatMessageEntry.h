#pragma once

#include "game/features/guild/rows/RoleBadges.h"
#include "game/services/social/chat/ChannelModel.h"
#include "game/services/social/players/PlayerInfo.h"
#include "game/ui/players/profile/PlayerPortraitView.h"

namespace Havrel {

/// The player's own may be on its way, or may not have been sent.
enum class MessageBoxType { Self, Sending, Unsent, Guildmate, System, MoreLogs };

struct ChatMessageData {
    MessageBoxType Type = MessageBoxType::MoreLogs;
    /// None in the row that asks for more.
    ChatMessage Message{};

    friend bool operator==(const ChatMessageData&, const ChatMessageData&) = default;
};

/// One row of the chat. Each kind has a template of its own, with the parts that it needs.
class ChatMessageEntry : public Component {
public:
    static ChatMessageEntry* TemplateFor(MessageBoxType type);

    /// The handler gets the row.
    void Initialize(ChatMessage message, Handler<Ref<RectTransform>> onTapped);
    /// How long ago it was written.
    void RefreshTime() const;

protected:
    void OnTapped();
    static void BuildBubble(const Builder<ChatMessageEntry>& ui, MessageBoxType type);

    Linked<TextComponent> _text;

private:
    void Refresh();
    void ShowSystemMessage() const;

    Linked<PlayerPortraitView> _portrait;
    Linked<RoleBadges> _role;
    Linked<TextComponent> _alias;
    Linked<TextComponent> _timestamp;
    NotCloned<ChatMessage> _message;
    /// Who has written it, or whom it is about.
    Ref<PlayerInfo> _player;
    NotCloned<Handler<Ref<RectTransform>>> _onTapped;
};

}  // namespace Havrel
