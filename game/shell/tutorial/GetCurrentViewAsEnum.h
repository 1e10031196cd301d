#pragma once

#include "data/TutorialViewEnum.h"

namespace Havrel {

class NavigationManager;

/// The screen on top, as the steps of a tutorial name it.
TutorialViewEnum GetCurrentViewAsEnum(const NavigationManager& navigation);

}  // namespace Havrel
