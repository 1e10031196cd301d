#pragma once

#include <any>
#include <string>
#include <string_view>
#include <vector>

#include "core/events/Event.h"

namespace Brannoc {

class ILogger;
struct LogConfiguration;

/// Makes each channel's logger when it is first asked for. Any thread may ask.
class ILoggerRegistry {
public:
    virtual ~ILoggerRegistry() = default;
    virtual ILogger& Root() = 0;
    virtual ILogger& Get(std::string_view channel) = 0;
    virtual ILogger& Get(ILogger* parent, std::string_view name) = 0;
    virtual std::vector<ILogger*> Loggers() const = 0;

    Event<ILogger&> LoggerCreated;
};

/// Values that log messages may show.
class ILogContext {
public:
    virtual ~ILogContext() = default;

    /// Null when there is no such variable.
    virtual const std::any* Find(std::string_view name) const = 0;
    virtual void Set(std::string_view name, std::any value) = 0;
    virtual bool Unset(std::string_view name) = 0;

    template <class T>
    T GetValueOrDefault(std::string_view name, T fallback) const {
        const T* value = std::any_cast<T>(Find(name));
        return value ? *value : fallback;
    }

    Event<const std::string&, const std::any&> VariableSet;
    Event<const std::string&> VariableUnset;
};

class ILogManager {
public:
    virtual ~ILogManager() = default;
    virtual ILoggerRegistry& LoggerRegistry() = 0;
    virtual ILogContext& Context() = 0;
    virtual void ApplyConfiguration(const LogConfiguration& configuration) = 0;
    virtual void ClearConfiguration() = 0;
};

}  // namespace Brannoc
