#pragma once

#include "core/life/Ref.h"

namespace Havrel {

class GuildNavigation;

/// The popup in which a player is invited, or looked at first, by his gamer id.
void ShowInviteMemberView(const Ref<GuildNavigation>& navigation);

}  // namespace Havrel
