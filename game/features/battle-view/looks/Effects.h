#pragma once

namespace Havrel {

/// Fills the bundle "effects".
void RegisterEffects();

}  // namespace Havrel
