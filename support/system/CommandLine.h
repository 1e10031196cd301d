#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "support/collections/OrderedDictionary.h"

namespace Ovrin {

/// Arguments of the form `-name value` or just `-name`, in the order in which their names first appear.
class CommandLine {
public:
    /// One without a value is there, but holds none.
    using Arguments = OrderedDictionary<std::string, std::optional<std::string>>;

    CommandLine() = default;
    explicit CommandLine(std::span<const char* const> args);

    /// The program's own arguments.
    static const CommandLine& Global();

    bool HasArgument(std::string_view name) const { return _args.Contains(name); }
    /// Refuses a name that wasn't given.
    const std::optional<std::string>& GetArgument(std::string_view name) const;
    /// The default stands in for an argument that wasn't given, not for a missing value.
    std::optional<std::string> GetArgumentOrDefault(std::string_view name,
                                                    std::optional<std::string> defaultValue = {}) const;

    const Arguments& All() const noexcept { return _args; }

private:
    Arguments _args;
};

}  // namespace Ovrin
