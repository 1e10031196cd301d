#pragma once

#include <span>
#include <string>

namespace StandIn {

/// A picture in the container that the client downloads. The first recipe gives it its size; the others stand
/// on that side by side, from the right, halfway up.
std::string PaintPvr(std::span<const std::string> recipes);

}  // namespace StandIn
