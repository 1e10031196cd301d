/*
 * Passes warnings, errors and exceptions on to the current crash reporter. A warning only leaves a
 * line for later reports, while an error leaves its line and then a report. Plain exceptions are
 * taken to the main thread, where the state of the device is read and attached. Exceptions logged
 * with a message are reported at once on the calling thread.
 */
#include "data/logging/HvLogger.h"

#include "data/logging/CrashReporter.h"
#include "data/logging/HvException.h"
#include "engine/application/SystemInfo.h"
#include "engine/loop/Time.h"
#include "runtime-kit/hook/OstrelAsyncBridge.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

std::string_view NameOf(InternetReachability reachability) {
    switch (reachability) {
        case InternetReachability::CarrierDataNetwork:
            return "CarrierDataNetwork";
        case InternetReachability::LocalAreaNetwork:
            return "Wifi";
        default:
            return "NotReachable";
    }
}

/// The engine tells the state of the device to the main thread only.
void ReportWithDevice(const std::exception_ptr& failure) {
    CrashReporter& reporter = CrashReporter::Current();
    // The keys have to be set before LogException, because they go out only with the reports after
    // them.
    reporter.SetCustomKey("graphics_memory_size", ToText(SystemInfo::GraphicsMemorySize()));
    reporter.SetCustomKey("system_memory_size", ToText(SystemInfo::SystemMemorySize()));
    reporter.SetCustomKey("time_since_startup", ToText(static_cast<float>(Time::RealNow())));
    reporter.SetCustomKey("internet_type", NameOf(SystemInfo::InternetReachability()));
    reporter.LogException(failure);
}

}  // namespace

void HvLogger::LogWarning(std::string_view message) noexcept { CrashReporter::Current().Log(message); }

void HvLogger::LogError(std::string_view message) noexcept {
    CrashReporter::Current().Log(message);
    LogException(HvException(std::string(message)));
}

// Rethrowing is the way to learn the type behind the pointer. An aggregate is split by recursion,
// so nested ones are flattened: one with two plain failures gives two reports and none for itself,
// and an empty one gives none. Anything else falls through to the report below.
void HvLogger::LogException(const std::exception_ptr& exception) noexcept {
    try {
        std::rethrow_exception(exception);
    } catch (const AggregateException& aggregate) {
        for (const auto& inner : aggregate.Failures())
            LogException(inner);
        return;
    } catch (...) {
    }

    // The lambda holds its own copy of the pointer, which keeps the exception alive until the main
    // thread gets to it.
    Forget(OstrelAsyncBridge::ExecuteOnMainThread([exception] { ReportWithDevice(exception); }));
}

// The failure travels inside an HvException that carries the message. An aggregate isn't split
// here, and the device's values aren't refreshed.
void HvLogger::LogException(std::string_view message, const std::exception_ptr& exception) noexcept {
    CrashReporter& reporter = CrashReporter::Current();
    reporter.Log(message);
    reporter.LogException(std::make_exception_ptr(HvException(std::string(message), exception)));
}

}  // namespace Havrel
