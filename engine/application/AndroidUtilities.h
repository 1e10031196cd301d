#pragma once

#include <memory>

#include "core/Namespaces.h"

namespace Ostrel {
class PlatformObject;
}

namespace Ovrin::AndroidUtilities {

/// The activity that shows the game, or none.
std::shared_ptr<Ostrel::PlatformObject> GetActivity();

/// Both fail without an activity.
std::shared_ptr<Ostrel::PlatformObject> GetApplicationContext();
void RunOnUiThread(std::shared_ptr<Ostrel::PlatformObject> runnable);

}  // namespace Ovrin::AndroidUtilities
