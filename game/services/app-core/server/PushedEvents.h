#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "data/Commands.h"
#include "game/services/app-core/server/DataResponse.h"
#include "serialization/records/Record.h"

namespace Havrel {

struct EventListenerOptions {
    bool UnregisterOnReceive = false;
    /// Called when ten seconds have passed without the event. Who doesn't unregister hears it again and
    /// again.
    Handler<> OnTimeout;
};

/// Hands what the game server says by itself to those who listen for it.
class PushedEvents final : public Trackable {
public:
    PushedEvents();

    /// The listener is known by its owner, and goes with it.
    template <class Message, std::invocable<const Message&> Listener>
    void RegisterEventListener(Trackable& owner, Listener listener, EventListenerOptions options = {}) {
        Register(EventOf<Message>::Name, owner, std::move(options),
                 [listener = std::move(listener)](const Record& message) {
                     listener(static_cast<const Message&>(message));
                 });
    }
    template <class Message>
    bool UnregisterEventListener(const Trackable& owner) {
        return Unregister(EventOf<Message>::Name, owner);
    }

    void HandleEvent(std::string_view id, std::span<const std::string> data,
                     const std::optional<ServerError>& error);

private:
    struct Entry {
        std::string_view Id;
        Ref<Trackable> Owner;
        EventListenerOptions Asked;
        std::function<void(const Record&)> Listener;
        std::int64_t RegistrationTimestamp = 0;
    };

    void Register(std::string_view id, Trackable& owner, EventListenerOptions options,
                  std::function<void(const Record&)> listener);
    bool Unregister(std::string_view id, const Trackable& owner);
    void CheckEventTimeOut();

    std::vector<std::shared_ptr<const Entry>> _entries;
    std::int64_t _previousTimeoutCheck = 0;
};

}  // namespace Havrel
