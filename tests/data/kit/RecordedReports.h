#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "core/errors/Errors.h"
#include "data/logging/CrashReporter.h"

namespace Havrel {

/// Takes the place of the crash reporter while it exists, and keeps in order what reaches it: lines as they
/// are, "key=value", and failures as "!message".
class RecordedReports final : public CrashReporter {
public:
    RecordedReports() : _former(Install(this)) {}
    ~RecordedReports() noexcept override { Install(_former); }

    void Log(std::string_view line) noexcept override { Add(std::string(line)); }
    void SetCustomKey(std::string_view key, std::string_view value) noexcept override {
        Add(std::string(key).append("=").append(value));
    }
    void LogException(const std::exception_ptr& failure) noexcept override { Add("!" + MessageOf(failure)); }

    std::vector<std::string> Take() {
        const std::lock_guard lock(_lock);
        return std::exchange(_entries, {});
    }

private:
    void Add(std::string entry) {
        const std::lock_guard lock(_lock);
        _entries.push_back(std::move(entry));
    }

    CrashReporter* _former;
    std::mutex _lock;
    std::vector<std::string> _entries;
};

}  // namespace Havrel
