#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/DataObject.h"

namespace Havrel {

enum class CharacterBodyType {
    Homunculus,
    TeenageBoy,
    TeenageGirl,
    YoungFemale,
    AthleticFemale,
    Stout,
    AthleticMale,
    Muscular,
    Lanky,
    Buffed,
    VeryBig,
    Huge,
    Gigantic,
    Equipment,
};

struct CharacterBodyTypeConfig {
    CharacterBodyType BodyType = CharacterBodyType::Homunculus;
    float Scale = 1;
    Vector3 GlowAtFeetScale = Vector3::One();
};

/// How large the figures of characters are: the scale of the screen times that of their body type.
class CharacterBodyTypeSettings final : public DataObject {
public:
    /// The first entry for the type. An ordinary one, with a warning, when there is none.
    CharacterBodyTypeConfig GetBodyTypeConfig(CharacterBodyType bodyType) const;

    float MasterBattleCharacterScale = 1;
    float MasterCharacterManagementScale = 1;
    float MasterMainHubCharacterScale = 1;
    std::vector<CharacterBodyTypeConfig> ScaleByBodyTypes;
};

}  // namespace Havrel
