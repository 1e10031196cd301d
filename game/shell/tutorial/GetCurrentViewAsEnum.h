#pragma once

#include "client-kit/navigation/NavigationView.h"
#include "core/life/Ref.h"
#include "data/TutorialViewEnum.h"

namespace Havrel {

/// The view in front, as the steps of a tutorial name it.
TutorialViewEnum GetCurrentViewAsEnum(const Ref<NavigationView>& view);

}  // namespace Havrel
