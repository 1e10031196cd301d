#pragma once

#include <memory>
#include <vector>

#include "battle/rules/raid-bosses/RaidbossBehaviourKind.h"
#include "engine/objects/DataObject.h"

namespace Havrel {

struct ScriptableObjectDataRef;

/// How a raid boss fights, and the effects with which it comes and goes. Its record names one.
class RaidbossBehaviourData final : public DataObject {
public:
    using Effect = std::shared_ptr<const ScriptableObjectDataRef>;

    struct PartEffects {
        /// May be none.
        Effect Spawning{};
        std::vector<Effect> Death{};
    };

    RaidbossBehaviourKind Kind = RaidbossBehaviourKind::Common;
    PartEffects OfMainPart;
    PartEffects OfClones;
};

}  // namespace Havrel
