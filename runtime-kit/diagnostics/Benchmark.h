#pragma once

#include <string>
#include <string_view>

#include "support/collections/OrderedDictionary.h"
#include "support/time/Stopwatch.h"

namespace Brannoc {

/// Times the phases of a launch by their names, and mails the result.
class Benchmark {
public:
    static void StartProfiling(const std::string& profilingId);
    /// With data, the time goes on record under the id followed by it.
    static void EndProfiling(const std::string& profilingId, const std::string& data = {});
    static void PauseProfiling(std::string_view profilingId);
    /// Starts one that isn't there.
    static void ResumeProfiling(std::string_view profilingId);

    static const OrderedDictionary<std::string, Stopwatch>& StopWatches() noexcept;
    static void ClearStopWatches() noexcept;

    /// The first call counts.
    static void SetLaunchType(std::string type);
    static const std::string& StartType() noexcept;

    /// Opens the device's mail program with the report.
    static void EmailHtmlLog(std::string_view emailAddress);
};

}  // namespace Brannoc
