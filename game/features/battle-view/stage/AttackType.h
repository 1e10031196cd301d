#pragma once

namespace Havrel {

/// What an enemy is about to do.
enum class AttackType { None = -1, Basic, Ability };

}  // namespace Havrel
