/*
 * Fills a guild's record from its profile and keeps its member list. TakeOver and Enlist change
 * the record silently, and the public methods around them raise OnChanged once the change is
 * complete. Players come from the shared table, and their rank is read from the membership that
 * Enlist gives them.
 */
#include "game/services/social/guild/PublicGuildInfo.h"

#include <algorithm>

#include "backend/services/guilds/GuildValidators.h"
#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/guild/Countries.h"

namespace Havrel {

// The default title appears both when there is no alias and when GetCoppaAndGdprDisabled() is
// false.
PlayerText PublicGuildInfo::Alias() const {
    // A longer one, which only a tampered client can give, would push the hall's buttons off the screen.
    if (InternalAlias && CoppaGdprUtil::GetCoppaAndGdprDisabled())
        return PlayerText(*InternalAlias, WebServices::GuildValidators::MaxAliasLength);
    return PlayerText(LocalizationUtil::Localize("IDS_NAMEGEN_DEFAULT_GUILD_TITLE"));
}

PlayerText PublicGuildInfo::Description() const {
    return PlayerText(CoppaGdprUtil::GetCoppaAndGdprDisabled() ? InternalDescription.value_or("") : "");
}

std::string PublicGuildInfo::LocationName() const { return Countries::NameOf(LocationCode); }

// Goes by the role name in each player's membership, since no master id is stored. Null while the
// members aren't known or when none holds that role.
Ref<PlayerInfo> PublicGuildInfo::GuildMaster() const {
    const auto master = std::ranges::find_if(_members, [](const auto& member) {
        return member->Membership() && member->Membership()->Role.roleName == RoleDefinition::GuildMaster;
    });
    return master == _members.end() ? nullptr : *master;
}

void PublicGuildInfo::SetInfo(const WebServices::GuildProfileResponse& profile, const GuildRoles& roles) {
    TakeOver(profile, roles);
    OnChanged();
}

void PublicGuildInfo::SetScore(std::int64_t guildScore) {
    // The exchange returns the old score, so setting the same one again raises nothing.
    if (std::exchange(GuildScore, guildScore) != guildScore) OnChanged();
}

void PublicGuildInfo::AddMember(std::int64_t accountId, const GuildRole& role) {
    Enlist(accountId, role);
    OnChanged();
}

void PublicGuildInfo::RemoveMember(std::int64_t accountId) {
    RemovePlayer(_members, accountId);
    OnChanged();
}

void PublicGuildInfo::TakeOver(const WebServices::GuildProfileResponse& profile, const GuildRoles& roles) {
    // The profile carries an alias even when it was refused, so the status decides whether it is
    // kept.
    const bool isRefused =
        profile.aliasInformation && profile.aliasInformation->lastAliasPendingStatus ==
                                        WebServices::AliasInformation::AliasPendingStatus::Refused;
    InternalAlias = isRefused ? std::nullopt : std::optional(profile.guildAlias);
    InternalDescription = profile.guildDescription;
    IconId = profile.guildIconId;
    CreationDateTime = profile.creationDateTimeInMillis;
    LocationCode = profile.guildLocationCode;
    Type = profile.type;
    IsJoinRequestPending = profile.isJoinRequestPending;

    _members.clear();
    // The master goes in first, so he is there even if the list leaves him out. If it names him,
    // he moves to that place with the role found there: master 7 and members 3, 7, 9 end as 3, 7,
    // 9.
    Enlist(profile.guildMasterAccountId, RoleDefinition::GetGuildMasterRole(roles));
    for (const std::int64_t member : profile.membersAccountIds) {
        const auto* const held = profile.GuildRoleIdForAccountId(member);
        // A member without a role id gets the built-in member role, and so does one whose id isn't
        // among the roles.
        Enlist(member, held ? RoleDefinition::GetRoleFromId(roles, held->guildRoleId)
                            : RoleDefinition::DefaultMember());
    }
}

void PublicGuildInfo::Enlist(std::int64_t accountId, const GuildRole& role) {
    // Removing first keeps each account in the list once, so MemberCount stays right.
    RemovePlayer(_members, accountId);
    const Ref<PlayerInfo> member = _members.emplace_back(_players.GetPlayer(accountId));
    member->SetGuildMemberInfo(GuildMemberInfo{this, role});
}

}  // namespace Havrel
