#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/routines/Routine.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Material.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/battle/enemies/EnemyPosition.h"
#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel {

/// The battle's view, as far as the stage and the effects need it.
class IBattleHud {
public:
    /// Where effects meet a portrait.
    struct PortraitAnchors {
        Transform* VfxSource;
        /// What animation tracks move; may be none.
        GameObject* Animated;
        std::vector<std::shared_ptr<Material>> CharacterMaterials;
    };

    virtual std::optional<PortraitAnchors> FindPortraitAnchors(const IBattleCharacterModel& character) = 0;
    virtual Transform* AllPortraitsTarget() = 0;
    // These are shaken, too. Any may be none.
    virtual Transform* PlayerTeamNode() = 0;
    virtual Transform* EnemyTeamNode() = 0;
    virtual Transform* BoardBlockerNode() = 0;
    /// For an enemy that has come on stage: a new panel, or that of the one it was transformed from. The
    /// stage runs the routine, which may be empty.
    virtual Routine ShowEnemyPanel(IEnemyModel& enemy, EnemyPosition position) = 0;

protected:
    ~IBattleHud() = default;
};

}  // namespace Havrel
