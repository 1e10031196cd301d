#include "data/logging/CrashReporter.h"

#include <atomic>

#include "engine/log/Debug.h"

namespace Havrel {

namespace {

/// The service isn't here. On a developer's machine the engine's log shows what would reach it.
class LogReporter final : public CrashReporter {
    void Log(std::string_view line) noexcept override { Debug::Log(line); }
    void SetCustomKey(std::string_view, std::string_view) noexcept override {}
    void LogException(const std::exception_ptr& failure) noexcept override { Debug::LogException(failure); }
};

constinit LogReporter engineLog;
constinit std::atomic<CrashReporter*> current = &engineLog;

}  // namespace

CrashReporter& CrashReporter::Current() noexcept { return *current.load(std::memory_order_acquire); }

CrashReporter* CrashReporter::Install(CrashReporter* reporter) noexcept {
    return current.exchange(reporter ? reporter : &engineLog, std::memory_order_acq_rel);
}

}  // namespace Havrel
