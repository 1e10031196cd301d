/*
 * Answers from the Platform of the current engine, apart from UsedMemory, which asks the C
 * library's allocator.
 */
#include "engine/application/SystemInfo.h"

#include <malloc.h>

#include "engine/loop/Engine.h"

namespace Ostrel {

const Device& SystemInfo::Device() { return Engine::Current().Platform.Device; }

int SystemInfo::SystemMemorySize() { return Engine::Current().Platform.SystemMemorySize; }

int SystemInfo::GraphicsMemorySize() { return Engine::Current().Platform.GraphicsMemorySize; }

InternetReachability SystemInfo::InternetReachability() {
    const auto& reachability = Engine::Current().Platform.InternetReachability;
    return reachability ? reachability() : InternetReachability::NotReachable;
}

std::function<bool(const std::string&)> SystemInfo::HostResolver() {
    // Returned by value, so another thread can call it without going back to the engine.
    if (const auto& resolve = Engine::Current().Platform.ResolveHost) return resolve;
    return [](const std::string&) { return false; };
}

std::int64_t SystemInfo::UsedMemory() {
    const auto heap = mallinfo2();
    // Adds the blocks in use in the heap to the large ones that were mapped on their own.
    return static_cast<std::int64_t>(heap.uordblks + heap.hblkhd);
}

}  // namespace Ostrel
