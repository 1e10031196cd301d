/*
 * Wraps callbacks, routines and waiting times as actions, so that composites can order them.
 * Callbacks and plain routines are both turned into the one form that ProcessAction runs, a
 * routine that is given a soft-complete callback. Nothing is called, and no time counted, before
 * the action starts.
 */
#include "battle/playback/actions/Steps.h"

#include "core/routines/RoutineStack.h"
#include "engine/loop/Time.h"

namespace Havrel {
namespace {

using MakeRoutine = std::function<Routine(std::function<void()>)>;

class ProcessAction final : public BattleAction {
public:
    explicit ProcessAction(MakeRoutine makeRoutine) noexcept : _makeRoutine(std::move(makeRoutine)) {}

private:
    void Start() override {
        if (Routine routine = _makeRoutine(SoftCompleteCallback())) _routine.emplace(std::move(routine));
    }

    void InternalProcess() override {
        // An empty routine leaves _routine unset, so the action completes in the same Process call
        // that started it.
        if (!_routine || !_routine->MoveNext()) Complete();
    }

    MakeRoutine _makeRoutine;
    std::optional<RoutineStack> _routine;
};

class DelayBattleAction final : public BattleAction {
public:
    DelayBattleAction(float delay, float softDelay) noexcept : _delay(delay), _softDelay(softDelay) {}

private:
    void Start() override { _startTime = Time::Now(); }

    void InternalProcess() override {
        // Both times count from the start: DelayAction(1, 0.25f) lets the next action begin after
        // 0.25 seconds and completes after 1.
        if (Time::HasCome(_startTime + _softDelay)) SoftComplete();
        if (Time::HasCome(_startTime + _delay)) Complete();
    }

    float _delay;
    float _softDelay;
    double _startTime = 0;
};

}  // namespace

ActionPtr ExecuteAction(std::function<void()> callback) {
    return ExecuteProcess([callback = std::move(callback)] {
        callback();
        return Routine();
    });
}

ActionPtr ExecuteProcess(std::function<Routine()> makeRoutine) {
    // The unused parameter picks the other overload; without it this function would call itself
    // without end. Such a routine is soft-completed only when it completes.
    return ExecuteProcess(
        [makeRoutine = std::move(makeRoutine)](std::function<void()>) { return makeRoutine(); });
}

ActionPtr ExecuteProcess(MakeRoutine makeRoutine) {
    return std::make_shared<ProcessAction>(std::move(makeRoutine));
}

ActionPtr DelayAction(float seconds, std::optional<float> softSeconds) {
    // The null is dropped by the composites, so no wait costs no step.
    return seconds > 0 ? std::make_shared<DelayBattleAction>(seconds, softSeconds.value_or(seconds))
                       : nullptr;
}

}  // namespace Havrel
