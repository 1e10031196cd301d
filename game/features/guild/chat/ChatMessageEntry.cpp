/*
 * Builds and fills the rows of the chat: bubbles for written messages, a centred line for system
 * messages and a button for older ones. TemplateFor picks a template by kind, and the template
 * decides which of the linked parts exist, which the filling methods rely on. Initialize gives a
 * row its message, finds the player concerned and subscribes to his changes, so that Refresh runs
 * again when his data changes. Taps go through OnTapped to the handler that came with the message.
 */
#include "game/features/guild/chat/ChatMessageEntry.h"

#include "data/PlayerPublicInfo.h"
#include "data/database/IDatabaseService.h"
#include "data/time/TimeUtil.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/chat/ChatModel.h"
#include "game/services/social/chat/RaidTierDefeatedSystemMessage.h"
#include "game/services/social/guild/GuildModel.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

// Each value of Type makes a class of its own, and so a separate template for TemplateOf. The
// class adds no fields, so its rows can be handled as plain ChatMessageEntry objects.
template <MessageBoxType Type>
class ChatBubble final : public ChatMessageEntry {
public:
    // Most parts of a bubble are private to ChatMessageEntry, so its own static method has to link
    // them. This class couldn't.
    static void Build(Builder<ChatBubble>& ui) { BuildBubble({ui, ui.Self()}, Type); }
};

class ChatSystemEntry final : public ChatMessageEntry {
public:
    static void Build(Builder<ChatSystemEntry>& ui) {
        // Links only _text, which is protected for this purpose. The row has no portrait, alias or
        // time, so ShowSystemMessage must not touch them.
        ui->_text = ui.AsColumn()
                        .Pad(Space::Large, Space::Tiny)
                        .Paragraph()
                        .Named("Text")
                        .FontSize(30)
                        .Tint(Theme::Info)
                        .ContentX(Align::Center);
    }
};

class ChatMoreLogsEntry final : public ChatMessageEntry {
public:
    static void Build(Builder<ChatMoreLogsEntry>& ui) {
        // Links none of the parts. Refresh leaves such a row alone because its empty message
        // counts as not written by a player, and ShowSystemMessage stops where _text is missing.
        ui.AsRow()
            .Centered()
            .SecondaryButton("MoreLogs", "IDS_GUILD_CHAT_MORE_BTN")
            .Compact()
            .OnClick(&ChatMoreLogsEntry::OnTapped);
    }
};

/// Empty for a kind that has no words.
std::string_view KeyOf(const ChatMessage& message) {
    using namespace OvrinNet;
    if (message.As<UserKickedFromGuild>()) return "IDS_GUILD_CHAT_KICKED_DESC";
    if (message.As<UserJoinedGuild>()) return "IDS_GUILD_CHAT_JOIN_DESC";
    if (message.As<UserLeftGuild>()) return "IDS_GUILD_CHAT_LEAVE_DESC";
    // A handed-over leadership shares the promotion text. ShowSystemMessage fills in the role, and
    // takes the guild master's where the message names none.
    if (message.As<GuildLeadershipTransferred>() || message.As<UserPromoted>())
        return "IDS_GUILD_CHAT_PROMOTED_DESC";
    if (message.As<UserDemoted>()) return "IDS_GUILD_CHAT_DEMOTED_DESC";
    return message.As<RaidTierDefeatedSystemMessage>() ? "IDS_RAID_BOSS_TIER_DEFEATED_DESC" : "";
}

}  // namespace

void ChatMessageEntry::BuildBubble(const Builder<ChatMessageEntry>& ui, MessageBoxType type) {
    constexpr float indent = 100;
    const bool isOwn = type != MessageBoxType::Guildmate;
    ui.AsRow().Gap(Space::Small).ContentY(Align::Start);
    // The row lays out its parts in the order in which they are added, so the side is chosen by
    // when the portrait is built. An own row reads gap, bubble, portrait, and a guildmate's
    // portrait, bubble, gap. Gap and portrait are both 100 wide, which gives the two kinds bubbles
    // of equal width.
    if (isOwn) ui.Area("Indent").Width(indent);
    if (!isOwn) ui->_portrait = ui.Add<PlayerPortraitView>().Size(indent);
    const auto bubble = ui.Column(isOwn ? "OwnBubble" : "Bubble")
                            .On(isOwn ? Surface::Highlight : Surface::Card)
                            .Grow()
                            .Gap(Space::Tiny)
                            .Pad(Space::Medium, Space::Small);
    // Only a guildmate's bubble answers to a tap as a whole. An unsent message has its Retry
    // button instead, and the player's other messages don't react.
    if (!isOwn) bubble.OnClick(&ChatMessageEntry::OnTapped);
    const auto heading = bubble.Row().Gap(Space::Tiny);
    ui->_role = heading.Add<RoleBadges>();
    ui->_alias = heading.Text().Named("Alias").FontSize(32).Tint(Theme::Accent).Grow().ContentX(Align::Start);
    const auto time = heading.Note(type == MessageBoxType::Sending ? "…" : "").Named("Time").FontSize(26);
    // Linked only where a time is to be shown. While sending, the row keeps its "…", and an unsent
    // one stays blank, because RefreshTime skips a row without _timestamp.
    if (type == MessageBoxType::Self || !isOwn) ui->_timestamp = time;
    ui->_text = bubble.Paragraph().Named("Text").Tint(Theme::Text).ContentX(Align::Start);
    if (type == MessageBoxType::Unsent)
        bubble.SecondaryButton("Retry", "IDS_GLOBAL_RETRY_BTN")
            .Compact()
            .AlignX(Align::End)
            .OnClick(&ChatMessageEntry::OnTapped);
    if (isOwn) ui->_portrait = ui.Add<PlayerPortraitView>().Size(indent);
    if (!isOwn) ui.Area("Indent").Width(indent);
}

ChatMessageEntry* ChatMessageEntry::TemplateFor(MessageBoxType type) {
    using enum MessageBoxType;
    switch (type) {
        case Self:
            return TemplateOf<ChatBubble<Self>>();
        case Sending:
            return TemplateOf<ChatBubble<Sending>>();
        case Unsent:
            return TemplateOf<ChatBubble<Unsent>>();
        case Guildmate:
            return TemplateOf<ChatBubble<Guildmate>>();
        case System:
            return TemplateOf<ChatSystemEntry>();
        // MoreLogs is the kind that ends up here.
        default:
            return TemplateOf<ChatMoreLogsEntry>();
    }
}

void ChatMessageEntry::Initialize(ChatMessage message, Handler<Ref<RectTransform>> onTapped) {
    // Rows are reused for other messages. The old player has to be let go before _player is
    // replaced, or his changes would go on refreshing a row that no longer concerns him.
    if (_player) _player->OnChanged -= Bind<&ChatMessageEntry::Refresh>(this);
    _message = std::move(message);
    _onTapped = std::move(onTapped);
    // The lookup reads _message, so it must follow the assignment above. It may find nobody, hence
    // the check before subscribing.
    _player = RootServices::Get<SocialManager>()->GetModel<ChatModel>().GetSubject(_message);
    if (_player) _player->OnChanged += Bind<&ChatMessageEntry::Refresh>(this);
    RefreshTime();
    Refresh();
}

// Runs once from Initialize and then from the panel's ticker for the rows on display, so the age
// of a message moves on without a rebuild.
void ChatMessageEntry::RefreshTime() const {
    if (_timestamp)
        _timestamp->SetText(ReadableTimeUtil::MilisecondsPastToReadable(
            TimeUtil::GetElapsedMs(ToUnixTimestamp(_message.DatePosted))));
}

void ChatMessageEntry::OnTapped() {
    // A copy: the handler may give this row another message.
    const Handler<Ref<RectTransform>> onTapped = _onTapped;
    onTapped(GetRectTransform());
}

void ChatMessageEntry::Refresh() {
    const auto* const written = _message.As<OvrinNet::UserContent>();
    // RowOf gives written messages only bubble kinds, so portrait, role, alias and text are all
    // linked below this line. Everything else goes to ShowSystemMessage, which needs less.
    if (!written) return ShowSystemMessage();
    _portrait->Show(_player->PublicInfo().PlayerState.get(), *RootServices::Get<IDatabaseService>());
    // A writer may have no membership, for instance after leaving the guild. The badges then get a
    // null role.
    _role->Show(_player->Membership() ? &_player->Membership()->Role : nullptr);
    _alias->SetText(RootServices::Get<SocialManager>()->Players.NameOf(*_player).Markup());
    _text->SetText(PlayerText(written->Text).Markup());
}

void ChatMessageEntry::ShowSystemMessage() const {
    if (!_text) return;
    const std::string_view key = KeyOf(_message);
    // A reused row would otherwise keep the words of its previous message.
    if (key.empty()) return _text->SetText("");

    const auto social = RootServices::Get<SocialManager>();
    const GuildRoles& roles = social->GetModel<GuildModel>().Roles();
    const auto* const change = _message.As<OvrinNet::UserRoleChanged>();
    _text->SetVariable("PlayerName", social->Players.NameOf(*_player).Markup());
    // A role change names its role by id. For the other kinds the guild master's role is filled
    // in, which is what a change of leadership needs.
    _text->SetVariable("GuildRole",
                       RoleDefinition::NameOf(change ? RoleDefinition::GetRoleFromId(roles, change->RoleId)
                                                     : RoleDefinition::GetGuildMasterRole(roles)));
    // The message counts tiers from zero and the text from one, so a TierDefeated of 0 reads as 1
    // and 4 reads as 5.
    if (const auto* const raid = _message.As<RaidTierDefeatedSystemMessage>())
        _text->SetVariable("RaidTier", static_cast<std::uint64_t>(raid->TierDefeated) + 1);
    _text->SetLocalizationKey(key);
}

}  // namespace Havrel
