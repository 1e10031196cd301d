/*
 * Wraps a routine so that an exception from one of its steps is logged and ends it instead of
 * reaching the caller.
 */
#include "data/logging/CoroutineUtil.h"

#include "data/logging/HvLogger.h"

namespace Havrel::CoroutineUtil {

// Taken by value, so the coroutine owns the routine for as long as it is suspended between steps.
Routine RunThrowingIterator(Routine routine) {
    while (true) {
        try {
            if (!routine.MoveNext()) co_return;
        } catch (...) {
            HvLogger::LogException(std::current_exception());
            co_return;
        }
        co_yield routine.Current();
    }
}

}  // namespace Havrel::CoroutineUtil
