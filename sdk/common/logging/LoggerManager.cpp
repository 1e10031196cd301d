#include "sdk/common/logging/LoggerManager.h"

#include <fmt/format.h>
#include <mutex>

#include "core/errors/Errors.h"

namespace Talvera {
namespace {

struct Tables {
    /// Recursive, for an executor may run a writer on the spot, and that may log.
    std::recursive_mutex Lock;
    LogLevel DefaultLevel = LogLevel::Info;
    LogCategories Categories;
    OrderedDictionary<std::string, std::shared_ptr<ILogWriter>> Writers;
    TaskScheduler* Executor = nullptr;
};

/// The tables, locked for as long as this lives.
class Locked {
public:
    Tables* operator->() const noexcept { return &All(); }

private:
    static Tables& All() {
        // Never destroyed: other threads may log to the very end.
        static auto* const tables = new Tables;
        return *tables;
    }

    const std::lock_guard<std::recursive_mutex> _lock{All().Lock};
};

const LogLevel* FindThreshold(const LogCategories& levels, std::string_view category,
                              std::string_view method) {
    if (levels.empty()) return nullptr;
    fmt::memory_buffer key;
    fmt::format_to(fmt::appender(key), "{}.{}", category, method);
    for (std::string_view prefix(key.data(), key.size());; prefix = prefix.substr(0, prefix.rfind('.'))) {
        if (const LogLevel* level = levels.Find(prefix)) return level;
        if (prefix.find('.') == prefix.npos) return nullptr;
    }
}

}  // namespace

LogLevel LoggerManager::DefaultLogLevel() { return Locked()->DefaultLevel; }
void LoggerManager::SetDefaultLogLevel(LogLevel level) { Locked()->DefaultLevel = level; }

void LoggerManager::AddCategory(std::string_view prefix, LogLevel level) {
    Locked()->Categories.Set(prefix, level);
}
void LoggerManager::RemoveCategory(std::string_view prefix) { Locked()->Categories.Remove(prefix); }
void LoggerManager::ClearCategories() { Locked()->Categories.clear(); }
LogCategories LoggerManager::Categories() { return Locked()->Categories; }

void LoggerManager::AddWriter(std::string_view id, std::shared_ptr<ILogWriter> writer) {
    ThrowIfNull(writer, "writer");
    Locked()->Writers.Set(id, std::move(writer));
}
std::shared_ptr<ILogWriter> LoggerManager::GetWriter(std::string_view id) {
    return Locked()->Writers.TryGet(id).value_or(nullptr);
}
void LoggerManager::RemoveWriter(std::string_view id) { Locked()->Writers.Remove(id); }
void LoggerManager::ClearWriters() { Locked()->Writers.clear(); }

void LoggerManager::SetExecutor(TaskScheduler* executor) { Locked()->Executor = executor; }
void LoggerManager::RemoveExecutor(const TaskScheduler& executor) {
    const Locked tables;
    if (tables->Executor == &executor) tables->Executor = nullptr;
}

bool LoggerManager::ShouldLog(std::string_view category, LogLevel level, std::string_view methodName) {
    if (level == LogLevel::None) return false;
    const Locked tables;
    const LogLevel* threshold = FindThreshold(tables->Categories, category, methodName);
    return level >= (threshold ? *threshold : tables->DefaultLevel);
}

void LoggerManager::Dispatch(const LogInfo& info) {
    const auto writers = Locked()->Writers;
    for (const auto& [id, writer] : writers) {
        std::function<void()> write;
        try {
            write = writer->Write(info);
        } catch (...) {
            fmt::print(stderr, "{}\n", MessageOf(std::current_exception()));
        }
        if (!write) continue;
        const Locked tables;
        tables->Executor ? tables->Executor->Queue(std::move(write)) : write();
    }
}

}  // namespace Talvera
