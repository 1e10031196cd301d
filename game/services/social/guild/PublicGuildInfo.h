#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "backend/services/guilds/profile/GetGuildProfileRequest.h"
#include "backend/services/guilds/profile/GuildType.h"
#include "game/services/social/guild/RoleDefinition.h"
#include "game/services/social/players/PlayerTable.h"

namespace Havrel {

using WebServices::GuildType;

/// A guild as anybody sees it. Caches and screens share the record.
class PublicGuildInfo : public Trackable {
public:
    static constexpr int MaxMemberCount = 25;

    /// All that lists and invitations tell of it.
    PublicGuildInfo(PlayerTable& players, std::int64_t id, std::string alias = {}, std::int64_t iconId = 0)
        : Id(id), IconId(iconId), InternalAlias(std::move(alias)), _players(players) {}

    // Children see neither.
    virtual PlayerText Alias() const;
    virtual PlayerText Description() const;
    std::string LocationName() const;

    /// Empty until the profile has come.
    const PlayerList& Members() const noexcept { return _members; }
    int MemberCount() const {
        return _members.empty() ? ListedMemberCount : static_cast<int>(_members.size());
    }
    bool IsFull() const { return MemberCount() >= MaxMemberCount; }
    Ref<PlayerInfo> GetMember(std::int64_t accountId) const { return FindPlayer(_members, accountId); }
    Ref<PlayerInfo> GuildMaster() const;

    // These raise `OnChanged`.
    void SetInfo(const WebServices::GuildProfileResponse& profile, const GuildRoles& roles);
    void SetScore(std::int64_t guildScore);
    /// One who is there already goes to the end.
    void AddMember(std::int64_t accountId, const GuildRole& role);
    void RemoveMember(std::int64_t accountId);

    const std::int64_t Id;
    std::int64_t GuildScore = 0;
    std::int64_t IconId = 0;
    std::int64_t CreationDateTime = 0;
    std::string LocationCode;
    GuildType Type = GuildType::Open;
    bool IsJoinRequestPending = false;
    /// What a list has said, for as long as the members aren't known.
    int ListedMemberCount = 0;
    // None when the moderation has taken it away.
    std::optional<std::string> InternalAlias;
    std::optional<std::string> InternalDescription = "";
    Event<> OnChanged;

protected:
    void TakeOver(const WebServices::GuildProfileResponse& profile, const GuildRoles& roles);
    void Enlist(std::int64_t accountId, const GuildRole& role);

    PlayerTable& _players;
    PlayerList _members;
};

using GuildList = std::vector<std::shared_ptr<PublicGuildInfo>>;

}  // namespace Havrel
