/*
 * Holds where the player stands towards guilds and applies to it what answers, chat and pushes
 * report. Most mutators change the state first and raise their events last, so that listeners read
 * the finished state. The guild is one shared record: Enter keeps it while the id stays the same
 * and makes a new one otherwise. Roles are looked up in _roles, which SetInfo alone replaces.
 */
#include "game/services/social/guild/GuildModel.h"

#include <algorithm>

#include "backend/services/guilds/profile/GetAccountGuildInfoRequest.h"
#include "game/services/social/SocialServiceMediator.h"

namespace Havrel {

void GuildModel::SetInfo(const WebServices::AccountGuildInfoResponse& account,
                         const WebServices::GuildProfileResponse* profile, const GuildRoles* roles,
                         bool fromUserAction) {
    // An account without a guild is a full answer by itself, while one with a guild needs its
    // profile as well. Once true it stays true, even when a later fetch lacks the profile.
    _isInitialized |= profile || !account.guildInfo;
    // Must come before Enter below, since the guild is filled with these roles. An empty list
    // counts like null and gives the defaults.
    _roles = roles && !roles->empty() ? *roles : RoleDefinition::DefaultRoles();
    // A guild id of 0 counts as none, and then the record is left as it is.
    if (account.guildInfo && account.guildId.value_or(0) != 0)
        Enter(*account.guildId).SetInfo(account, profile, _roles);
    SetOffers(account);
    OnInvitationsUpdated();
    CallOnNewGuild(fromUserAction);
}

void GuildModel::SetOffers(const WebServices::AccountGuildInfoResponse& account) {
    // Makes new records on each answer, so pointers held from before no longer match those in the
    // lists.
    const auto guildOf = [this](const auto& offer) {
        return std::make_shared<PublicGuildInfo>(_players, offer.guildId, offer.guildAlias,
                                                 offer.guildIconId);
    };
    _invitations.clear();
    for (const auto& invitation : account.guildInvitations)
        _invitations.push_back(
            {guildOf(invitation), invitation.accountIdSender, invitation.expirationDateInMillis});
    _requestedJoin.clear();
    for (const auto& request : account.guildJoinRequestSent)
        _requestedJoin.push_back({guildOf(request), request.expirationDateInMillis});
}

void GuildModel::SetJoined(const GuildInvitationInfo& invitation,
                           const WebServices::GuildProfileResponse* profile) {
    _isInitialized |= profile != nullptr;
    _requestedJoin.clear();
    // The invitation's alias and icon stand in until a profile comes. With one at hand, SetInfo
    // below overwrites them.
    GuildInfo& guild = Enter(invitation.Guild->Id);
    guild.Role = RoleDefinition::GetMemberRole(_roles);
    guild.InternalAlias = invitation.Guild->InternalAlias;
    guild.IconId = invitation.Guild->IconId;
    if (profile) guild.SetInfo(*profile, _roles);
    CallOnNewGuild(true);
}

void GuildModel::SetFounded(const WebServices::CreateGuildBody& body, std::int64_t guildId) {
    _requestedJoin.clear();
    Enter(guildId).SetFounded(body, _services.GetAccountId(), RoleDefinition::GetGuildMasterRole(_roles));
    CallOnNewGuild(true);
}

void GuildModel::QuitGuild(bool fromUserAction) {
    _guild.reset();
    CallOnNewGuild(fromUserAction);
}

void GuildModel::KickFromGuild() {
    // The second report finds no guild and ends here, so the player gets the news once.
    if (!_guild) return;
    // The member is emptied before any event, so listeners already see him without a guild. The
    // local pointer keeps the old record alive for the news.
    const auto former = std::exchange(_guild, nullptr);
    CallOnNewGuild(false);
    AddNews({GuildNews::Kind::Removed, former});
}

void GuildModel::AddNews(GuildNews news) {
    _news.push_back(std::move(news));
    OnNews();
}

// Roles, untold news and the initialized flag stay.
void GuildModel::Clear() {
    _guild.reset();
    _invitations.clear();
    _requestedJoin.clear();
}

void GuildModel::AddInvitation(GuildInvitationInfo invitation) {
    // One from the same sender for the same guild is dropped first, so the new one, with its own
    // expiry, goes to the end of the list.
    EraseInvitation(invitation);
    _invitations.push_back(std::move(invitation));
    OnChanged(false);
    OnInvitationsUpdated();
}

void GuildModel::RemoveInvitation(const GuildInvitationInfo& invitation) {
    EraseInvitation(invitation);
    OnChanged(true);
    OnInvitationsUpdated();
}

void GuildModel::EraseInvitation(const GuildInvitationInfo& invitation) {
    // By what it says: a refresh may have made the list anew meanwhile.
    const std::pair erased(invitation.Guild->Id, invitation.Inviter);
    // The default comparison of two invitations would compare the guild pointers, which differ
    // after a refresh. The pair holds copies, because the argument may itself be an element that
    // is moved over or destroyed here.
    std::erase_if(_invitations,
                  [&](const auto& held) { return std::pair(held.Guild->Id, held.Inviter) == erased; });
}

void GuildModel::AddRequestedJoin(GuildRequestJoinInfo request) {
    // The pointer is copied, not referenced, as a listener may change the list and move its
    // elements.
    const auto guild = _requestedJoin.emplace_back(std::move(request)).Guild;
    guild->IsJoinRequestPending = true;
    guild->OnChanged();
    OnChanged(true);
}

bool GuildModel::IsAsked(std::int64_t guildId) const {
    const std::int64_t now = ToUnixTimestamp(_services.GetCurrentNetworkDateTime());
    // Expired requests stay in the list and are merely passed over. One that expires at 1000 no
    // longer counts when the clock reads 1000.
    return std::ranges::any_of(_requestedJoin, [&](const auto& request) {
        return request.Guild->Id == guildId && request.ExpirationDateInMillis > now;
    });
}

void GuildModel::AddMember(std::int64_t accountId) {
    if (_guild) _guild->AddMember(accountId, RoleDefinition::GetMemberRole(_roles));
}

void GuildModel::RemoveMember(std::int64_t accountId) {
    if (_guild) _guild->RemoveMember(accountId);
}

void GuildModel::KickFromGuild(std::int64_t accountId) {
    if (accountId == _services.GetAccountId()) return KickFromGuild();
    RemoveMember(accountId);
}

void GuildModel::ChangeRole(std::int64_t accountId, std::int64_t roleId) {
    if (!_guild) return;
    const auto role = std::ranges::find(_roles, roleId, &GuildRole::guildRoleId);
    // A role id that isn't among the known ones changes nothing in the record, yet a change of his
    // own role still asks for a refresh.
    if (role != _roles.end()) _guild->ChangeRole(accountId, *role);
    if (accountId == _services.GetAccountId()) OnRefreshRequired();
}

void GuildModel::PromoteToLeader(std::int64_t accountId) {
    // This copy keeps the record alive should a listener replace the guild meanwhile. A repeated
    // report of the same leader ends on the next line.
    const auto guild = _guild;
    if (!guild || (guild->GuildMaster() && guild->GuildMaster()->AccountId == accountId)) return;
    const GuildRole& demoted = RoleDefinition::GetMemberRole(_roles);
    const std::int64_t former =
        guild->PromoteToLeader(accountId, RoleDefinition::GetGuildMasterRole(_roles), demoted);
    // If he has become the leader, everything is fetched anew. If he was the leader until now, his
    // own role is lowered here at once.
    if (accountId == _services.GetAccountId()) {
        OnRefreshRequired();
    } else if (former == _services.GetAccountId()) {
        guild->SetRole(demoted);
        guild->OnChanged();
    }
}

GuildInfo& GuildModel::Enter(std::int64_t guildId) {
    // Keeping the record for the same id lets the screens that hold it see the update. For another
    // id, they keep the old one.
    if (!_guild || _guild->Id != guildId) _guild = std::make_shared<GuildInfo>(_players, guildId);
    return *_guild;
}

void GuildModel::CallOnNewGuild(bool fromUserAction) {
    OnChanged(fromUserAction);
    OnNewGuild(fromUserAction);
}

}  // namespace Havrel
