#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "backend/services/guilds/members/GuildRole.h"
#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "game/services/social/players/PublicGamerInfo.h"

namespace Havrel {

class IDatabaseService;
class PublicGuildInfo;
struct PlayerPublicInfo;

struct GuildMemberInfo {
    Ref<PublicGuildInfo> GuildInfo;
    OvrinNet::WebServices::GuildRole Role;
};

struct ChatInfo {
    void SetMuted(bool isMuted) {
        IsMuted = isMuted;
        OnChanged(isMuted);
    }

    bool IsMuted = false;
    Event<bool> OnChanged;
};

/// All that is known of one account. Its parts arrive one by one, so who shows it listens to `OnChanged`.
class PlayerInfo final : public Trackable {
public:
    explicit PlayerInfo(std::int64_t accountId);

    // These give the default name until his has come.
    PlayerText GamerId() const;
    PlayerText Alias() const;
    PlayerText Tag() const { return _gamerInfo ? _gamerInfo->Tag() : PlayerText(); }

    /// Null until it has come.
    const std::shared_ptr<const PublicGamerInfo>& Gamer() const noexcept { return _gamerInfo; }
    const std::optional<GuildMemberInfo>& Membership() const noexcept { return _membership; }
    /// Without state, teams and roster until it has come.
    const PlayerPublicInfo& PublicInfo() const noexcept { return *_publicInfo; }
    /// Of his strongest saved team; 0 until his profile has come.
    int Power(const IDatabaseService& database) const;
    bool IsVip() const noexcept { return _isVip; }

    void SetGamerInfo(std::shared_ptr<const PublicGamerInfo> info);
    void SetGuildMemberInfo(std::optional<GuildMemberInfo> membership);
    void SetGameInfo(std::shared_ptr<const PlayerPublicInfo> profile);
    void UpdateVipState(bool isVip);

    const std::int64_t AccountId;
    ChatInfo Chat;
    /// From the raids of his guild.
    int GuildPoints = 0;
    Event<> OnChanged;

private:
    std::shared_ptr<const PublicGamerInfo> _gamerInfo;
    std::optional<GuildMemberInfo> _membership;
    std::shared_ptr<const PlayerPublicInfo> _publicInfo;
    bool _isVip = false;
};

}  // namespace Havrel
