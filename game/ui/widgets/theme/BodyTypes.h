#pragma once

#include "data/presentation/CharacterBodyTypeSettings.h"

namespace Havrel {

namespace Theme {

/// How large the screens show puppets.
CharacterBodyTypeSettings BodyTypes();

}  // namespace Theme

}  // namespace Havrel
