#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string_view>
#include <typeindex>
#include <unordered_map>

#include "core/events/Event.h"
#include "core/events/Handler.h"
#include "core/life/Trackable.h"
#include "data/IState.h"

namespace Havrel {

/// The latest of each part of the player's state that the server has sent. Readers share the stored object;
/// whoever changes one in place stores it again, so that the listeners hear of it.
class PlayerStateService : public Trackable {
public:
    template <class T>
    using Listener = Handler<std::shared_ptr<T>>;

    /// Null is ignored.
    template <std::derived_from<IState> T>
    void Set(std::shared_ptr<T> state, bool invokeUpdate = true) {
        if (!state) return;
        const IState& stored = *state;
        _states[typeid(stored)] = state;
        if (invokeUpdate) InvokeUpdateListeners(state);
    }

    /// Null, and reported, when there is none.
    template <std::derived_from<IState> T>
    std::shared_ptr<T> Get() const {
        return std::static_pointer_cast<T>(Find(typeid(T)));
    }

    template <std::derived_from<IState> T>
    bool HasState() const {
        return _states.contains(typeid(T));
    }

    /// Tells the listeners of the stored one, if there is one.
    template <std::derived_from<IState> T>
    void InvokeUpdate() {
        if (const auto state = Get<T>()) InvokeUpdateListeners(state);
    }

    /// Those of `IState` hear of every part, and before the others.
    template <std::derived_from<IState> T>
    void RegisterUpdateListener(Listener<T> listener) {
        *ListenersOf<T>() += std::move(listener);
    }
    template <std::derived_from<IState> T>
    void UnregisterUpdateListener(const Listener<T>& listener) {
        *ListenersOf<T>() -= listener;
    }
    void UnregisterAllUpdateListeners() { _listeners.clear(); }

    bool CheckIfEnoughResource(std::string_view resourceUid, std::int64_t amountNeeded) const;

private:
    template <class T>
    using Listeners = Event<std::shared_ptr<T>>;

    /// Shared, so that they outlast being taken off while they are told.
    template <class T>
    std::shared_ptr<Listeners<T>> ListenersOf() {
        auto& listeners = _listeners[typeid(T)];
        if (!listeners) listeners = std::make_shared<Listeners<T>>();
        return std::static_pointer_cast<Listeners<T>>(listeners);
    }

    template <class T>
    void InvokeUpdateListeners(const std::shared_ptr<T>& state) {
        if constexpr (!std::same_as<T, IState>) (*ListenersOf<IState>())(state);
        (*ListenersOf<T>())(state);
    }

    std::shared_ptr<IState> Find(std::type_index type) const;

    std::unordered_map<std::type_index, std::shared_ptr<IState>> _states;
    std::unordered_map<std::type_index, std::shared_ptr<void>> _listeners;
};

}  // namespace Havrel
