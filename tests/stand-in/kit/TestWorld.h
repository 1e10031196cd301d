#pragma once

#include "engine/loop/FrameLoop.h"
#include "stand-in/Server.h"
#include "support/time/WallClock.h"
#include "tests/kit/RecordedLog.h"
#include "tests/kit/TemporaryFolder.h"

namespace StandIn {

/// For a server in memory with the sample configuration.
WorldOptions SampleWorld(const GameContent* content = nullptr);

/// The engine and the stand-in, on a date that moves only when told to: nothing times out because the machine
/// is slow.
class TestWorld {
public:
    static constexpr std::int64_t Start = 1'700'000'000'000;

    explicit TestWorld(WorldOptions options = SampleWorld());

    /// Runs frames in which no time passes. Fails only after a long real time.
    void Until(const std::function<bool()>& holds);
    /// Gives the task back when it has ended, however it has.
    template <class T>
    Task<T> Ended(Task<T> task) {
        Until([&] { return task.IsCompleted(); });
        return task;
    }
    /// One long frame.
    void Pass(TimeSpan time);

    SimulatedDate Date{Start};
    TemporaryFolder Folder;
    RecordedLog Log;
    FrameLoop Frames;
    StandIn::Server Server;
};

}  // namespace StandIn
