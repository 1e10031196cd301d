/*
 * Fills a settings object with two master scales and a factor for each of five body types, with
 * AthleticMale at 1, and returns it by value for the caller to keep.
 */
#include "game/ui/widgets/theme/BodyTypes.h"

namespace Havrel {

CharacterBodyTypeSettings Theme::BodyTypes() {
    CharacterBodyTypeSettings settings;
    settings.MasterBattleCharacterScale = 1.4f;
    settings.MasterCharacterManagementScale = 1.55f;
    settings.ScaleByBodyTypes = {{CharacterBodyType::AthleticMale, 1},
                                 {CharacterBodyType::VeryBig, 1.15f},
                                 {CharacterBodyType::Gigantic, 1.5f},
                                 {CharacterBodyType::Homunculus, 0.9f},
                                 {CharacterBodyType::Equipment, 0.9f}};
    return settings;
}

}  // namespace Havrel
