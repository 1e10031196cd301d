/*
 * Makes the program's catalogue on first use and never destroys it.
 */
#include "runtime-kit/injection/Reflector.h"

namespace Brannoc {

Reflector& Reflector::Instance() {
    static auto* const instance = new Reflector;
    return *instance;
}

}  // namespace Brannoc
