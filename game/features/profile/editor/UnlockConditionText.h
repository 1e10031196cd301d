#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Havrel {

class Context;
struct Requirement;

/// What the player has to do for a title or a portrait. None for a kind of requirement that has no text.
std::optional<std::string> GetUnlockConditionText(const Requirement* requirement, std::string_view factionUid,
                                                  Context& context);

}  // namespace Havrel
