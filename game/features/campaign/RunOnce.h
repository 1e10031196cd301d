#pragma once

#include <utility>

#include "core/events/Handler.h"

namespace Havrel {

/// It is forgotten first, so it may store its successor.
inline void RunOnce(Handler<>& callback) { std::exchange(callback, {})(); }

}  // namespace Havrel
