#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Ostrel {

/// Owns what `LoopLocal` has made for one frame loop.
class LoopLocals {
public:
    void* Find(std::size_t slot) const noexcept {
        return slot < _slots.size() ? _slots[slot].get() : nullptr;
    }
    void* Keep(std::size_t slot, std::shared_ptr<void> value);
    void Clear();

private:
    std::vector<std::shared_ptr<void>> _slots;
    std::vector<std::size_t> _order;
};

}  // namespace Ostrel
