#pragma once

#include "core/Namespaces.h"

namespace Havrel {

class Context;

namespace OmbrickPromoCodeManager {

/// Asks the server to mail a partner's code, if the player may have one. It sends each player only one.
void TrySendPromoCodeByMail(Context& context);

}  // namespace OmbrickPromoCodeManager

}  // namespace Havrel
