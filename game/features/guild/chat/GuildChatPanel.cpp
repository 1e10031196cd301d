/*
 * Lays out the guild's chat and passes the player's input on. Build makes the header, the list and
 * a place below it that holds either the input line or one of two notices. OnCreated connects the
 * keyboard and the ticker, and Initialize clears what an earlier opening left. Text goes from the
 * field through OnSend to the SendMessage handler, and the panel itself adds nothing to the list.
 */
#include "game/features/guild/chat/GuildChatPanel.h"

#include <algorithm>

#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/popups/OpenWebPage.h"
#include "game/services/social/guild/PublicGuildInfo.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/text/Text.h"

namespace Havrel {

void GuildChatPanel::Build(Builder<GuildChatPanel>& ui) {
    ui.AsColumn().Gap(Space::Small);
    ui->_ticker = ui.With<Ticker>();
    const auto header = ui.Card("Header").Row().Gap(Space::Tiny);
    ui->_guildName = header.Heading().Named("Name").Grow().ContentX(Align::Start);
    header.Icon("trophy", IconSize::Tiny).Tint(Theme::Accent);
    ui->_guildScore = header.Number();

    const auto list = ui.Overlay("Messages").Grow();
    ui->_messages = list.Add<ChatMessageScrollList>().Grow();
    const auto waiting = list.Add<AwaitedContent>();
    waiting.Find("Reason").Says("IDS_GUILD_CHAT_SYS_CONNECT_DESC");
    ui->_waiting = waiting;
    ui->_scrollDownButton = list.IconButton("ScrollDown", "chevron-down")
                                .Pin(Align::End, Align::End, {-Space::Medium, Space::Medium})
                                .OnClick(&GuildChatPanel::ScrollDown)
                                .Hidden();
    ui->_warning = ui.Add<WarningLine>("Warning");

    const auto line = ui.Row("Line").Gap(Space::Small);
    const auto input = line.TextField("Input", "IDS_GUILD_CHAT_INPUT_DESC").Grow();
    ui->_input = input.Bind(input->Submitted, &GuildChatPanel::OnSubmitted);
    input->CharacterLimit = PlayerText::MaxLength;
    ui->_keyboardWatch = input.With<SocialInputField>();
    line.IconButton("Send", "send", Tone::Primary).OnClick(&GuildChatPanel::OnSend);

    const auto guidelines = ui.Card("Guidelines");
    guidelines.Paragraph("IDS_GUILD_CHAT_GUIDELINES_DESC");
    const auto buttons = guidelines.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    buttons.SecondaryButton("Read", "IDS_GUILD_CHAT_GUIDELINES_READ_BTN")
        .OnClick(&GuildChatPanel::OpenGuidelines);
    buttons.PrimaryButton("Agree", "IDS_GUILD_CHAT_GUIDELINES_AGREE_BTN").OnClick(&GuildChatPanel::OnAgree);
    const auto coppa = ui.Card("Coppa");
    coppa.Paragraph("IDS_GUILD_CHAT_COPPA_DESC");
    // The order must follow the values of Notice, because ShowNotice compares the index with them.
    // The input line comes first and stands for None.
    ui->_notices = {line, guidelines, coppa};
    // The last part of the column. Its height pushes everything above it up, and is zero until a
    // keyboard shows.
    ui->_keyboardRoom = ui.Area("Keyboard").Height(0);
}

void GuildChatPanel::OnCreated() {
    _keyboardWatch->KeyboardHeightChanged += Bind<&GuildChatPanel::OnKeyboardHeightChanged>(this);
    _ticker->Run(Bind<&GuildChatPanel::RefreshTimes>(this));
}

void GuildChatPanel::Initialize(const PublicGuildInfo& guild, Parameters parameters) {
    _parameters = std::move(parameters);
    _guildName->SetText(guild.Alias().Markup());
    _guildScore->SetText(guild.GuildScore);
    _messages->InitVirtualCanvas();
    _messages->Reset();
    _waiting->Stop();
    ShowWarning({});
}

void GuildChatPanel::ShowNotice(std::optional<Notice> notice) const {
    // An empty optional equals no Notice, so all parts are hidden. With a value, just the part at
    // that index is active.
    for (std::size_t index = 0; index < _notices.size(); ++index)
        _notices[index]->SetActive(static_cast<Notice>(index) == notice);
}

// Index 0 is the newest message, so the button shows while that is out of view. It is asked anew
// on each update because both scrolling and new messages change the answer.
void GuildChatPanel::OnUpdate() { _scrollDownButton->SetActive(!_messages->IsFirstElementVisible()); }

void GuildChatPanel::OnSend() {
    const std::string text = _input->Text();
    // Blank text isn't sent and stays in the field.
    if (IsBlank(text)) return;
    _input->SetText({});
    _parameters.SendMessage(text);
}

// The submitted text is ignored because OnSend reads the field itself, so the enter key and the
// button take the same path.
void GuildChatPanel::OnSubmitted(const std::string&) {
    OnSend();
    // The enter key has taken the focus, and he may have more to say.
    _input->Focus();
}

void GuildChatPanel::RefreshTimes() const {
    // Rows out of view need no update, as Initialize sets their time when they are filled.
    for (const auto& row : _messages->DisplayedItems())
        row.Entry->RefreshTime();
}

void GuildChatPanel::OpenGuidelines() {
    OpenWebPage(LocalizationUtil::Localize("IDS_GUILD_CHAT_TERMS_LINK"));
}

// The ratio is the keyboard's share of the height. At 0.4 it covers 768 of the 1920 units, and the
// bottom bar's height is taken off that. With a ratio of 0 the difference would be negative, so it
// is held at 0.
void GuildChatPanel::OnKeyboardHeightChanged(float ratio) const {
    constexpr float layoutHeight = 1920;
    // The bottom bar lies behind the keyboard anyway.
    _keyboardRoom->SetMin(Axis::Vertical, std::max(0.f, layoutHeight * ratio - Theme::BottomBarHeight));
}

}  // namespace Havrel
