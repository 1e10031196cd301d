#pragma once

#include <functional>
#include <memory>

#include "backend/values/Values.h"
#include "core/events/Event.h"

namespace OvrinNet {

/// Who wants to hear of what a server pushes. An event is a message with a static `Id`; what nobody has asked
/// for is dropped unread.
class ServerEvents {
public:
    template <class T>
    Event<T>& Of(std::string_view id = T::Id) {
        auto& channel = _channels.GetOrAdd(id);
        if (!channel) channel = std::make_unique<Channel<T>>();
        return dynamic_cast<Channel<T>&>(*channel).Callbacks;
    }

    bool Knows(std::string_view id) const { return _channels.Find(id); }

    /// Reads the event, or throws, and gives what tells its listeners.
    std::function<void()> Read(std::string_view id, LooseMap parameters) const {
        return _channels[id]->Read(std::move(parameters));
    }

private:
    struct IChannel {
        virtual ~IChannel() = default;
        virtual std::function<void()> Read(LooseMap parameters) const = 0;
    };

    template <class T>
    struct Channel final : IChannel {
        std::function<void()> Read(LooseMap parameters) const override {
            return [this, event = FromValue<T>(std::move(parameters), Dialect::Wire)] { Callbacks(event); };
        }

        Event<T> Callbacks;
    };

    OrderedDictionary<std::string, std::unique_ptr<IChannel>> _channels;
};

}  // namespace OvrinNet
