#pragma once

#include <atomic>
#include <cstdint>
#include <memory>

#include "data/time/ITimeProvider.h"
#include "data/time/TimeUtil.h"

namespace Havrel {

/// The game's clock while it exists: it shows the time that a test sets.
class StoppedClock {
public:
    explicit StoppedClock(std::int64_t now) : _provider(std::make_shared<Provider>()) {
        Set(now);
        TimeUtil::SetTimeProvider(_provider);
    }
    ~StoppedClock() { TimeUtil::SetTimeProvider(nullptr); }
    StoppedClock(const StoppedClock&) = delete;
    StoppedClock& operator=(const StoppedClock&) = delete;

    void Set(std::int64_t now) noexcept { _provider->Now = now; }

private:
    struct Provider final : ITimeProvider {
        std::int64_t GetUtcUnixTimestampMs() const override { return Now; }
        std::atomic<std::int64_t> Now = 0;
    };

    std::shared_ptr<Provider> _provider;
};

}  // namespace Havrel
