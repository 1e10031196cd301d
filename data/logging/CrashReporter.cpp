#include "data/logging/CrashReporter.h"

#include <atomic>

namespace Havrel {

namespace {

class NoReporter final : public CrashReporter {
    void Log(std::string_view) noexcept override {}
    void SetCustomKey(std::string_view, std::string_view) noexcept override {}
    void LogException(const std::exception_ptr&) noexcept override {}
};

constinit NoReporter none;
constinit std::atomic<CrashReporter*> current = &none;

}  // namespace

CrashReporter& CrashReporter::Current() noexcept { return *current.load(std::memory_order_acquire); }

CrashReporter* CrashReporter::Install(CrashReporter* reporter) noexcept {
    CrashReporter* former = current.exchange(reporter ? reporter : &none, std::memory_order_acq_rel);
    return former == &none ? nullptr : former;
}

}  // namespace Havrel
