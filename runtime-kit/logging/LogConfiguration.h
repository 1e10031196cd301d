/*
 * Describes the log's handlers as plain data, which a reader produces and a writer takes. Handlers
 * are named by type, with named values of any type beside them.
 */
#pragma once

#include <any>
#include <optional>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

#include "runtime-kit/logging/LogLevel.h"

namespace Brannoc {

/// Which handlers the log has, how each is made, and what each shows of which channel.
struct LogConfiguration {
    struct Entry {
        const std::type_info* Type = nullptr;
        // A list of pairs keeps its order and doesn't stop a name from appearing twice.
        std::vector<std::pair<std::string, std::any>> Parameters;
        std::vector<std::pair<std::string, std::any>> Properties;
    };
    // Has no Fallback of its own, so a handler's fallbacks go one step deep.
    struct FallbackEntry : Entry {
        bool IsExpected = false;
    };
    struct HandlerEntry : Entry {
        std::string Name;
        std::string Description;
        std::optional<FallbackEntry> Fallback;
        bool IsRuntimeOnly = false;
        // A name can be listed without a level.
        std::vector<std::pair<std::string, std::optional<LogLevel>>> Configuration;
    };

    std::vector<HandlerEntry> Handlers;
};

class ILogConfigurationReader {
public:
    virtual ~ILogConfigurationReader() = default;
    virtual LogConfiguration Read() = 0;
};

class ILogConfigurationWriter {
public:
    virtual ~ILogConfigurationWriter() = default;
    virtual void Write(const LogConfiguration& configuration) = 0;
};

}  // namespace Brannoc
