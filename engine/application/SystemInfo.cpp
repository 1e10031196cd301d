#include "engine/application/SystemInfo.h"

#include "engine/loop/Engine.h"

namespace Ostrel {

int SystemInfo::SystemMemorySize() { return Engine::Current().Platform.SystemMemorySize; }

int SystemInfo::GraphicsMemorySize() { return Engine::Current().Platform.GraphicsMemorySize; }

InternetReachability SystemInfo::InternetReachability() {
    const auto& reachability = Engine::Current().Platform.InternetReachability;
    return reachability ? reachability() : InternetReachability::NotReachable;
}

}  // namespace Ostrel
