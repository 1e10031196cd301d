#pragma once

#include <chrono>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "serialization/loose/LooseValue.h"
#include "stand-in/Namespace.h"

namespace StandIn {

/// What happens to a command, or an event, in place of the usual.
struct Fault {
    enum class Kind { Hold, Drop, Garble, Alter, Refuse, HangUp };

    Kind Does;
    std::string ErrorType;
    std::function<void(LooseMap& answer)> Change;
};

/// How a test makes the servers misbehave, by the names of commands and events. The handshake is
/// "SFC.handshake". Each fault strikes so many times, and they strike in the order of the calls. Any thread
/// may call.
class Faults {
public:
    static constexpr int Always = -1;

    // The command is carried out, but its answer ...
    /// ... waits, like that of each further one, until `Release`.
    void Hold(std::string name) { Add(std::move(name), {Fault::Kind::Hold}, Always); }
    /// ... is never sent.
    void Drop(std::string name, int times = 1) { Add(std::move(name), {Fault::Kind::Drop}, times); }
    /// ... can't be decoded.
    void Garble(std::string name, int times = 1) { Add(std::move(name), {Fault::Kind::Garble}, times); }
    /// ... is changed on its way: `answer.Set("nt", now + 30'000)`.
    void Alter(std::string name, std::function<void(LooseMap& answer)> change, int times = 1) {
        Add(std::move(name), {.Does = Fault::Kind::Alter, .Change = std::move(change)}, times);
    }

    // The command isn't carried out.
    void Refuse(std::string name, std::string errorType = "UnsupportedFailure", int times = 1) {
        Add(std::move(name), {Fault::Kind::Refuse, std::move(errorType)}, times);
    }
    void HangUpAt(std::string name, int times = 1) { Add(std::move(name), {Fault::Kind::HangUp}, times); }

    /// Ends all faults of that name, and sends what was held.
    void Release(std::string_view name);
    void ReleaseAll();
    /// Whether an answer waits to be released, or until it is due.
    bool IsHolding();
    bool IsHoldingUntilReleased();

    /// From now on every answer and event that no fault strikes is late by so much of the wall clock's time.
    /// They keep their order.
    void Delay(std::chrono::milliseconds time);
    /// Sends what is due. For those who move the clock.
    void SendDue();

    // For the servers.
    std::optional<Fault> Take(std::string_view name);
    /// Calls back when the name is released, or at once if it has been since `Take`.
    void WhenReleased(std::string name, std::function<void()> send);

private:
    struct Planned {
        std::string Name;
        Fault What;
        int Times;
    };
    struct Held {
        std::string Name;
        std::function<void()> Send;
        /// In milliseconds of the wall clock; none for what waits to be released.
        std::optional<std::int64_t> Due;
    };

    void Add(std::string name, Fault fault, int times);
    void SendWhere(const std::function<bool(const Held& held)>& matches);

    std::mutex _lock;
    std::vector<Planned> _planned;
    std::vector<Held> _held;
    std::chrono::milliseconds _delay{};
};

}  // namespace StandIn
