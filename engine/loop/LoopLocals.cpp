#include "engine/loop/LoopLocals.h"

#include <utility>

#include "engine/loop/Engine.h"
#include "engine/loop/LoopLocal.h"

namespace Ostrel {

void* LoopLocals::Keep(std::size_t slot, std::shared_ptr<void> value) {
    if (slot >= _slots.size()) _slots.resize(slot + 1);
    _order.push_back(slot);
    return (_slots[slot] = std::move(value)).get();
}

void LoopLocals::Clear() {
    // One at a time: a destructor may ask for others, even for some that are gone already.
    while (!_order.empty()) {
        const auto latest = std::move(_slots[_order.back()]);
        _order.pop_back();
    }
}

std::size_t Detail::NewLoopSlot() {
    static std::size_t count = 0;
    return count++;
}

void* Detail::FindInLoop(std::size_t slot) { return Engine::Current().Locals.Find(slot); }

void* Detail::KeepInLoop(std::size_t slot, std::shared_ptr<void> value) {
    return Engine::Current().Locals.Keep(slot, std::move(value));
}

}  // namespace Ostrel
