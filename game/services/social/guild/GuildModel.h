#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/services/social/guild/GuildCache.h"
#include "game/services/social/guild/GuildInfo.h"

namespace Havrel {

class SocialServiceMediator;

struct GuildInvitationInfo {
    std::shared_ptr<PublicGuildInfo> Guild;
    std::int64_t Inviter = 0;
    std::int64_t ExpirationDateInMillis = 0;

    friend bool operator==(const GuildInvitationInfo&, const GuildInvitationInfo&) = default;
};

struct GuildRequestJoinInfo {
    std::shared_ptr<PublicGuildInfo> Guild;
    std::int64_t ExpirationDateInMillis = 0;
};

/// What others have decided about the player.
struct GuildNews {
    enum class Kind { Removed, Accepted, Declined };

    Kind What;
    std::shared_ptr<PublicGuildInfo> Guild;
};

/// Where the player stands: his guild, or the invitations and requests that may lead to one. It sends
/// nothing.
class GuildModel final : public Trackable {
public:
    static constexpr int MaxMemberCount = PublicGuildInfo::MaxMemberCount;
    /// Of invitations and of requests to join.
    static constexpr std::chrono::days RequestLifetime{3};

    GuildModel(SocialServiceMediator& services, PlayerTable& players)
        : _services(services), _players(players) {}

    // These two tell whether it was the player's own doing.
    Event<bool> OnChanged;
    /// His guild may have been set, replaced or cleared.
    Event<bool> OnNewGuild;
    /// His own standing has changed, so that all has to be fetched anew.
    Event<> OnRefreshRequired;
    /// Of the raid: somebody has brought it down.
    Event<> OnTierDefeated;
    Event<> OnInvitationsUpdated;
    Event<> OnNews;

    /// Null while he is in none.
    const std::shared_ptr<GuildInfo>& Guild() const noexcept { return _guild; }
    bool IsGuilded() const noexcept { return _guild != nullptr; }
    const GuildRoles& Roles() const noexcept { return _roles; }
    const std::vector<GuildInvitationInfo>& Invitations() const noexcept { return _invitations; }
    const std::vector<GuildRequestJoinInfo>& RequestedJoin() const noexcept { return _requestedJoin; }
    /// Whether his request to join that guild still waits for an answer. It expires without a word.
    bool IsAsked(std::int64_t guildId) const;
    /// Whether an answer has ever told all.
    bool Initialized() const noexcept { return _isInitialized; }

    // What couldn't be had is null.
    /// An answer without a guild leaves his in place: it may come from the cache.
    void SetInfo(const WebServices::AccountGuildInfoResponse& account,
                 const WebServices::GuildProfileResponse* profile, const GuildRoles* roles,
                 bool fromUserAction);
    void SetJoined(const GuildInvitationInfo& invitation, const WebServices::GuildProfileResponse* profile);
    void SetFounded(const WebServices::CreateGuildBody& body, std::int64_t guildId);
    /// Also when the guild has been deleted.
    void QuitGuild(bool fromUserAction);
    /// It is told twice, by chat and by push.
    void KickFromGuild();
    void AddNews(GuildNews news);
    /// What he has yet to be told, the oldest first.
    std::vector<GuildNews> TakeNews() { return std::exchange(_news, {}); }
    /// Forgets his guild and all that may lead to one, and tells nobody.
    void Clear();

    /// In place of the one that says the same.
    void AddInvitation(GuildInvitationInfo invitation);
    void RemoveInvitation(const GuildInvitationInfo& invitation);
    void AddRequestedJoin(GuildRequestJoinInfo request);

    // These do nothing without a guild.
    void AddMember(std::int64_t accountId);
    void RemoveMember(std::int64_t accountId);
    void KickFromGuild(std::int64_t accountId);
    void ChangeRole(std::int64_t accountId, std::int64_t roleId);
    void PromoteToLeader(std::int64_t accountId);

    GuildCache Cache;
    std::string GuildLoopToken;
    std::string GuildStatusToken;

private:
    /// The record that there is, unless it is that of another guild.
    GuildInfo& Enter(std::int64_t guildId);
    void SetOffers(const WebServices::AccountGuildInfoResponse& account);
    void EraseInvitation(const GuildInvitationInfo& invitation);
    void CallOnNewGuild(bool fromUserAction);

    SocialServiceMediator& _services;
    PlayerTable& _players;
    std::shared_ptr<GuildInfo> _guild;
    GuildRoles _roles = RoleDefinition::DefaultRoles();
    std::vector<GuildInvitationInfo> _invitations;
    std::vector<GuildRequestJoinInfo> _requestedJoin;
    std::vector<GuildNews> _news;
    bool _isInitialized = false;
};

}  // namespace Havrel
