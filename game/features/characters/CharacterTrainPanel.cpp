/*
 * Ties the general training panel to one character.
 */
#include "game/features/characters/CharacterTrainPanel.h"

#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void CharacterTrainPanel::Initialize(int maxLevelUpLevel, int maxLevelForResources,
                                     std::shared_ptr<const RosterCharacterModel> character,
                                     Ref<const ResourceModel> resources) {
    // Stored before the base is initialized, since the overrides that plan training dereference it
    // and need the new character from then on.
    _characterModel = std::move(character);
    TrainPanel::Initialize(_characterModel->Level(), maxLevelUpLevel, std::move(resources),
                           maxLevelForResources);
}

}  // namespace Havrel
