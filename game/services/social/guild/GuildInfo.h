#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/services/social/guild/GuildTextInfo.h"
#include "game/services/social/guild/PublicGuildInfo.h"

namespace OvrinNet::WebServices {
struct AcceptJoinGuildResponse;
struct AccountGuildInfoResponse;
struct CreateGuildBody;
struct EditGuildBody;
struct RefuseJoinGuildResponse;
}  // namespace OvrinNet::WebServices

namespace Havrel {

struct PlayerJoinRequestInfo {
    Ref<PlayerInfo> Player;
    std::int64_t ExpirationDateInMillis = 0;
};

/// The player's own guild, with what his role lets him see of it. Every change raises `OnChanged`.
class GuildInfo final : public PublicGuildInfo {
public:
    /// What an edit changes before the server has agreed.
    struct Looks {
        std::optional<GuildTextInfo> Texts;
        std::int64_t IconId;
        std::string LocationCode;
    };

    using PublicGuildInfo::PublicGuildInfo;

    // Editors see what waits for the moderation.
    PlayerText Alias() const override;
    PlayerText Description() const override;
    bool AliasWasModerated() const noexcept { return !InternalAlias; }
    bool DescriptionWasModerated() const noexcept { return !InternalDescription; }

    bool HasPermission(GuildPermission permission) const;
    bool CanInvite() const;
    bool CanEdit() const { return HasPermission(GuildPermission::UpdateGuildBasicInformation); }

    /// None unless he may edit them.
    const std::optional<GuildTextInfo>& Texts() const noexcept { return _texts; }
    /// Empty unless he may answer them.
    const std::vector<PlayerJoinRequestInfo>& JoinRequests() const noexcept { return _joinRequests; }
    /// Those whom he has invited in this run.
    const PlayerList& InvitedPlayers() const noexcept { return _invited; }

    using PublicGuildInfo::SetInfo;
    void SetFounded(const WebServices::CreateGuildBody& body, std::int64_t master,
                    const GuildRole& masterRole);
    /// The profile is null when it couldn't be had.
    void SetInfo(const WebServices::AccountGuildInfoResponse& account,
                 const WebServices::GuildProfileResponse* profile, const GuildRoles& roles);

    /// Gives what `Restore` needs when the server doesn't take it.
    Looks SetEdited(const WebServices::EditGuildBody& body);
    void Restore(Looks looks);
    void SetType(GuildType type);
    void SetInfo(const WebServices::GetGuildChangeStateResponse& verdict);
    void RefuseDescription();

    void AddJoinRequest(std::int64_t accountId, std::int64_t expirationDateInMillis);
    void SetInfo(const WebServices::AcceptJoinGuildResponse& answer, const GuildRoles& roles);
    void SetInfo(const WebServices::RefuseJoinGuildResponse& answer);
    void AddInvited(std::int64_t accountId);
    void RemoveInvited(std::int64_t accountId);

    /// The player's own. What he may no longer answer is forgotten.
    void SetRole(const GuildRole& role);
    void ChangeRole(std::int64_t accountId, const GuildRole& role);
    /// Gives the former master, or 0. It tells nobody: the caller has more to change.
    std::int64_t PromoteToLeader(std::int64_t accountId, const GuildRole& masterRole,
                                 const GuildRole& demotedRole);

    /// The player's own.
    GuildRole Role = RoleDefinition::DefaultMember();

private:
    bool ShowsPending() const;
    void RemoveJoinRequest(std::int64_t accountId);

    std::optional<GuildTextInfo> _texts;
    std::vector<PlayerJoinRequestInfo> _joinRequests;
    PlayerList _invited;
};

}  // namespace Havrel
