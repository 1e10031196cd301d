#pragma once

#include "core/Namespaces.h"

namespace Talvera {

enum class RuntimeEnvironment { Development, Qa1, Staging, Production };

/// Which table of log levels holds. After `All` they follow the runtime environments.
enum class LoggingEnvironment { All, Development, Qa, Staging, Production };

}  // namespace Talvera
