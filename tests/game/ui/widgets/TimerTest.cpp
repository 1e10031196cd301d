/*
 * Runs a timer on a simulated date and game loop and checks the exact order of its ticks and its
 * end.
 */
#include <gmock/gmock.h>

#include "game/ui/widgets/timers/Timer.h"
#include "models/shop/TimerModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/time/WallClock.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

TEST(Timer, TicksOnceASecondHoweverOftenItIsStartedAndEndsWithZero) {
    SimulatedDate date(100'000);
    GameLoop loop;
    RuntimeHook::Initialize();
    Timer timer(std::make_shared<TimerModel>(TimerData(1, 42'500)));
    std::vector<std::int64_t> heard;
    timer.TimerTick += [&](std::int64_t remaining, std::int64_t) { heard.push_back(remaining); };
    timer.TimerComplete += [&] { heard.push_back(-1); };

    timer.StartTimer();
    timer.StopTimer();
    timer.StartTimer();
    timer.StartTimer();
    for (int second = 0; second < 5; ++second)
        loop.Frames.Step(1);

    // Three starts give two ticks of 2500, as the last finds the timer running. After 500 a whole
    // second would pass the end, so 0 is told, then -1 for completion.
    EXPECT_THAT(heard, testing::ElementsAre(2500, 2500, 1500, 500, 0, -1));
}

}  // namespace
}  // namespace Havrel
