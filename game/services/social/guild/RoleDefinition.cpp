/*
 * Supplies built-in ranks for when none are known and finds roles in a guild's list by name, id or
 * rank. The lookups return references or pointers into the list they were given, or to a fallback,
 * so a result from the list is valid only while that list is unchanged.
 */
#include "game/services/social/guild/RoleDefinition.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/localization/LocalizationUtil.h"

namespace Havrel::RoleDefinition {
namespace {

using enum GuildPermission;

// The first match wins. The fallback is returned by reference as well, so it must outlive the
// result; the built-in roles are statics and do.
template <class Wanted, class Field>
const GuildRole& FindOr(const GuildRoles& roles, const Wanted& wanted, Field field,
                        const GuildRole& otherwise) {
    const auto found = std::ranges::find(roles, wanted, field);
    return found == roles.end() ? otherwise : *found;
}

}  // namespace

const GuildRole& DefaultGuildMaster() {
    static const GuildRole role{
        5,
        {ViewGuildMembersProfile, EditGuildSettings, UpdateGuildBasicInformation, ChatWithinGuild,
         ViewGuildMembersList, PromoteDemoteOtherGuildMembers, RemovePlayerFromGuild,
         AcceptRefuseGuildJoinRequests, PromoteOtherMemberToLeader, DeleteGuild, InvitePlayersGuildOpenToAll,
         GiftingResources, InvitePlayersGuildInviteOnly},
        std::string(GuildMaster),
        1};
    return role;
}

const GuildRole& DefaultMember() {
    // Order 99 against the master's 1 leaves room for ranks between them. LeaveGuild is granted
    // here and is absent from the master's permissions.
    static const GuildRole role{6,
                                {InvitePlayersGuildOpenToAll, ViewGuildMembersProfile, GiftingResources,
                                 ChatWithinGuild, ViewGuildMembersList, LeaveGuild},
                                std::string(Member),
                                99};
    return role;
}

const GuildRole& DefaultColeader() {
    static const GuildRole role = [] {
        GuildRole coleader = DefaultGuildMaster();
        coleader.guildRoleId = 7;
        std::erase(coleader.permissions, PromoteOtherMemberToLeader);
        std::erase(coleader.permissions, DeleteGuild);
        return coleader;
    }();
    return role;
}

GuildRoles DefaultRoles() { return {DefaultGuildMaster(), DefaultMember(), DefaultColeader()}; }

const GuildRole& GetGuildMasterRole(const GuildRoles& roles) {
    return FindOr(roles, GuildMaster, &GuildRole::roleName, DefaultGuildMaster());
}

const GuildRole& GetMemberRole(const GuildRoles& roles) {
    return FindOr(roles, Member, &GuildRole::roleName, DefaultMember());
}

const GuildRole& GetRoleFromId(const GuildRoles& roles, std::int64_t roleId, const GuildRole& otherwise) {
    return FindOr(roles, roleId, &GuildRole::guildRoleId, otherwise);
}

// Finds the nearest higher rank, which is the largest order below the current one. With a master
// at 1 and others at 50 and 99, 99 leads to 50, and 50 leads to null.
const GuildRole* GetPromotedRole(const GuildRoles& roles, const GuildRole& fromRole) {
    const GuildRole* next = nullptr;
    for (const GuildRole& role : roles) {
        // Equal orders are skipped, so the role itself is never its own promotion. The master is
        // left out by name, whatever his order.
        if (role.roleHierarchyOrder >= fromRole.roleHierarchyOrder || role.roleName == GuildMaster) continue;
        if (!next || role.roleHierarchyOrder > next->roleHierarchyOrder) next = &role;
    }
    return next;
}

// The mirror image: the smallest order above the current one. Among 1, 50 and 99, 1 leads to 50,
// and 99 leads to null. Of roles with equal orders, the first in the list is taken.
const GuildRole* GetDemotedRole(const GuildRoles& roles, const GuildRole& fromRole) {
    const GuildRole* next = nullptr;
    for (const GuildRole& role : roles) {
        if (role.roleHierarchyOrder <= fromRole.roleHierarchyOrder) continue;
        if (!next || role.roleHierarchyOrder < next->roleHierarchyOrder) next = &role;
    }
    return next;
}

std::string NameOf(const GuildRole& role) {
    // The server's role name becomes part of the key: MEMBER gives IDS_GUILD_ROLE_MEMBER_TITLE.
    return LocalizationUtil::Localize(fmt::format("IDS_GUILD_ROLE_{}_TITLE", role.roleName));
}

}  // namespace Havrel::RoleDefinition
