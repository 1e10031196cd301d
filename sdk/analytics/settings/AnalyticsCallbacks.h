#pragma once

#include <functional>

#include "core/life/Ref.h"
#include "sdk/events/AppOpenMethod.h"
#include "sdk/events/ConnectionType.h"
#include "sdk/events/GameBalances.h"
#include "sdk/events/IdType.h"
#include "sdk/events/PlayerState.h"

namespace Talvera {

using TextMap = OrderedDictionary<std::string, std::string>;
/// An identifier without a value is left out, with a warning.
using IdentifierValues = OrderedDictionary<Events::IdType, std::optional<std::string>>;

/// What the SDK asks the game when it fills an event. A function that throws drops that event.
struct AnalyticsCallbacks {
    template <class T>
    using Maybe = std::function<std::optional<T>()>;

    /// For while there is no game to ask.
    static const AnalyticsCallbacks& WithoutGame();

    /// The object that the functions use, if the SDK may outlive it. None of them is called once it is gone.
    std::optional<Ref<const Trackable>> Owner;

    Maybe<Events::GameBalances> GameBalances = [] { return std::nullopt; };
    Maybe<Events::PlayerState> PlayerState = [] { return std::nullopt; };
    Maybe<TextMap> SessionStartCustomData = [] { return TextMap(); };
    Maybe<TextMap> SessionEndCustomData = [] { return TextMap(); };
    /// For push notifications.
    Maybe<std::string> DeviceToken = [] { return std::nullopt; };
    std::function<Events::ConnectionType()> ConnectionType = [] { return Events::ConnectionType::Mobile; };
    std::function<IdentifierValues()> Identifiers = [] { return IdentifierValues(); };
    std::function<Events::AppOpenMethod()> OpenMethod = [] { return Events::AppOpenMethod::Standard; };
    Maybe<std::string> OpenInfo = [] { return std::nullopt; };
};

/// The callbacks of the game's latest start, for as long as their owner lives.
class HostCallbacks {
public:
    explicit HostCallbacks(AnalyticsCallbacks callbacks) : _callbacks(std::move(callbacks)) {}

    bool AreThere() const noexcept { return !_callbacks.Owner || *_callbacks.Owner; }
    const AnalyticsCallbacks& operator*() const {
        return AreThere() ? _callbacks : AnalyticsCallbacks::WithoutGame();
    }
    const AnalyticsCallbacks* operator->() const { return &**this; }

private:
    AnalyticsCallbacks _callbacks;
};

}  // namespace Talvera
