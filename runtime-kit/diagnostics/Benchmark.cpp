/*
 * Keeps named stopwatches and the launch type in file-level state that the static methods share.
 * An entry stays listed after it has ended, until it is cleared, so that the times can be read or
 * sent as an HTML mail later.
 */
#include "runtime-kit/diagnostics/Benchmark.h"

#include <fmt/core.h>

#include "engine/application/Application.h"
#include "support/text/UrlUtility.h"

namespace Brannoc {

namespace {

OrderedDictionary<std::string, Stopwatch> stopWatches;
std::string startType;

std::string GenerateHtmlLog() {
    std::string report = "<h2>Loading Times</h2>";
    for (const auto& [id, stopwatch] : stopWatches) {
        report += fmt::format("<br><B>{}</B> : {} ms", id, stopwatch.ElapsedMilliseconds());
    }
    return report;
}

}  // namespace

// A second start under the same id replaces the stopwatch and measures from zero.
void Benchmark::StartProfiling(const std::string& profilingId) { stopWatches.Set(profilingId, {}).Start(); }

// With data, the entry is renamed: "Load" and "Cold" become "LoadCold", and the old id is no
// longer found. An unknown id is ignored.
void Benchmark::EndProfiling(const std::string& profilingId, const std::string& data) {
    Stopwatch* const stopwatch = stopWatches.Find(profilingId);
    if (!stopwatch) return;
    stopwatch->Stop();
    if (data.empty()) return;
    // Copied first, since the pointer refers into the entry that is removed next.
    const Stopwatch ended = *stopwatch;
    stopWatches.Remove(profilingId);
    stopWatches.Set(profilingId + data, ended);
}

void Benchmark::PauseProfiling(std::string_view profilingId) {
    if (Stopwatch* const stopwatch = stopWatches.Find(profilingId)) stopwatch->Stop();
}

// An unknown id gets a new stopwatch here, whereas PauseProfiling ignores it.
void Benchmark::ResumeProfiling(std::string_view profilingId) { stopWatches.GetOrAdd(profilingId).Start(); }

const OrderedDictionary<std::string, Stopwatch>& Benchmark::StopWatches() noexcept { return stopWatches; }

void Benchmark::ClearStopWatches() noexcept { stopWatches.clear(); }

void Benchmark::SetLaunchType(std::string type) {
    // The first type that isn't empty stays; later ones are dropped.
    if (startType.empty()) startType = std::move(type);
}

const std::string& Benchmark::StartType() noexcept { return startType; }

void Benchmark::EmailHtmlLog(std::string_view emailAddress) {
    // Subject and body are encoded because their spaces and tags would break the link.
    Application::OpenLink(fmt::format("mailto:{}?subject={}&body={}", emailAddress,
                                      UrlUtility::Encode("Game Profiling"),
                                      UrlUtility::Encode(GenerateHtmlLog())));
}

}  // namespace Brannoc
