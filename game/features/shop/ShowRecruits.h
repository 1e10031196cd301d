#pragma once

#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

class Context;

/// After the purchase of an offer: reveals the characters that it has brought, and then says that it has
/// succeeded. Without any, the service has said so already.
void ShowRecruits(Context& context, const Receipt& receipt);

}  // namespace Havrel
