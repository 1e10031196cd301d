#pragma once

#include <string>

#include "core/life/Ref.h"

namespace Brannoc {

class Bootstrapper;

/// Times pieces of the work inside boot steps, on whatever thread they run.
class BootstrapProfiler {
public:
    /// Start times count from the beginning of its run.
    static void SetBootstrapper(Ref<Bootstrapper> bootstrapper);

    static void AddBootstrapStep(const std::string& id);
    static void StartBootstrapStep(const std::string& id);

    /// Measures from zero again. The first start time stays unless it is to be reset.
    static void RestartBootstrapStep(const std::string& id, bool resetStartTime = false);

    /// Takes the time so far as the piece's duration, or adds it to that.
    static void LogBootstrapStepTime(const std::string& id, bool append = false);

    /// A line for each piece that was started and measured, like those of the bootstrapper's report.
    static std::string PrintResults();
    static void Clear();
};

}  // namespace Brannoc
