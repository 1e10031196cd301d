/*
 * Carries work from pool threads back to the main thread through one locked queue. Jobs run on the
 * default scheduler, and once all have succeeded the last one queues the follow-up with Integrate;
 * Update, hooked to OnUpdate, empties the queue in order. Execute uses neither pool nor queue.
 */
#include "runtime-kit/hook/ThreadUtility.h"

#include <atomic>
#include <deque>
#include <memory>
#include <mutex>

#include "core/errors/Errors.h"
#include "core/tasks/TaskScheduler.h"
#include "engine/log/Debug.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Brannoc {

namespace {

struct IntegrateQueue {
    std::mutex Lock;
    std::deque<ThreadUtility::Action> Actions;
};

IntegrateQueue& Queue() {
    // Never destroyed: jobs may end at any time.
    static auto* const queue = new IntegrateQueue;
    return *queue;
}

}  // namespace

// RuntimeHook::Deinitialize drops this handler too, so call this again afterwards, or queued
// actions stay where they are.
void ThreadUtility::InitializeUtility() { RuntimeHook::OnUpdate += Bind<&ThreadUtility::Update>(); }

void ThreadUtility::Integrate(Action action) {
    if (!action) return;
    const std::lock_guard lock(Queue().Lock);
    Queue().Actions.push_back(std::move(action));
}

void ThreadUtility::ThreadJob(Action job, Action integrateAction) {
    ThreadJobs({std::move(job)}, std::move(integrateAction));
}

void ThreadUtility::ThreadJobs(std::vector<Action> jobs, Action integrateAction) {
    if (jobs.empty()) return Integrate(std::move(integrateAction));

    const auto left = std::make_shared<std::atomic<std::size_t>>(jobs.size());
    for (Action& job : jobs) {
        TaskScheduler::Default().Queue([job = std::move(job), left, integrateAction] {
            try {
                job();
            } catch (...) {
                Debug::LogError(Describe(std::current_exception()) + "\n------------------------");
                // Leaves without counting down, so the count can't reach 0: with three jobs and
                // one failure it stops at 1, and nothing is integrated.
                return;
            }
            if (--*left == 0) Integrate(integrateAction);
        });
    }
}

void ThreadUtility::Execute(const Action& job, const Action& integrateAction) {
    job();
    if (integrateAction) integrateAction();
}

void ThreadUtility::Execute(const std::vector<Action>& jobs, const Action& integrateAction) {
    for (const Action& job : jobs)
        job();
    if (integrateAction) integrateAction();
}

void ThreadUtility::Update() {
    while (true) {
        Action action;
        {
            const std::lock_guard lock(Queue().Lock);
            if (Queue().Actions.empty()) return;
            action = std::move(Queue().Actions.front());
            Queue().Actions.pop_front();
        }
        // Runs without the lock, so the action may call Integrate itself; what it adds is run by
        // this same loop.
        action();
    }
}

}  // namespace Brannoc
