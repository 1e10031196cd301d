/*
 * Keeps one Loading for each tag under way, which gathers frame times and draw calls from the
 * update hook. RecordLoading creates it or resets its counts, and MarkAsLoaded completes the
 * marker, removes the loading and sends the report. Without bound analytics the report is dropped.
 */
#include "game/services/graphics/performance/PerformanceTrackingController.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/application/SystemInfo.h"
#include "engine/drawing/FramePainter.h"
#include "game/services/app-core/contexts/Context.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void PerformanceTrackingController::Loading::RecordDrawcalls() {
    Marker.Drawcalls.AddFrame(FramePainter::LastDrawCalls());
}

PerformanceTrackingController::Loading& PerformanceTrackingController::GetOrAddLoading(std::string_view tag) {
    // This refers to the dictionary's own slot, which is empty for a new tag and is filled through
    // the reference.
    std::unique_ptr<Loading>& loading = _loadings.GetOrAdd(std::string(tag));
    if (loading) return *loading;
    loading = std::make_unique<Loading>();
    loading->Marker.FromLocation = _lastLocation;
    loading->Marker.ToLocation = tag;
    loading->Analyzer.Start();
    // The hook is bound to the object behind the pointer, whose address stays the same when the
    // dictionary changes.
    RuntimeHook::OnUpdate += Bind<&Loading::RecordDrawcalls>(loading.get());
    return *loading;
}

void PerformanceTrackingController::RecordLoading(std::string_view tag) {
    Loading& loading = GetOrAddLoading(tag);
    loading.Analyzer.Init({});
    loading.Marker.Drawcalls = {};
    // Set only after the loading exists, since a new one takes the former value as its origin:
    // recording A and then B gives B the origin A.
    _lastLocation = tag;
}

void PerformanceTrackingController::MarkAsLoaded(std::string_view tag) {
    Loading& loading = GetOrAddLoading(tag);
    // The marker is moved out because Remove destroys the loading, whose start and analyzer must
    // be read before that.
    PerformanceTrackingMarker marker = std::move(loading.Marker);
    marker.LoadTimeMs =
        std::chrono::floor<std::chrono::milliseconds>(WallClock::Steady() - loading.Start).count();
    marker.Framerate = loading.Analyzer.AnalyzeResult();
    marker.MemoryMegabytes = static_cast<float>(SystemInfo::UsedMemory()) / (1024 * 1024);
    _loadings.Remove(tag);
    if (const auto analytics = _root->TryGetBinding<IPerformanceAnalytics>())
        analytics->SendPerformanceData(marker, marker.ToLocation == BootstrapTag);
}

void PerformanceTrackingController::Dispose() {
    for (const auto& [tag, loading] : _loadings) {
        HvLogger::LogWarning(
            fmt::format("Timer with {}_Loading tag has not been marked as loaded. This can cause performance "
                        "tracking issues.",
                        tag));
    }
}

}  // namespace Havrel
