#pragma once

#include <any>
#include <functional>
#include <memory>

#include "backend/values/Values.h"
#include "core/events/Event.h"

namespace OvrinNet {

/// An event of any kind.
struct SfcServerEvent {
    /// Null when it is no T.
    template <class T>
    const T* If() const {
        return std::any_cast<T>(&Message);
    }

    std::string Id;
    std::any Message;
};

/// Who wants to hear of what a server pushes. An event is a message with a static `Id`; what nobody has asked
/// for by its kind is dropped unread.
class ServerEvents {
public:
    /// Each event, once those who asked for its kind have heard of it.
    Event<SfcServerEvent> Received;

    template <class T>
    Event<T>& Of(std::string_view id = T::Id) {
        auto& channel = _channels.GetOrAdd(id);
        if (!channel) channel = std::make_unique<Channel<T>>();
        return dynamic_cast<Channel<T>&>(*channel).Callbacks;
    }

    bool Knows(std::string_view id) const { return _channels.Find(id); }

    /// Or throws.
    SfcServerEvent Read(std::string_view id, LooseMap parameters) const {
        return {std::string(id), _channels[id]->Read(std::move(parameters))};
    }
    void Tell(const SfcServerEvent& event) const {
        _channels[event.Id]->Tell(event);
        Received(event);
    }

private:
    struct IChannel {
        virtual ~IChannel() = default;
        virtual std::any Read(LooseMap parameters) const = 0;
        virtual void Tell(const SfcServerEvent& event) const = 0;
    };

    template <class T>
    struct Channel final : IChannel {
        std::any Read(LooseMap parameters) const override {
            return FromValue<T>(std::move(parameters), Dialect::Wire);
        }
        void Tell(const SfcServerEvent& event) const override { Callbacks(*event.If<T>()); }

        Event<T> Callbacks;
    };

    OrderedDictionary<std::string, std::unique_ptr<IChannel>> _channels;
};

}  // namespace OvrinNet
