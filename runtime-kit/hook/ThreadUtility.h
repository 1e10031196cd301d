#pragma once

#include <functional>
#include <utility>
#include <vector>

namespace Brannoc {

/// Runs jobs on the thread pool and what follows from them on the main thread, with the next update event. A
/// job that fails is logged, and nothing follows from it.
class ThreadUtility {
public:
    using Action = std::function<void()>;

    /// Nothing is integrated before this call.
    static void InitializeUtility();

    /// Runs the action on the main thread. From any thread.
    static void Integrate(Action action);

    static void ThreadJob(Action job, Action integrateAction = nullptr);

    /// Integrates once, after all of the jobs.
    static void ThreadJobs(std::vector<Action> jobs, Action integrateAction);

    /// Integrates with what the job returned.
    template <class Job, std::invocable<std::invoke_result_t<Job>> IntegrateAction>
    static void ThreadJob(Job job, IntegrateAction integrateAction) {
        ThreadJob([job = std::move(job), integrateAction = std::move(integrateAction)] {
            Integrate([integrateAction, output = job()] { integrateAction(output); });
        });
    }

    // The same at once, on the calling thread, which hears of a job that fails.

    static void Execute(const Action& job, const Action& integrateAction = nullptr);
    static void Execute(const std::vector<Action>& jobs, const Action& integrateAction = nullptr);

private:
    static void Update();
};

}  // namespace Brannoc
