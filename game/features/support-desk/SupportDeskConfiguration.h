#pragma once

#include "serialization/loose/LooseValue.h"

namespace Havrel {

class Context;

/// What the support desk is told.
namespace SupportDeskConfiguration {

LooseMap GetInstallConfig(std::string_view environment);
LooseMap GetLocalApiConfig(bool isFullPrivacy);
/// Who the player is, for the staff. It goes with each showing.
LooseMap GetCustomConfig(Context& root);
/// From 0 to 6.
int GetSpendingTier(float totalSpent);

}  // namespace SupportDeskConfiguration

}  // namespace Havrel
