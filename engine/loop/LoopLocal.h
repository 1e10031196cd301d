#pragma once

#include <cstddef>
#include <memory>

#include "core/Namespaces.h"

namespace Ostrel {

namespace Detail {
std::size_t NewLoopSlot();
void* FindInLoop(std::size_t slot);
void* KeepInLoop(std::size_t slot, std::shared_ptr<void> value);
}  // namespace Detail

/// The state of a static class that begins anew with each frame loop: made when it is first asked for, and
/// gone after the loop's scene objects, the latest first. For the main thread; fails when there is no loop.
template <class T>
T& LoopLocal() {
    static const std::size_t slot = Detail::NewLoopSlot();
    void* const found = Detail::FindInLoop(slot);
    return *static_cast<T*>(found ? found : Detail::KeepInLoop(slot, std::make_shared<T>()));
}

}  // namespace Ostrel
