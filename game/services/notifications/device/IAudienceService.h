#pragma once

#include <string>

#include "core/life/Trackable.h"

namespace Havrel {

/// The service through which marketing sends its messages to groups of players, whom it knows by tags.
class IAudienceService : public Trackable {
public:
    virtual void EnableUserNotifications() = 0;
    virtual bool AreUserNotificationsEnabled() const = 0;
    virtual void SetNamedUser(std::string id) = 0;
    virtual std::string NamedUserId() const = 0;
    virtual void AddTag(std::string tag) = 0;
    virtual void RemoveTag(const std::string& tag) = 0;
    /// The link of the message that has opened the game, once; else empty.
    virtual std::string TakeDeepLink() = 0;
};

}  // namespace Havrel
