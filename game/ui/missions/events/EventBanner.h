#pragma once

#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Only a layout: an event's "Picture", with its "Tag", "Title", "Description" and "Timer" on the side that
/// is shaded.
class EventBanner final : public Component {
public:
    static void Build(Builder<EventBanner>& ui);
};

}  // namespace Havrel
