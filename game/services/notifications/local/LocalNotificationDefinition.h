#pragma once

#include <string>

namespace Havrel {

struct LocalNotificationDefinition {
    /// Never blank. A notification takes the place of an earlier one with its id.
    std::string Id;
    std::string TitleLocalizationKey;
    std::string TextLocalizationKey;
    std::string Category;
    /// The link that a tap on it opens.
    std::string Intent = "mirovantis://Open";
};

}  // namespace Havrel
