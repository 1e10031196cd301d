#pragma once

#include <map>
#include <optional>
#include <string>

#include "core/events/Event.h"
#include "core/tasks/Task.h"

namespace Havrel {

struct PushMessage {
    std::optional<std::map<std::string, std::string>> Data;
    /// The player has tapped it.
    bool IsOpened = false;
    std::string Link{};
    std::string Sender{};
};

/// The platform's service that brings messages from the servers to the device, by topics.
class IPushService : public Trackable {
public:
    /// None when it can be used; else the name of the problem.
    virtual Task<std::optional<std::string>> CheckAndFixDependencies() = 0;
    /// The token follows, and the events are raised from then on.
    virtual void Start() = 0;
    virtual void Subscribe(const std::string& topic) = 0;
    virtual void Unsubscribe(const std::string& topic) = 0;

    /// Also when it changes.
    Event<> TokenReceived;
    Event<PushMessage> MessageReceived;
};

}  // namespace Havrel
