#pragma once

namespace Havrel {

/// Fills the bundles "effects" and "raids".
void RegisterEffects();

}  // namespace Havrel
