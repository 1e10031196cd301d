#pragma once

#include <memory>
#include <vector>

#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "engine/loop/Coroutine.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "game/ui/portraits/CharacterPortraitRoster.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/requirements/CharacterRequirementStackComponent.h"
#include "models/requirements/RequirementModel.h"
#include "models/requirements/RequirementService.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

class IDatabaseService;

/// Explains who may take part in a battle, and recommends characters: those whom the player has, and those to
/// find.
class RequirementDetailView final : public Component {
public:
    static constexpr int MaxRecommendations = 20;

    struct Payload {
        /// Else no icon has a tick or a warning.
        bool DisplayRequirementMetStatus = true;
        std::vector<CharacterRecommendation> Recommendations;
        std::vector<RequirementModel> Requirements;
    };

    /// Hidden. It covers its parent, which is the root of a view.
    static void Build(Builder<RequirementDetailView>& ui);

    NotCloned<Handler<>> CloseAction;

    void ShowWithRequirements(Payload payload);
    bool IsShown() const noexcept { return GetGameObject()->IsActiveSelf(); }
    void Hide();

private:
    void AddRows(RequirementModel& requirement, const IDatabaseService& database);
    Routine ShowRecommendations();
    void OnFindCharacter(const std::shared_ptr<RosterCharacterModel>& character);

    ChildPool<CharacterRequirementStackComponent> _rows;
    ChildPool<CharacterPortraitRoster> _available;
    ChildPool<CharacterPortraitRoster> _unAvailable;
    Wired<GameObject> _noneAvailableText;
    Wired<GameObject> _noneUnAvailableText;
    /// The icons point into it.
    Payload _payload;
    NotCloned<std::shared_ptr<Coroutine>> _recommending;
};

}  // namespace Havrel
