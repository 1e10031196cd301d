/*
 * Answers from the system's clocks or, while a SimulatedDate exists, from two counters. One is the
 * date, which can be set; the other is the steady time, which only advances. Each value is atomic
 * by itself, but they aren't changed together.
 */
#include "support/time/WallClock.h"

#include <atomic>
#include <ctime>

#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

using namespace std::chrono;

std::atomic<bool> isSimulated = false;
// Finer than milliseconds, or sixty frames wouldn't make a second.
std::atomic<std::int64_t> simulatedMicroseconds = 0;
std::atomic<std::int64_t> passedMicroseconds = 0;

}  // namespace

std::int64_t WallClock::NowMs() noexcept {
    // Rounding makes up for what frames lose: 144 of 6,944 microseconds are 999,936, which gives
    // 1000 milliseconds instead of 999.
    if (isSimulated) return round<milliseconds>(microseconds(simulatedMicroseconds.load())).count();
    return floor<milliseconds>(system_clock::now().time_since_epoch()).count();
}

MonotonicTime WallClock::Steady() noexcept {
    return isSimulated ? MonotonicTime() + microseconds(passedMicroseconds.load()) : MonotonicTime::Now();
}

minutes WallClock::ZoneOffset() noexcept {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    if (isSimulated || !localtime_r(&now, &local)) return {};
    return duration_cast<minutes>(seconds(local.tm_gmtoff));
}

SimulatedDate::SimulatedDate(std::int64_t nowMs) {
    if (isSimulated) throw InvalidOperationException("The date is simulated already.");
    Set(nowMs);
    // Steady time goes on from the real one, so moments taken before still compare sensibly.
    passedMicroseconds = floor<microseconds>(MonotonicTime::Now() - MonotonicTime()).count();
    // Set last, so that a thread which sees it finds both counters filled.
    isSimulated = true;
}

SimulatedDate::~SimulatedDate() { isSimulated = false; }

void SimulatedDate::Set(std::int64_t nowMs) noexcept { simulatedMicroseconds = nowMs * 1000; }

void SimulatedDate::Advance(duration<double> time) noexcept {
    if (!isSimulated) return;
    simulatedMicroseconds += round<microseconds>(time).count();
    passedMicroseconds += round<microseconds>(time).count();
}

}  // namespace Ovrin
