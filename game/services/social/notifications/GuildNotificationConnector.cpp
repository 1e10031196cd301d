#include "game/services/social/notifications/GuildNotificationConnector.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/services/social/guild/GuildModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

std::optional<std::int64_t> ExpiryOf(const NotificationMessage& message) {
    const auto sent = message.Number("timestamp");
    if (!sent) return std::nullopt;
    return ToUnixTimestamp(FromUnixTimestamp(*sent) + GuildModel::RequestLifetime);
}

void LogReceived(std::string_view kind, const NotificationMessage& message,
                 std::initializer_list<std::string_view> fields) {
    std::string line = fmt::format("Received {} :", kind);
    for (const std::string_view field : fields)
        line.append(" ").append(message.Text(field));
    HvLogger::LogHvInfo(line);
}

}  // namespace

GuildNotificationConnector::GuildNotificationConnector(SocialManager& social)
    : _social(social), _model(social.GetModel<GuildModel>()) {
    using enum SocialNotification;
    using Self = GuildNotificationConnector;
    auto& provider = social.GetManager<NotificationProvider>();
    provider.Listeners(GuildInviteRequest) += Bind<&Self::OnInviteRequest>(this);
    provider.Listeners(GuildMemberKicked) += Bind<&Self::OnMemberKicked>(this);
    provider.Listeners(GuildDeleted) += Bind<&Self::OnDeleted>(this);
    provider.Listeners(GuildDescriptionRefused) += Bind<&Self::OnDescriptionRefused>(this);
    provider.Listeners(GuildMemberJoined) += Bind<&Self::OnMemberJoined>(this);
    provider.Listeners(GuildMastershipTransfered) += Bind<&Self::OnMastershipTransfered>(this);
    provider.Listeners(GuildJoinRequest) += Bind<&Self::OnJoinRequest>(this);
    provider.Listeners(GuildJoinRequestAccepted) += Bind<&Self::OnJoinRequestAccepted>(this);
    provider.Listeners(GuildMemberRoleChanged) += Bind<&Self::OnMemberRoleChanged>(this);
    _model.OnNewGuild += {this, [this](bool) { _social.Services.PushTopicsChanged(); }};
}

void GuildNotificationConnector::OnInviteRequest(const Message& message) {
    LogReceived("GuildInviteRequest", message, {"accountIdSender", "guildId"});
    const auto guildId = message.Number("guildId");
    const auto sender = message.Number("accountIdSender");
    const auto expiry = ExpiryOf(message);
    if (guildId && sender && expiry) Forget(AddInvitation(*guildId, *sender, *expiry));
}

Task<> GuildNotificationConnector::AddInvitation(std::int64_t guildId, std::int64_t sender,
                                                 std::int64_t expiry) {
    const auto guild = co_await _social.GetManager<GuildManager>().FindGuild(guildId);
    if (!guild) co_return HvLogger::LogHvError("GuildProfileResponse is null, could not forward the invite");
    HvLogger::LogHvInfo(
        fmt::format("Received GuildProfileResponse: {} {}", guild->Id, guild->Alias().AsWritten()));
    _model.AddInvitation({guild, sender, expiry});
}

void GuildNotificationConnector::OnMemberKicked(const Message& message) {
    LogReceived("GuildMemberKicked", message, {"guildId"});
    if (IsAboutOwnGuild(message)) _model.KickFromGuild();
}

void GuildNotificationConnector::OnDeleted(const Message& message) {
    LogReceived("GuildDeleted", message, {"guildId"});
    if (IsAboutOwnGuild(message)) _model.QuitGuild(false);
}

void GuildNotificationConnector::OnDescriptionRefused(const Message&) {
    HvLogger::LogHvInfo("Received GuildDescriptionRefused");
    if (const auto guild = _model.Guild()) guild->RefuseDescription();
}

void GuildNotificationConnector::OnMemberJoined(const Message& message) {
    LogReceived("GuildMemberJoined", message, {"newMemberAccountId"});
    const auto member = message.Number("newMemberAccountId");
    if (!member) return;
    _model.AddMember(*member);
    if (member == _social.Services.GetAccountId())
        Forget(_social.GetManager<GuildManager>().RefreshCurrentGuild());
}

void GuildNotificationConnector::OnMastershipTransfered(const Message& message) {
    LogReceived("GuildMastershipTransfered", message, {"guildId", "accountIdGuildMaster"});
    const auto master = message.Number("accountIdGuildMaster");
    if (master && IsAboutOwnGuild(message)) _model.PromoteToLeader(*master);
}

void GuildNotificationConnector::OnJoinRequest(const Message& message) {
    LogReceived("GuildJoinRequest", message, {"accountIdSender"});
    const auto sender = message.Number("accountIdSender");
    const auto expiry = ExpiryOf(message);
    if (const auto guild = _model.Guild(); guild && sender && expiry) guild->AddJoinRequest(*sender, *expiry);
}

void GuildNotificationConnector::OnJoinRequestAccepted(const Message& message) {
    LogReceived("GuildJoinRequestAccepted", message, {"guildId"});
    if (message.Number("guildId")) _model.OnRefreshRequired();
}

void GuildNotificationConnector::OnMemberRoleChanged(const Message& message) {
    LogReceived("GuildMemberRoleChanged", message, {"accountId"});
    const auto member = message.Number("accountId");
    const auto role = message.Number("roleId");
    if (member && role) _model.ChangeRole(*member, *role);
}

bool GuildNotificationConnector::IsAboutOwnGuild(const Message& message) const {
    return _model.IsGuilded() && message.Number("guildId") == _model.Guild()->Id;
}

}  // namespace Havrel
