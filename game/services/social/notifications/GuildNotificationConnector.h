#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

#include "core/tasks/Task.h"
#include "game/services/social/notifications/NotificationProvider.h"

namespace Havrel {

class GuildModel;
class SocialManager;

/// Applies to the guild what the backend pushes about it.
class GuildNotificationConnector final : public Trackable {
public:
    explicit GuildNotificationConnector(SocialManager& social);

private:
    using Message = NotificationMessage;

    void OnInviteRequest(const Message& message);
    void OnMemberKicked(const Message& message);
    void OnDeleted(const Message& message);
    void OnDescriptionRefused(const Message& message);
    void OnMemberJoined(const Message& message);
    void OnMastershipTransfered(const Message& message);
    void OnJoinRequest(const Message& message);
    void OnJoinRequestAccepted(const Message& message);
    void OnMemberRoleChanged(const Message& message);

    Task<> AddInvitation(std::int64_t guildId, std::int64_t sender, std::int64_t expiry);
    /// Logs it. One that comes late says less than what has been fetched since.
    bool IsNews(std::string_view kind, const Message& message,
                std::initializer_list<std::string_view> fields) const;
    /// He may be in the next guild already.
    bool IsAboutOwnGuild(const Message& message) const;

    SocialManager& _social;
    GuildModel& _model;
};

}  // namespace Havrel
