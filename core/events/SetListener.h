#pragma once

#include <type_traits>
#include <utility>

#include "core/events/Event.h"

namespace Ovrin {

/// Makes the handler the only one that hears of the event. An empty one leaves none.
template <class... Args>
void SetListener(Event<Args...>& event, std::type_identity_t<Handler<Args...>> handler) {
    event.Clear();
    event += std::move(handler);
}

}  // namespace Ovrin
