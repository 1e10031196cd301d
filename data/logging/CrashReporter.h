#pragma once

#include <exception>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

/// The service that collects reports from players' devices. Any thread may call it.
class CrashReporter {
public:
    virtual ~CrashReporter() = default;

    /// Keeps a line that goes out with the reports after it.
    virtual void Log(std::string_view line) noexcept = 0;
    /// Keeps a value that goes out with the reports after it, in place of the key's earlier one.
    virtual void SetCustomKey(std::string_view key, std::string_view value) noexcept = 0;
    virtual void SetUserId(std::string_view id) noexcept { SetCustomKey("user_id", id); }
    /// Reports a failure that the program survives.
    virtual void LogException(const std::exception_ptr& failure) noexcept = 0;

    static CrashReporter& Current() noexcept;
    /// Uses this reporter from now on, which has to outlive its use; for none, the engine's log. Returns the
    /// one so far.
    static CrashReporter* Install(CrashReporter* reporter) noexcept;
};

}  // namespace Havrel
