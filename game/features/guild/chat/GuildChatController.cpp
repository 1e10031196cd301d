/*
 * Runs the guild's chat between the chat services and the panel. Open shows the panel and then
 * either the known channel or a wait for one, which OnChannelJoined can end. ShowChannel sets
 * _channel and subscribes to it, and OnClosed undoes both, so an empty _channel tells late
 * callbacks that no messages are shown. New messages reach the list through the channel's events,
 * not directly from Send.
 */
#include "game/features/guild/chat/GuildChatController.h"

#include <fmt/format.h>

#include "engine/application/PlayerSettings.h"
#include "game/features/guild/members/MemberActions.h"
#include "game/features/guild/screen/GuildView.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/chat/ChatManager.h"
#include "game/services/social/chat/GuildChatConnector.h"
#include "game/ui/players/reports/ReportController.h"
#include "models/notifications/NotificationModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

using Notice = GuildChatPanel::Notice;

GuildChatController::GuildChatController(Ref<GuildNavigation> navigation)
    : GuildScreenController(std::move(navigation)),
      _manager(_social.GetManager<ChatManager>()),
      _chat(_social.GetModel<ChatModel>()) {
    // These two subscriptions aren't undone on closing, unlike those to the channel. Their
    // handlers can therefore run while the chat is closed, and check for that first.
    _chat.OnChanged += Bind<&GuildChatController::RebuildList>(this);
    _social.GetConnector<GuildChatConnector>().ChannelJoined +=
        Bind<&GuildChatController::OnChannelJoined>(this);
}

void GuildChatController::Open() {
    if (!_model.IsGuilded()) return;
    _navigation->Open(GuildPanelType::Chat, Bind<&GuildChatController::OnClosed>(this));
    Get<GuildView>()->ShowPanel(Panel());
    // Must come before ShowChannel, since it resets the list and stops the wait.
    Panel().Initialize(*_model.Guild(),
                       {.SendMessage = {this, [this](std::string text) { Forget(Send(std::move(text))); }},
                        .Agree = Bind<&GuildChatController::Agree>(this)});
    // No notice at all hides the input line as well, so nothing can be written before there is a
    // channel.
    Panel().ShowNotice(std::nullopt);
    const auto channel = _chat.GuildChannel();
    if (!channel) return AwaitChannel();
    ShowChannel(channel);
    // The messages already known are shown at once, and the connection is restored behind them.
    if (!_manager.IsConnected()) _manager.Connect();
}

void GuildChatController::AwaitChannel() {
    // That also has one joined which couldn't be the last time.
    _manager.Connect();
    Panel().Waiting().Await(HasJoined(), Bind<&GuildChatController::AwaitChannel>(this));
}

Task<bool> GuildChatController::HasJoined() const {
    // Nobody tells when that has failed, as it goes on trying.
    constexpr int patience = 10;
    // Looks once a second, ten times at most before giving up. A channel set after 3.5 seconds is
    // noticed at 4, and one that is there from the start needs no delay.
    for (int second = 0; !_channel && second < patience; ++second)
        co_await Delay(1);
    co_return static_cast<bool>(_channel);
}

void GuildChatController::ShowChannel(Ref<ChannelModel> channel) {
    _channel = std::move(channel);
    // OnClosed has to remove exactly these two handlers, so a further subscription here needs its
    // counterpart there.
    _channel->OnMessageAdded += Bind<&GuildChatController::OnMessageAdded>(this);
    _channel->OnPageAdded += Bind<&GuildChatController::RebuildList>(this);
    Panel().Messages().OnMessageTapped = Bind<&GuildChatController::OfferOptions>(this);
    Panel().Messages().OnMoreLogs = Handler<>(this, [this] { Forget(MoreLogs()); });

    const Notice forAdults = PlayerSettings::GetInt(GuidelinesKey) == 1 ? Notice::None : Notice::Guidelines;
    // Where this check fails, the Coppa notice replaces the input line, whatever the player has
    // agreed to before. Otherwise a stored 1 gives the input line, and any other value the
    // guidelines.
    Panel().ShowNotice(CoppaGdprUtil::GetCoppaAndGdprDisabled() ? forAdults : Notice::Coppa);
    RebuildList();
    AwaitHistory();
    Forget(_guilds.RefreshMembers(_model.Guild(), false));
}

void GuildChatController::AwaitHistory() {
    // Only a channel without messages needs the wait. The method is also the wait's own handler,
    // so it checks again that a channel is shown.
    if (_channel && _channel->Messages().empty())
        Panel().Waiting().Await(_manager.GetMissedMessages(_channel),
                                Bind<&GuildChatController::AwaitHistory>(this));
}

void GuildChatController::OnChannelJoined(const Ref<ChannelModel>& channel) {
    // The event can come at any time. It is ignored when a channel is already on the screen or the
    // chat isn't open.
    if (_channel || !_navigation->IsOpen(GuildPanelType::Chat)) return;
    Panel().Waiting().Stop();
    ShowChannel(channel);
}

void GuildChatController::OnClosed() {
    // The member is emptied before the panel is hidden, so whatever runs from then on finds no
    // channel. It may be empty already if the player closes the chat while still waiting.
    if (const auto channel = std::exchange(_channel, nullptr)) {
        channel->OnMessageAdded -= Bind<&GuildChatController::OnMessageAdded>(this);
        channel->OnPageAdded -= Bind<&GuildChatController::RebuildList>(this);
    }
    Get<GuildView>()->HidePanel(Panel());
}

void GuildChatController::Agree() const {
    // Stored and saved before the input line appears, so ShowChannel skips the guidelines the next
    // time.
    PlayerSettings::SetInt(GuidelinesKey, 1);
    PlayerSettings::Save();
    Panel().ShowNotice(Notice::None);
}

void GuildChatController::RebuildList() const {
    if (!_channel) return;
    Panel().Messages().Initialize(*_channel);
    // The newest message is at the back and marks everything as seen. Without messages the old
    // timestamp stays.
    if (const std::vector<ChatMessage> messages = _channel->VisibleMessages(); !messages.empty())
        Get<NotificationModel>()->SetLastSeenChatTimestamp(ToUnixTimestamp(messages.back().DatePosted));
}

void GuildChatController::OnMessageAdded(std::size_t index, const ChatMessage& message) const {
    if (!_channel) return;
    // AddNewest can only put a row at the bottom. With five messages in the channel, index 4 is
    // the newest and goes on, while index 2 belongs in between and needs a rebuild.
    if (index + 1 < _channel->Messages().size()) return RebuildList();
    ChatMessageScrollList& list = Panel().Messages();
    // Has to be asked before the message is added, as the new row takes over index 0. A player at
    // the end is taken along to the new message, and one who has scrolled up isn't.
    const bool wasAtTheEnd = list.IsFirstElementVisible();
    list.AddNewest(*_channel, message);
    if (wasAtTheEnd) list.RefreshList();
    Get<NotificationModel>()->SetLastSeenChatTimestamp(ToUnixTimestamp(message.DatePosted));
}

Task<> GuildChatController::Send(std::string text) const {
    if (!_channel) co_return;
    const Handler<> onRateLimited(this, [this] { ShowWarning("IDS_GUILD_CHAT_LIMIT_DESC"); });
    const bool isSent = co_await _manager.SendMessage(_channel, std::move(text), onRateLimited);
    // A message that was sent clears the earlier warning. The chat may have been closed during the
    // wait, in which case ShowWarning does nothing.
    ShowWarning(isSent ? "" : "IDS_GUILD_CHAT_SYS_CONNECT_DESC");
}

void GuildChatController::SendAgain(const ChatMessage& message) const {
    // The text is copied before its message is removed, and then goes out as a new message. The
    // failed one thus doesn't remain beside it.
    std::string text = message.As<OvrinNet::UserContent>()->Text;
    _channel->RemoveMessage(message.Identifier);
    Forget(Send(std::move(text)));
}

void GuildChatController::ShowWarning(std::string_view key) const {
    if (_channel) Panel().ShowWarning(key);
}

void GuildChatController::TriggerRateLimit() {
    // No message waits for the one before it, so all 32 are started in one burst.
    for (int number = 0; number < 32; ++number)
        Forget(Send(fmt::format("Rate Limit {}", number)));
}

Task<> GuildChatController::MoreLogs() const {
    // After a failure the row that asks for more has to come back.
    if (!co_await _manager.GetNextChatLogPage(_channel)) RebuildList();
}

void GuildChatController::OfferOptions(const ChatMessage& message, const Ref<RectTransform>& row) const {
    // The list reports taps on unsent messages and on those of guildmates alike. An unsent one is
    // the player's own, so it is sent again instead of getting a menu.
    if (_channel->StateOf(message.Identifier) == MessageState::Unsent) return SendAgain(message);
    const Ref<PlayerInfo> sender = _chat.GetSender(message);
    const auto actions = Get<MemberActions>();
    Get<GuildView>()->Menu().Offer(
        {actions->SeeProfile(sender),
         {ContextualMenuButtonType::Report, {this, [this, message] { Report(message); }}},
         {ContextualMenuButtonType::Mute, {this, [actions, sender] { actions->SetMuted(sender, true); }}}},
        *row);
}

void GuildChatController::Report(const ChatMessage& message) const {
    // Captures the manager and the two ids instead of the controller, so a report can still be
    // sent after the chat has closed and _channel is empty.
    const auto send = [manager = Ref(&_manager), channelId = _channel->Id, id = message.Identifier](
                          std::string category, std::string information) {
        return manager->ReportMessage(channelId, id, std::move(category), std::move(information));
    };
    ShowReportPopup(*_navigation->GetContext(),
                    {.Summary = _social.Players.NameOf(*_chat.GetSender(message)), .Send = send});
}

GuildChatPanel& GuildChatController::Panel() const { return Get<GuildView>()->Chat(); }

}  // namespace Havrel
