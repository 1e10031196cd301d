#pragma once

#include "core/Namespaces.h"
#include "core/routines/Routine.h"

namespace Havrel::BootSteps {

void InitNotificationRoot();
/// Takes the splash away once the hub is there.
Routine LoadHomeContext();

}  // namespace Havrel::BootSteps
