#pragma once

#include <exception>

#include "engine/log/Debug.h"

namespace Ostrel {

/// Calls the game's code on behalf of the engine, which goes on whatever happens there.
template <class Function>
void Guarded(Function function) noexcept {
    try {
        function();
    } catch (...) {
        Debug::LogException(std::current_exception());
    }
}

}  // namespace Ostrel
