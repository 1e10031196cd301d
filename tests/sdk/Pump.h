#pragma once

#include <gmock/gmock.h>

#include "engine/loop/FrameLoop.h"
#include "sdk/common/time/Milliseconds.h"
#include "sdk/futures/engine/OstrelExecutor.h"
#include "support/time/WallClock.h"

namespace Talvera {

/// The engine's executor, with frames and a clock that only the test moves.
class Pump : public testing::Test {
protected:
    void Frame(std::int64_t milliseconds = 0) {
        SimulatedDate::Advance(Milliseconds(milliseconds));
        Loop.Step(0);
        App.OnUpdate();
    }

    Ostrel::FrameLoop Loop;  // without one, abandoned futures would be cancelled on the thread pool
    SimulatedDate Date{1'700'000'000'000};
    CommonAppBehavior App;
    OstrelThread Thread{App, 1};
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
