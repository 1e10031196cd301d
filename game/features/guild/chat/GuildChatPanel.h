/*
 * Declares the chat panel of a guild: its messages, the line to write in with a warning beside it,
 * and the notices that can take that line's place. Its user passes a guild and two callbacks to
 * Initialize, then works the panel through ShowNotice, ShowWarning, Messages and Waiting.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/controls/InputField.h"
#include "engine/ui/layout/LayoutElement.h"
#include "game/features/guild/chat/ChatMessageScrollList.h"
#include "game/features/guild/chat/SocialInputField.h"
#include "game/ui/players/forms/WarningLine.h"
#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/lists/AwaitedContent.h"
#include "game/ui/widgets/timers/Ticker.h"

namespace Havrel {

class PublicGuildInfo;

class GuildChatPanel final : public Component {
public:
    // The order of the values matters, because _notices is arranged by them.
    enum class Notice { None, Guidelines, Coppa };

    struct Parameters {
        Handler<std::string> SendMessage;
        Handler<> Agree;
    };

    static void Build(Builder<GuildChatPanel>& ui);

    /// With an empty list.
    void Initialize(const PublicGuildInfo& guild, Parameters parameters);
    /// Each takes the place of the line to write in. While it has no value there is neither.
    void ShowNotice(std::optional<Notice> notice) const;
    /// An empty key hides it.
    void ShowWarning(std::string_view key) const { _warning->Show(key); }
    ChatMessageScrollList& Messages() const { return *_messages; }
    AwaitedContent& Waiting() const { return *_waiting; }

    void OnCreated() override;
    void OnUpdate() override;

private:
    void OnSend();
    void OnSubmitted(const std::string&);
    void RefreshTimes() const;
    // Reads the callback from _parameters at the press, so Initialize must have filled them before
    // the player can agree.
    void OnAgree() { _parameters.Agree(); }
    void OpenGuidelines();
    void ScrollDown() { _messages->RefreshList(); }
    // Takes a share of the screen's height, as SocialInputField reports it, and not pixels: 0.4
    // for a keyboard that covers two fifths.
    void OnKeyboardHeightChanged(float ratio) const;

    Wired<TextComponent> _guildName;
    Wired<TextComponent> _guildScore;
    Wired<ChatMessageScrollList> _messages;
    Wired<AwaitedContent> _waiting;
    Wired<Ticker> _ticker;
    Wired<GameObject> _scrollDownButton;
    Wired<WarningLine> _warning;
    Wired<InputField> _input;
    Wired<SocialInputField> _keyboardWatch;
    Wired<LayoutElement> _keyboardRoom;
    /// By `Notice`.
    std::vector<Wired<GameObject>> _notices;
    NotCloned<Parameters> _parameters;
};

}  // namespace Havrel
