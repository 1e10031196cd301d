/*
 * Subscribes to the guild pushes and turns each into a change of GuildModel or a request to fetch
 * anew. Handlers first call IsNews, which logs the message and rejects those older than the last
 * known state, then check the fields they need, and only then act. A message lacking a needed
 * field is dropped after the log line. Invitations take one step more, as the guild has to be
 * found before the model can hold it.
 */
#include "game/services/social/notifications/GuildNotificationConnector.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/services/social/guild/GuildModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

// A push tells when it was sent, not when it expires, so the lifetime of three days is added.
// Without a timestamp there is no expiry, and callers drop the message even though IsNews lets it
// pass.
std::optional<std::int64_t> ExpiryOf(const NotificationMessage& message) {
    const auto sent = message.Number("timestamp");
    if (!sent) return std::nullopt;
    return ToUnixTimestamp(FromUnixTimestamp(*sent) + GuildModel::RequestLifetime);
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
    // The model raises this also when the guild is the same as before, so the topics may be
    // announced again without a change.
    _model.OnNewGuild += {this, [this](bool) { _social.Services.PushTopicsChanged(); }};
}

bool GuildNotificationConnector::IsNews(std::string_view kind, const Message& message,
                                        std::initializer_list<std::string_view> fields) const {
    std::string line = fmt::format("Received {} :", kind);
    for (const std::string_view field : fields)
        line.append(" ").append(message.Text(field));
    HvLogger::LogHvInfo(line);
    const auto sent = message.Number("timestamp");
    // A message without a timestamp counts as news. So does one sent at the very moment of the
    // last known state: with 5000 known, 5000 passes and 4999 doesn't.
    return !sent || *sent >= ToUnixTimestamp(_social.GetManager<GuildManager>().KnownAsOf());
}

void GuildNotificationConnector::OnInviteRequest(const Message& message) {
    if (!IsNews("GuildInviteRequest", message, {"accountIdSender", "guildId"})) return;
    const auto guildId = message.Number("guildId");
    const auto sender = message.Number("accountIdSender");
    const auto expiry = ExpiryOf(message);
    // The handler can't wait for the lookup, so the task is left to run by itself.
    if (guildId && sender && expiry) Forget(AddInvitation(*guildId, *sender, *expiry));
}

// Takes plain numbers by value, since the message may be gone by the time the lookup is done.
Task<> GuildNotificationConnector::AddInvitation(std::int64_t guildId, std::int64_t sender,
                                                 std::int64_t expiry) {
    const auto guild = co_await _social.GetManager<GuildManager>().FindGuild(guildId);
    if (!guild) co_return HvLogger::LogHvError("GuildProfileResponse is null, could not forward the invite");
    HvLogger::LogHvInfo(
        fmt::format("Received GuildProfileResponse: {} {}", guild->Id, guild->Alias().AsWritten()));
    // The model replaces an invitation from the same sender for the same guild, so a repeated push
    // leaves one entry.
    _model.AddInvitation({guild, sender, expiry});
}

void GuildNotificationConnector::OnMemberKicked(const Message& message) {
    // IsNews stands first so that the message is logged even if it is about another guild. The
    // model ignores a kick it has already applied.
    if (IsNews("GuildMemberKicked", message, {"guildId"}) && IsAboutOwnGuild(message)) _model.KickFromGuild();
}

void GuildNotificationConnector::OnDeleted(const Message& message) {
    // Unlike a kick, this leaves no news for the player; false says that it wasn't his own doing.
    if (IsNews("GuildDeleted", message, {"guildId"}) && IsAboutOwnGuild(message)) _model.QuitGuild(false);
}

void GuildNotificationConnector::OnDescriptionRefused(const Message& message) {
    if (!IsNews("GuildDescriptionRefused", message, {})) return;
    // The copied pointer keeps the record alive through the call, even if a listener replaces the
    // guild.
    if (const auto guild = _model.Guild()) guild->RefuseDescription();
}

void GuildNotificationConnector::OnMemberJoined(const Message& message) {
    if (!IsNews("GuildMemberJoined", message, {"newMemberAccountId"})) return;
    const auto member = message.Number("newMemberAccountId");
    // Without a guild the condition below holds too, so a refresh is asked for then as well. A
    // member already listed needs none.
    const auto guild = _model.Guild();
    // The channel tells it, too, and he may have left again by now.
    if (member && !(guild && guild->GetMember(*member))) _model.OnRefreshRequired();
}

void GuildNotificationConnector::OnMastershipTransfered(const Message& message) {
    // Evaluated on its own so that the log line is written before any field is checked.
    const bool isNews = IsNews("GuildMastershipTransfered", message, {"guildId", "accountIdGuildMaster"});
    const auto master = message.Number("accountIdGuildMaster");
    if (isNews && master && IsAboutOwnGuild(message)) _model.PromoteToLeader(*master);
}

void GuildNotificationConnector::OnJoinRequest(const Message& message) {
    if (!IsNews("GuildJoinRequest", message, {"accountIdSender"})) return;
    const auto sender = message.Number("accountIdSender");
    const auto expiry = ExpiryOf(message);
    // The request is kept on the guild's record, so without a guild there is nowhere to put it and
    // it is dropped.
    if (const auto guild = _model.Guild(); guild && sender && expiry) guild->AddJoinRequest(*sender, *expiry);
}

void GuildNotificationConnector::OnJoinRequestAccepted(const Message& message) {
    // The id only has to be present. Its value isn't used, as the refresh brings whatever guild he
    // is in now.
    if (IsNews("GuildJoinRequestAccepted", message, {"guildId"}) && message.Number("guildId"))
        _model.OnRefreshRequired();
}

void GuildNotificationConnector::OnMemberRoleChanged(const Message& message) {
    if (!IsNews("GuildMemberRoleChanged", message, {"accountId"})) return;
    const auto member = message.Number("accountId");
    const auto role = message.Number("roleId");
    // The model looks the role id up among its known roles and asks for a refresh if the member is
    // the player himself.
    if (member && role) _model.ChangeRole(*member, *role);
}

bool GuildNotificationConnector::IsAboutOwnGuild(const Message& message) const {
    // IsGuilded must come first, since Guild() is null without one. A message without a guild id
    // equals no id and so gives false.
    return _model.IsGuilded() && message.Number("guildId") == _model.Guild()->Id;
}

}  // namespace Havrel
