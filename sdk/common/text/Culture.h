#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Talvera {

/// A language, perhaps with a region: "en-US".
class Culture {
public:
    /// Also takes the system's spelling, "en_US". A name of no known language is a `FormatException`.
    explicit Culture(std::string_view name);
    static std::optional<Culture> TryParse(std::string_view name);

    const std::string& Name() const noexcept { return _name; }

    friend bool operator==(const Culture&, const Culture&) = default;

private:
    Culture() = default;

    std::string _name;
};

}  // namespace Talvera
