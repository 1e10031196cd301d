/*
 * Applies server answers and the player's own edits to his guild. What he may see hangs on his
 * role: `_texts`, the join requests and the invited players are dropped when a new role doesn't
 * allow them. An edit goes through `SetEdited`, which shows it at once and gives back the old
 * looks for `Restore`; the moderation's verdict comes later through `SetInfo`. Most changes raise
 * `OnChanged` once, at their end.
 */
#include "game/services/social/guild/GuildInfo.h"

#include <algorithm>

#include "backend/services/guilds/members/AcceptJoinGuildRequest.h"
#include "backend/services/guilds/members/RefuseJoinGuildRequest.h"
#include "backend/services/guilds/profile/CreateGuildRequest.h"
#include "backend/services/guilds/profile/EditGuildRequest.h"
#include "backend/services/guilds/profile/GetAccountGuildInfoRequest.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"

namespace Havrel {
namespace {

/// Until the server has said how many there are.
constexpr int RenamesOfANewGuild = 1000;

}  // namespace

PlayerText GuildInfo::Alias() const {
    // `ShowsPending` also makes sure that `_texts` is there, so it must be asked before the text
    // is read.
    return ShowsPending() && _texts->Alias.Pending ? PlayerText(*_texts->Alias.Pending)
                                                   : PublicGuildInfo::Alias();
}

PlayerText GuildInfo::Description() const {
    return ShowsPending() && _texts->Description.Pending ? PlayerText(*_texts->Description.Pending)
                                                         : PublicGuildInfo::Description();
}

bool GuildInfo::ShowsPending() const {
    return CanEdit() && _texts && CoppaGdprUtil::GetCoppaAndGdprDisabled();
}

bool GuildInfo::HasPermission(GuildPermission permission) const {
    return std::ranges::count(Role.permissions, permission) > 0;
}

bool GuildInfo::CanInvite() const {
    // A full guild stops everybody, whatever the role. Otherwise the permission depends on the
    // type, so a change of type can change the answer for the same role.
    return !IsFull() &&
           HasPermission(Type == GuildType::Open ? GuildPermission::InvitePlayersGuildOpenToAll
                                                 : GuildPermission::InvitePlayersGuildInviteOnly);
}

void GuildInfo::SetFounded(const WebServices::CreateGuildBody& body, std::int64_t master,
                           const GuildRole& masterRole) {
    // Everything is taken from the body that was sent; a missing location becomes empty and a
    // missing type `Open`.
    InternalAlias = body.guildAlias;
    InternalDescription = body.guildDescription;
    IconId = body.guildIconId;
    LocationCode = body.guildLocationCode.value_or("");
    Type = body.type.value_or(GuildType::Open);
    Role = masterRole;
    _texts = GuildTextInfo{.AliasRemainingAttempts = RenamesOfANewGuild};
    _texts->Alias.Submit(body.guildAlias);
    _texts->Description.Submit(body.guildDescription);
    AddMember(master, masterRole);
}

void GuildInfo::SetInfo(const WebServices::AccountGuildInfoResponse& account,
                        const WebServices::GuildProfileResponse* profile, const GuildRoles& roles) {
    // `account.guildInfo` must be set here.
    const WebServices::GuildInfo& summary = *account.guildInfo;
    if (profile) {
        TakeOver(*profile, roles);
    } else {
        // Without a profile only the alias and the icon are renewed; the description and the
        // members stay as last known.
        InternalAlias = summary.guildAlias;
        IconId = summary.guildIconId;
    }
    // Built anew instead of merged, so requests that somebody else has answered disappear. It has
    // to come before `SetRole`, which empties the list again if the role may not answer them.
    _joinRequests.clear();
    for (const auto& request : account.guildJoinRequests)
        _joinRequests.push_back(
            {_players.GetPlayer(request.accountIdSender), request.expirationDateInMillis});
    SetRole(RoleDefinition::GetRoleFromId(
        roles, summary.guildRoleId,
        summary.isGuildMaster ? RoleDefinition::DefaultGuildMaster() : RoleDefinition::DefaultMember()));

    // `CanEdit` needs the role set just above. An editor keeps the texts he had, a new editor
    // starts with blank ones, and anybody else has none.
    _texts = CanEdit() ? std::optional(_texts.value_or(GuildTextInfo())) : std::nullopt;
    if (_texts && profile && profile->aliasInformation) {
        _texts->Alias.State = profile->aliasInformation->lastAliasPendingStatus;
        _texts->AliasRemainingAttempts = profile->aliasInformation->nbrUpdatesRemaining;
        // A text waits only as long as the server calls it pending; after that the alias from the
        // profile shows again.
        if (_texts->Alias.State != AliasPendingStatus::Pending) _texts->Alias.Pending.reset();
    }
    OnChanged();
}

GuildInfo::Looks GuildInfo::SetEdited(const WebServices::EditGuildBody& body) {
    Looks before{_texts, IconId, LocationCode};
    // Only editors have texts to submit, but icon and location change in any case.
    if (_texts) {
        _texts->Alias.SubmitIfNew(body.guildAlias, InternalAlias);
        _texts->Description.SubmitIfNew(body.guildDescription, InternalDescription);
    }
    IconId = body.guildIconId;
    LocationCode = body.guildLocationCode.value_or("");
    OnChanged();
    return before;
}

void GuildInfo::Restore(Looks looks) {
    // If he has lost the right to edit while the request was under way, `_texts` is none and must
    // stay so. Icon and location go back nevertheless.
    if (_texts) _texts = std::move(looks.Texts);
    IconId = looks.IconId;
    LocationCode = std::move(looks.LocationCode);
    OnChanged();
}

void GuildInfo::SetType(GuildType type) {
    Type = type;
    OnChanged();
}

void GuildInfo::SetInfo(const WebServices::GetGuildChangeStateResponse& verdict) {
    if (!_texts) return;
    // Compares with the state from before this verdict, so it must stand above `Apply`. With 5
    // renames left, going from `Pending` to `Validated` leaves 4; if the state was `Validated`
    // already, it stays at 5.
    if (verdict.Alias == GuildTextState::Validated && _texts->Alias.State != AliasPendingStatus::Validated)
        --_texts->AliasRemainingAttempts;
    _texts->Alias.Apply(verdict.Alias, InternalAlias);
    _texts->Description.Apply(verdict.Description, InternalDescription);
    OnChanged();
}

void GuildInfo::RefuseDescription() {
    if (!_texts) return;
    // Drops the waiting text as well; `InternalDescription` isn't touched, so the former
    // description remains.
    _texts->Description = {std::nullopt, AliasPendingStatus::Refused};
    OnChanged();
}

void GuildInfo::AddJoinRequest(std::int64_t accountId, std::int64_t expirationDateInMillis) {
    if (!HasPermission(GuildPermission::AcceptRefuseGuildJoinRequests)) return;
    const Ref<PlayerInfo> player = _players.GetPlayer(accountId);
    // A second request from the same player isn't added, and the first keeps its expiration date.
    if (std::ranges::count(_joinRequests, player, &PlayerJoinRequestInfo::Player) == 0)
        _joinRequests.push_back({player, expirationDateInMillis});
    OnChanged();
}

void GuildInfo::SetInfo(const WebServices::AcceptJoinGuildResponse& answer, const GuildRoles& roles) {
    using enum WebServices::AcceptJoinRequest::FailureReasonCode;
    for (const auto& [code, accountId] : answer.guildJoinRequests) {
        // Somebody may be a member already when the answer comes, and must not be enlisted twice.
        if (code == None && !GetMember(accountId)) Enlist(accountId, RoleDefinition::GetMemberRole(roles));
        // After `GuildFull` or `InternalError` the request stays, so it can be accepted later. Any
        // other code, success included, removes it.
        if (code != GuildFull && code != InternalError) RemoveJoinRequest(accountId);
    }
    OnChanged();
}

void GuildInfo::SetInfo(const WebServices::RefuseJoinGuildResponse& answer) {
    for (const auto& [code, accountId] : answer.guildJoinRequests) {
        // A refusal that failed leaves its request in the list.
        if (code == WebServices::RefuseJoinRequest::FailureReasonCode::None) RemoveJoinRequest(accountId);
    }
    OnChanged();
}

void GuildInfo::AddInvited(std::int64_t accountId) {
    if (!FindPlayer(_invited, accountId)) _invited.push_back(_players.GetPlayer(accountId));
    OnChanged();
}

void GuildInfo::RemoveInvited(std::int64_t accountId) {
    if (RemovePlayer(_invited, accountId)) OnChanged();
}

void GuildInfo::SetRole(const GuildRole& role) {
    // Raises nothing itself: `SetInfo` calls it halfway and raises `OnChanged` at its end.
    Role = role;
    // `CanInvite` also looks at the type and at whether the guild is full, so these must be up to
    // date before.
    if (!CanInvite()) _invited.clear();
    if (!HasPermission(GuildPermission::AcceptRefuseGuildJoinRequests)) _joinRequests.clear();
}

void GuildInfo::ChangeRole(std::int64_t accountId, const GuildRole& role) {
    // Changes what the member list says. `Role`, the player's own, isn't touched even if the
    // account is his.
    if (const auto member = GetMember(accountId)) member->SetGuildMemberInfo(GuildMemberInfo{this, role});
    OnChanged();
}

std::int64_t GuildInfo::PromoteToLeader(std::int64_t accountId, const GuildRole& masterRole,
                                        const GuildRole& demotedRole) {
    // Looked up before the new master is set, because there would be two to choose from
    // afterwards. If the account is the master already, he is demoted and promoted again, and his
    // own id is returned.
    const Ref<PlayerInfo> former = GuildMaster();
    if (former) former->SetGuildMemberInfo(GuildMemberInfo{this, demotedRole});
    if (const auto member = GetMember(accountId)) {
        member->SetGuildMemberInfo(GuildMemberInfo{this, masterRole});
    } else {
        // The new master may not be in the known member list yet.
        Enlist(accountId, masterRole);
    }
    return former ? former->AccountId : 0;
}

void GuildInfo::RemoveJoinRequest(std::int64_t accountId) {
    std::erase_if(_joinRequests, [&](const auto& request) { return request.Player->AccountId == accountId; });
}

}  // namespace Havrel
