#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "core/events/Event.h"
#include "core/life/Trackable.h"
#include "support/collections/OrderedDictionary.h"
#include "support/text/LetterCase.h"

namespace Havrel {

enum class SocialNotification {
    GuildInviteRequest,
    GuildMemberKicked,
    GuildDeleted,
    GuildDescriptionRefused,
    GuildMemberJoined,
    GuildMastershipTransfered,
    GuildGiftRequest,
    GuildGiftDonation,
    GuildJoinRequest,
    GuildJoinRequestAccepted,
    GuildMemberRoleChanged
};

/// The fields of a push message. They are all texts, and the case of their names doesn't count.
class NotificationMessage {
public:
    /// From any pairs of texts.
    template <class Pairs>
    explicit NotificationMessage(const Pairs& data) {
        for (const auto& [key, value] : data)
            _fields.Set(key, value);
    }

    /// Empty when it is missing.
    std::string_view Text(std::string_view field) const;
    std::optional<std::int64_t> Number(std::string_view field) const;
    std::string ToString() const;

private:
    OrderedDictionary<std::string, std::string, IgnoreCase> _fields;
};

/// Hands push messages to those who listen for their kind.
class NotificationProvider final : public Trackable {
public:
    Event<NotificationMessage>& Listeners(SocialNotification kind) { return _listeners[kind]; }

    template <class Pairs>
    void OnMessageReceived(const Pairs& data) {
        Deliver(NotificationMessage(data));
    }

private:
    void Deliver(const NotificationMessage& message);

    std::map<SocialNotification, Event<NotificationMessage>> _listeners;
};

}  // namespace Havrel
