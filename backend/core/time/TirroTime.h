#pragma once

#include <array>
#include <optional>

#include "backend/core/connectivity/Backend.h"
#include "backend/core/time/BackendClock.h"
#include "core/events/Event.h"
#include "core/life/Ref.h"

namespace OvrinNet {

/// The time of the servers: what they last said, and what has passed since by a clock that nobody can set.
class TirroTime final : public Trackable {
public:
    explicit TirroTime(Ref<BackendClock> clock) : _clock(std::move(clock)) {}

    /// None until the backend has told it.
    std::optional<DateTime> GetTime(Backend backend = Backend::Tirro1) const {
        const auto& known = _times.at(static_cast<std::size_t>(backend));
        if (!known) return std::nullopt;
        return known->ServerTime + (_clock->Now() - known->LearntAt);
    }
    /// The device's time until then.
    DateTime GetCurrentOrDefault(Backend backend = Backend::Tirro1) const {
        return GetTime(backend).value_or(_clock->UtcNow());
    }
    /// In milliseconds; 0 until then.
    std::int64_t CurrentUnixTimestamp(Backend backend = Backend::Tirro1) const {
        return ToUnixTimestamp(GetTime(backend).value_or(DateTime()));
    }

    void Update(std::optional<DateTime> time, Backend backend = Backend::Tirro1) {
        auto& known = _times.at(static_cast<std::size_t>(backend));
        known.reset();
        if (time) known = NetworkTime{*time, _clock->Now()};
        Updated();
    }
    Event<> Updated;

private:
    struct NetworkTime {
        DateTime ServerTime;
        MonotonicTime LearntAt;
    };

    const Ref<BackendClock> _clock;
    std::array<std::optional<NetworkTime>, BackendCount> _times;
};

}  // namespace OvrinNet
