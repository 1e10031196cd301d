#pragma once

#include <gmock/gmock.h>

#include "engine/loop/FrameLoop.h"
#include "sdk/futures/engine/OstrelExecutor.h"

namespace Talvera {

struct ManualClock final : ITimeFunctions {
    std::int64_t CurrentTimeMillis() const override { return Now; }

    std::int64_t Now = 1'700'000'000'000;
};

/// The engine's executor, with frames and a clock that only the test moves.
class Pump : public testing::Test {
protected:
    void Frame(std::int64_t milliseconds = 0) {
        Clock.Now += milliseconds;
        Loop.Step(0);
        App.OnUpdate();
    }

    Ostrel::FrameLoop Loop;  // without one, abandoned futures would be cancelled on the thread pool
    ManualClock Clock;
    CommonAppBehavior App;
    OstrelThread Thread{App, Clock, 1};
    OstrelExecutor Executor{Thread};
};

inline std::exception_ptr Failure(const char* message) { return std::make_exception_ptr(Exception(message)); }

/// "pending", "cancelled", the error's message, or "done".
template <class T>
std::string OutcomeOf(const Future<T>& future) {
    if (!future.IsDone()) return "pending";
    try {
        future.Get();
        return "done";
    } catch (const OperationCanceledException&) {
        return "cancelled";
    } catch (const std::exception& failure) {
        return failure.what();
    }
}

}  // namespace Talvera
