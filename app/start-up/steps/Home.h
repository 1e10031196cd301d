/*
 * The boot steps for floating notifications and the home screen.
 */
#pragma once

#include "core/Namespaces.h"
#include "core/routines/Routine.h"

namespace Havrel::BootSteps {

void InitNotificationRoot();
Routine LoadHomeContext();

}  // namespace Havrel::BootSteps
