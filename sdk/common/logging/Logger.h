#pragma once

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "sdk/common/logging/LogInfo.h"

namespace Talvera {

/// A format text, checked when it is compiled, with the place where it stands.
template <class... Arguments>
struct PlacedFormat {
    consteval PlacedFormat(const char* text, LogSite site = {}) : Text(text), Site(site) {}

    fmt::format_string<const Arguments&...> Text;
    LogSite Site;
};

/// Logs under a category, from any thread. A message is only put together once its level has passed; ask
/// `IsLevelEnabled` first where the arguments themselves cost something.
///
///     constexpr Logger Log("Talvera.CommonSdk.Http.CachedHttpService");
///     Log.Debug("Cache miss for {0}", uri);
class Logger {
public:
    template <class... Arguments>
    using Format = PlacedFormat<std::type_identity_t<Arguments>...>;

    /// The text has to outlive the logger.
    constexpr explicit Logger(std::string_view category) noexcept : _category(category) {}

    bool IsLevelEnabled(LogLevel level, LogSite site = {}) const;

    template <class... Arguments>
    void Log(LogLevel level, const std::exception_ptr& error, Format<Arguments...> format,
             const Arguments&... arguments) const {
        if (IsLevelEnabled(level, format.Site))
            Write(level, error, format.Site, fmt::format(format.Text, arguments...));
    }

    template <class... Arguments>
    void Trace(Format<Arguments...> format, const Arguments&... arguments) const {
        Log(LogLevel::Trace, nullptr, format, arguments...);
    }
    template <class... Arguments>
    void Debug(Format<Arguments...> format, const Arguments&... arguments) const {
        Log(LogLevel::Debug, nullptr, format, arguments...);
    }
    template <class... Arguments>
    void Info(Format<Arguments...> format, const Arguments&... arguments) const {
        Log(LogLevel::Info, nullptr, format, arguments...);
    }
    template <class... Arguments>
    void Warn(Format<Arguments...> format, const Arguments&... arguments) const {
        Log(LogLevel::Warn, nullptr, format, arguments...);
    }
    template <class... Arguments>
    void Warn(const std::exception_ptr& error, Format<Arguments...> format,
              const Arguments&... arguments) const {
        Log(LogLevel::Warn, error, format, arguments...);
    }
    template <class... Arguments>
    void Error(Format<Arguments...> format, const Arguments&... arguments) const {
        Log(LogLevel::Error, nullptr, format, arguments...);
    }
    template <class... Arguments>
    void Error(const std::exception_ptr& error, Format<Arguments...> format,
               const Arguments&... arguments) const {
        Log(LogLevel::Error, error, format, arguments...);
    }

private:
    void Write(LogLevel level, const std::exception_ptr& error, LogSite site, std::string message) const;

    std::string_view _category;
};

}  // namespace Talvera
