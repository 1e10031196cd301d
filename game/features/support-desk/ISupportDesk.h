#pragma once

#include <functional>
#include <string>

#include "core/events/Event.h"
#include "serialization/loose/LooseValue.h"

namespace Havrel {

/// The outside service in which players read answers and talk to the support's staff.
class ISupportDesk : public Trackable {
public:
    // The names of its events
    static constexpr std::string_view SessionStarted = "sessionStarted";
    static constexpr std::string_view SessionEnded = "sessionEnded";
    /// With "count".
    static constexpr std::string_view UnreadCount = "receivedUnreadMessageCount";
    /// With "body" and "type".
    static constexpr std::string_view MessageAdded = "messageAdd";

    /// It asks for the local configuration whenever it needs that.
    virtual void Install(std::string appId, std::string domainName, LooseMap configuration,
                         std::function<LooseMap()> localConfiguration) = 0;
    virtual void Login(LooseMap user) = 0;
    virtual void Logout() = 0;
    virtual void RequestUnreadMessageCount() = 0;
    virtual void ShowFaqs(LooseMap configuration) = 0;
    virtual void ShowConversation(LooseMap configuration) = 0;

    Event<std::string_view, LooseValue> EventRaised;
};

}  // namespace Havrel
