#pragma once

namespace Havrel {

/// How a projectile or a hit lands.
enum class ImpactType { Neutral, Weak, Strong, Critical, Missed, Dodged, Blocked };

}  // namespace Havrel
