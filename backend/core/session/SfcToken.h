#pragma once

#include <cstdint>
#include <string>

#include "backend/core/time/TirroTime.h"
#include "core/life/Ref.h"
#include "support/observing/NotifyPropertyChanged.h"

namespace OvrinNet {

/// What proves the game server's session to the web services, chat and matchmaking.
class SfcToken final : public NotifyPropertyChanged {
public:
    static constexpr std::chrono::minutes TokenLife{10};

    explicit SfcToken(Ref<TirroTime> time) : _time(std::move(time)) {}

    const std::string& Token() const noexcept { return _token; }
    /// Despite its name, the server's time at which the token came.
    std::int64_t Expiration() const noexcept { return _expiration; }

    /// Any token passes while the server's time isn't known.
    bool IsValid() const;

    void Set(std::string token) { Set(std::move(token), _time->CurrentUnixTimestamp()); }
    void Set(std::string token, std::int64_t expiration);

private:
    const Ref<TirroTime> _time;
    std::string _token;
    std::int64_t _expiration = 0;
};

}  // namespace OvrinNet
