/*
 * Finds the description through the event's dynamic class, so a class without an entry throws.
 */
#include "data/live-events/FimbrelEvent.h"

#include "data/live-events/EventKind.h"

namespace Havrel {

std::string_view FimbrelEvent::GetDescription() const { return EventKind::Of(*this).Description; }

}  // namespace Havrel
