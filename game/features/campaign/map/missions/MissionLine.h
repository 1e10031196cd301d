#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/rendering/LineRenderer.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Leads from a mission to the next. It is golden once the first of them has been won.
class MissionLine final : public Component {
public:
    static MissionLine* Make(Prop root);

    void Connect(Vector3 from, Vector3 to) const;
    /// How much of it is drawn.
    void Show(float share, bool isComplete) const;

private:
    Wired<LineRenderer> _track;
    Wired<LineRenderer> _lit;
};

}  // namespace Havrel
