#pragma once

#include "core/routines/Routine.h"

namespace Havrel::CoroutineUtil {

/// Goes through the routine's steps. When one fails, the failure is logged and the routine simply ends.
Routine RunThrowingIterator(Routine routine);

}  // namespace Havrel::CoroutineUtil
