/*
 * Ranks levels from gravest to most detailed: a higher number is more verbose.
 */
#pragma once

#include "core/Namespaces.h"

namespace Brannoc {

enum class LogLevel { Critical = 0, Error = 1, Warning = 2, Info = 3, Debug = 4, Trace = 5 };

}  // namespace Brannoc
