#pragma once

#include "data/presentation/CharacterBodyTypeSettings.h"
#include "engine/objects/Component.h"

namespace Havrel {

/// On the root of every puppet: tells the screens how large to show it.
class CharacterBodyTypeViewScaler final : public Component {
public:
    Havrel::CharacterBodyType CharacterBodyType = Havrel::CharacterBodyType::AthleticMale;
    float ScaleOffset = 0;
};

}  // namespace Havrel
