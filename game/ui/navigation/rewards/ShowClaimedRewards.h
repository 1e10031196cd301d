#pragma once

#include "core/events/Handler.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

class Context;

/// The popup and the sound that follow a claim. Whatever was paid for it isn't listed.
void ShowClaimedRewards(Context& context, const AmountsByUid& deltas, Handler<> onClosed = {});

}  // namespace Havrel
