#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "backend/services/guilds/members/AcceptGuildInviteRequest.h"
#include "backend/services/guilds/members/AcceptJoinGuildRequest.h"
#include "backend/services/guilds/members/JoinGuildRequest.h"
#include "backend/services/guilds/members/QuitJoinGuildRequest.h"
#include "backend/services/guilds/members/SendGuildInviteByGamerId.h"
#include "backend/services/guilds/members/SendGuildInviteRequest.h"
#include "backend/services/guilds/profile/CreateGuildRequest.h"
#include "backend/services/guilds/profile/EditGuildRequest.h"
#include "backend/services/guilds/profile/EditGuildSettingRequest.h"
#include "backend/services/guilds/profile/QuitGuildRequest.h"
#include "backend/services/guilds/profile/ReportGuildRequest.h"
#include "backend/services/guilds/storage/GetGuildOnlineStorages.h"
#include "game/services/social/common/RecentAnswers.h"
#include "game/services/social/guild/GuildModel.h"
#include "game/services/social/guild/GuildPurchaseHandler.h"

namespace Havrel {

class SocialManager;

/// The reason in the answer to a command, which is `None` after a success; nothing when no answer has come.
template <class Response>
using AnswerCode = std::optional<typename Response::FailureReasonCode>;

/// Sends the commands about guilds, and applies their answers to the model whichever screen has closed
/// meanwhile. It checks no permissions, and no task fails for the network's sake.
class GuildManager final : public Trackable {
public:
    static constexpr std::string_view PlayerGuildIdKey = "PlayerGuildId";
    static constexpr std::string_view AccountIdKey = "AccountId";
    static constexpr std::string_view RequestsKey = "GuildRequests";

    struct Fetch {
        /// Otherwise nothing is sent within ten seconds of the last time.
        bool IsForced = false;
        bool FromUserAction = false;
        bool WithGamerIds = false;
    };

    /// Of the two commands of an edit, at most one has failed.
    struct Edit {
        AnswerCode<WebServices::EditGuildResponse> Texts =
            WebServices::EditGuildResponse::FailureReasonCode::None;
        AnswerCode<WebServices::EditGuildSettingResponse> Setting =
            WebServices::EditGuildSettingResponse::FailureReasonCode::None;
    };

    struct Invitation {
        AnswerCode<WebServices::SendGuildInviteByGamerIdResponse> Code;
        std::int64_t AccountId = 0;
    };

    explicit GuildManager(SocialManager& social);

    // ---- The player's guild (GuildManager.cpp)

    /// False when that has failed, or only the cache has answered.
    Task<bool> GetCurrentGuild(Fetch fetch);
    Task<bool> RefreshCurrentGuild();
    /// When the latest answer was asked for. It knows better than any news from before.
    DateTime KnownAsOf() const noexcept { return _knownAsOf; }
    /// Asks a few times what the moderation has made of name and description.
    Task<WebServices::GetGuildChangeStateResponse> RefreshGuildTextState();
    /// Both are paid for once the server has agreed.
    Task<AnswerCode<WebServices::CreateGuildResponse>> CreateGuild(WebServices::CreateGuildBody body);
    Task<Edit> EditGuild(WebServices::EditGuildBody body, GuildType type, bool isPaidRename);
    Task<AnswerCode<WebServices::QuitGuildResponse>> QuitGuild();
    Task<WebOutcome> DeleteGuild();
    Task<WebOutcome> GetGuildLoopToken();
    /// For when a refusal shows that the client is out of date: tells the player that it hasn't worked, and
    /// fetches his guild, or the one given, anew.
    Task<> ShowRefreshPopup(std::shared_ptr<PublicGuildInfo> guild = nullptr);

    // ---- Other guilds (GuildManager.search.cpp)

    /// Null when there is none, which the player is told. What has come in the last minutes isn't asked for.
    Task<std::shared_ptr<PublicGuildInfo>> FindGuild(std::string alias);
    Task<std::shared_ptr<PublicGuildInfo>> FindGuild(std::int64_t guildId);
    /// None when that fails.
    Task<std::optional<GuildList>> BrowseRandomGuilds(bool forceRefresh);
    /// Empty when that fails.
    Task<std::vector<WebServices::GuildOnlineCollectionData>> GetGuildOnlineStorages(
        std::vector<std::int64_t> guildIds, std::vector<std::string> keys);
    Task<ReportOutcome> ReportGuild(WebServices::ReportGuildBody report);

    // ---- Joining (GuildManager.joining.cpp)

    /// For a closed guild.
    Task<AnswerCode<WebServices::JoinGuildResponse>> RequestJoinGuild(std::shared_ptr<PublicGuildInfo> guild);
    /// For an open one. He leaves his own on the way.
    Task<AnswerCode<WebServices::QuitJoinGuildResponse>> JoinGuild(std::int64_t guildId);
    Task<AnswerCode<WebServices::AcceptGuildInviteResponse>> AcceptGuildInvite(
        GuildInvitationInfo invitation);
    Task<bool> DeclineGuildInvite(GuildInvitationInfo invitation);
    Task<AnswerCode<WebServices::GuildInviteEntry>> InviteMember(std::int64_t accountId);
    Task<Invitation> InviteMember(std::string gamerId);
    /// Of more than fifty, the last fifty. Each of those has an outcome.
    Task<std::vector<WebServices::AcceptJoinRequest>> AcceptJoinGuild(std::vector<std::int64_t> accountIds);
    Task<> DeclineJoinGuild(std::vector<std::int64_t> accountIds);

    // ---- Members (GuildManager.members.cpp)

    /// Fetches their names and profiles, and the list itself, as far as that is forced or they are missing or
    /// old.
    Task<> RefreshMembers(std::shared_ptr<PublicGuildInfo> guild, bool forceGet);
    /// Those of his own guild, a minute from now.
    void RefreshMembersLater();
    Task<WebOutcome> Kick(std::int64_t accountId);
    Task<WebOutcome> ChangeRole(std::int64_t accountId, std::int64_t roleId);
    Task<WebOutcome> PromoteToLeader(std::int64_t accountId);

    GuildPurchaseHandler Purchase;

private:
    std::int64_t SecondsUntilNextFetch() const;
    /// At once, or as soon as a fetch isn't too early: what the player may do has changed.
    Task<> FetchNewStanding();
    Task<AnswerCode<WebServices::EditGuildSettingResponse>> EditType(std::shared_ptr<GuildInfo> guild,
                                                                     GuildType type);
    Task<> AcceptAllJoinRequests(std::shared_ptr<GuildInfo> guild);
    Task<std::shared_ptr<PublicGuildInfo>> FetchProfile(WebServices::GuildProfileBody body,
                                                        std::shared_ptr<PublicGuildInfo> known);
    Task<> RefreshMembersAfter(double seconds);
    /// He may have been thrown out while a command was under way.
    bool IsStillIn(const std::shared_ptr<GuildInfo>& guild) const { return guild && guild == _model.Guild(); }
    void Leave(const std::shared_ptr<GuildInfo>& guild);
    void RememberGuild(std::int64_t guildId);
    /// On the device, as the answer may come while the game is closed.
    void RememberRequests(const std::vector<GuildRequestJoinInfo>& requests);
    /// What has become of those that were remembered, after a fetch.
    void TellOfAnswers();

    SocialManager& _social;
    GuildModel& _model;
    std::int64_t _lastRun = 0;
    bool _awaitsNewStanding = false;
    RecentAnswers _recentProfiles;
    DateTime _knownAsOf = EarliestDateTime;
};

}  // namespace Havrel
