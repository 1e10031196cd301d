#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "backend/services/guilds/members/GuildRole.h"
#include "backend/services/guilds/profile/GuildType.h"
#include "stand-in/platform/Notifications.h"
#include "stand-in/world/Call.h"

namespace StandIn {

/// A guild, under its id among the shared documents.
struct Guild {
    static constexpr std::size_t MostMembers = 25;
    static constexpr std::int64_t MasterRole = 5;
    static constexpr std::int64_t MemberRole = 6;
    static constexpr std::int64_t OfficerRole = 7;

    struct Member {
        FieldTable Fields() { return {{"account", AccountId}, {"role", RoleId}}; }

        std::int64_t AccountId = 0;
        std::int64_t RoleId = MemberRole;
    };

    /// An invitation, or without a sender a request to join.
    struct Offer {
        FieldTable Fields() { return {{"account", AccountId}, {"sender", Sender}, {"madeAt", MadeAt}}; }
        std::int64_t ExpiresAt() const {
            return MadeAt + std::chrono::milliseconds(std::chrono::days(3)).count();
        }

        std::int64_t AccountId = 0;
        std::int64_t Sender = 0;
        std::int64_t MadeAt = 0;
    };

    FieldTable Fields() {
        return {{"id", Id},
                {"alias", Alias},
                {"description", Description},
                {"icon", IconId},
                {"location", Location},
                {"type", Type},
                {"createdAt", CreatedAt},
                {"renamesLeft", RenamesLeft},
                {"members", Members},
                {"invitations", Invitations},
                {"requests", Requests}};
    }

    std::string Channel() const { return "guild-" + std::to_string(Id); }
    bool IsFull() const { return Members.size() >= MostMembers; }
    /// Null for who isn't one.
    Member* FindMember(std::int64_t accountId);
    /// Only for members.
    const WebServices::GuildRole& RoleOf(std::int64_t accountId);
    bool Allows(std::int64_t accountId, WebServices::GuildPermission permission);

    std::int64_t Id = 0;
    std::string Alias{};
    std::string Description{};
    std::int64_t IconId = 0;
    std::string Location{};
    WebServices::GuildType Type = WebServices::GuildType::Open;
    std::int64_t CreatedAt = 0;
    int RenamesLeft = 3;
    std::vector<Member> Members{};
    std::vector<Offer> Invitations{};
    std::vector<Offer> Requests{};
};

const std::vector<WebServices::GuildRole>& GuildRoles();

/// Without the offers that have expired.
std::vector<Guild*> AllGuilds(Call& call);
// These give null when there is none.
Guild* FindGuild(Call& call, std::int64_t guildId);
Guild* FindGuild(Call& call, std::string_view alias);
Guild* GuildOf(Call& call, std::int64_t accountId);

/// Gives it an id, and the account as its master.
Guild& FoundGuild(Call& call, std::int64_t master, Guild guild);
/// He leaves the guild that he is in, and all his invitations and requests go.
void JoinGuild(Call& call, Guild& guild, std::int64_t accountId);
void LeaveGuild(Call& call, Guild& guild, std::int64_t accountId);
/// By chat and by push.
void KickFromGuild(Call& call, Guild& guild, std::int64_t accountId);

/// A push message about the guild, of the kind that the number stands for.
void NotifyOfGuild(Call& call, const Guild& guild, std::int64_t accountId, int action,
                   Notification data = {});

}  // namespace StandIn
