#pragma once

#include "core/tasks/TaskScheduler.h"
#include "sdk/common/logging/LogWriter.h"
#include "support/collections/OrderedDictionary.h"

namespace Talvera {

using LogCategories = OrderedDictionary<std::string, LogLevel>;

/// Decides which entries of the SDK's log pass, and hands them to the writers. For any thread.
class LoggerManager {
public:
    static constexpr std::string_view DefaultLoggerWriterId =
        "Talvera.CommonSdk.Logging.LoggerManager.Default";

    static LogLevel DefaultLogLevel();
    static void SetDefaultLogLevel(LogLevel level);

    /// A level for all categories that begin with these dotted parts; the longest prefix decides. After a
    /// whole category may stand the name of one function.
    static void AddCategory(std::string_view prefix, LogLevel level);
    static void RemoveCategory(std::string_view prefix);
    static void ClearCategories();
    static LogCategories Categories();

    /// Takes the place of a writer with the same id.
    static void AddWriter(std::string_view id, std::shared_ptr<ILogWriter> writer);
    static std::shared_ptr<ILogWriter> GetWriter(std::string_view id);
    static void RemoveWriter(std::string_view id);
    static void ClearWriters();

    /// Where entries are written; without one, on the thread that logs. It has to be taken off before it
    /// goes.
    static void SetExecutor(TaskScheduler* executor);
    /// Takes it off, unless another has come since.
    static void RemoveExecutor(const TaskScheduler& executor);

    static bool ShouldLog(std::string_view category, LogLevel level, std::string_view methodName);
    static void Dispatch(const LogInfo& info);
};

}  // namespace Talvera
