#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"
#include "runtime-kit/injection/ITickable.h"
#include "support/time/WallClock.h"

namespace OvrinNet {

/// The time of the device, and every wait of the backend. Waits end on the main thread, in the first frame
/// after their time; those that are left when the backend goes are cancelled. A test moves it with a
/// `SimulatedDate`.
class BackendClock final : public Trackable, public ITickable {
public:
    MonotonicTime Now() const noexcept { return WallClock::Steady(); }
    /// What the device takes for the date. The player can set that: see `TirroTime`.
    DateTime UtcNow() const noexcept { return WallClock::Now(); }

    /// Calls back once, unless the returned handle has gone by then.
    using Timer = std::shared_ptr<void>;
    [[nodiscard]] Timer After(TimeSpan delay, std::function<void()> callback);

    /// Cancelled with the token.
    Task<> Delay(TimeSpan delay, CancellationToken cancellation = {});
    void CancelAfter(CancellationTokenSource source, TimeSpan delay);

    void Tick(TimeSpan elapsed) override;

private:
    struct Wait {
        MonotonicTime Due;
        std::weak_ptr<std::function<void()>> Callback;
        Timer Own;  // of a wait that nobody else holds
    };

    void Add(Wait wait);

    std::vector<Wait> _waits;  // the earliest first
};

}  // namespace OvrinNet
