#pragma once

#include <vector>

#include "engine/loop/LoopLocal.h"

namespace Ostrel {

/// Where the components of a class put themselves while they are enabled, to be found without a search.
template <class T>
std::vector<T*>& EnabledOnes() {
    struct List : std::vector<T*> {};
    return LoopLocal<List>();
}

}  // namespace Ostrel
