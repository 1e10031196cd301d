#pragma once

#include "game/ui/widgets/requirements/CharacterRequirementStackComponent.h"
#include "models/requirements/RequirementModel.h"

namespace Havrel {

class IDatabaseService;

/// One line about who may take part, whose icon always tells whether that is met. It goes on reading the
/// model.
class CharacterRequirementEntry final : public CharacterRequirementStackComponent {
public:
    void ShowWithRequirement(const SubRequirementModel& model, int count, bool ignoreCount,
                             const IDatabaseService& database) {
        ResetState();
        CharacterRequirementStackComponent::ShowWithRequirement(model, ignoreCount ? 0 : count, database,
                                                                true, false);
    }

    /// Of one that names a character.
    void ShowWithRequirement(const RequirementModel& model, const IDatabaseService& database) {
        ResetState();
        CharacterRequirementStackComponent::ShowWithRequirement(model, database, true, false);
    }
};

}  // namespace Havrel
