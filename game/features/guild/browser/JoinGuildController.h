#pragma once

#include <memory>

#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

/// The three ways into a guild that exists: an invitation, the open door, and a request.
class JoinGuildController final : public GuildScreenController {
public:
    using GuildScreenController::GuildScreenController;

    /// From its profile. He needs a name for that.
    Task<> Join(std::shared_ptr<PublicGuildInfo> guild);
    Task<> Accept(GuildInvitationInfo invitation);

private:
    Task<> Enter(std::shared_ptr<PublicGuildInfo> guild);
    Task<> Request(std::shared_ptr<PublicGuildInfo> guild);
    void OnJoined(const PublicGuildInfo& guild) const;
};

}  // namespace Havrel
