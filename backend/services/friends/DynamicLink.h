#pragma once

#include <optional>
#include <string>

#include "support/text/Text.h"

namespace OvrinNet::WebServices {

/// A shared link of the form scheme://host/action/token.
struct DynamicLink {
    /// A text of any other form has nothing but its `Link`.
    static DynamicLink Parse(std::string_view link) {
        const std::vector<std::string_view> parts = Split(link, '/');
        if (parts.size() != 5) return {std::string(link)};
        return {std::string(link), std::string(parts[2]), std::string(parts[3]), std::string(parts[4])};
    }

    std::string Link;
    std::optional<std::string> DeepLink{};
    std::optional<std::string> Action{};
    std::optional<std::string> Token{};
};

}  // namespace OvrinNet::WebServices
