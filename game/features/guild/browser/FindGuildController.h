#pragma once

#include <string>
#include <string_view>

#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

struct FindGuildBindings {
    /// With the key of its text.
    Handler<std::string_view> ShowWarning;
    Handler<bool> EnableSpinner;
    Handler<> Close;
};

/// Drives a dialog that asks for a guild's name and opens its profile. The browser has a search field
/// instead.
class FindGuildController final : public GuildScreenController {
public:
    using GuildScreenController::GuildScreenController;

    Task<> Confirm(std::string alias, FindGuildBindings dialog);
};

}  // namespace Havrel
