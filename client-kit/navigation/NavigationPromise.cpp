/*
 * Steps an operation without letting its routine's exceptions reach the caller.
 */
#include "client-kit/navigation/NavigationPromise.h"

#include "engine/loop/Guarded.h"

namespace Brannoc {

bool NavigationPromise::Step() noexcept {
    Guarded([this] { Process(); });
    return !IsDone();
}

}  // namespace Brannoc
