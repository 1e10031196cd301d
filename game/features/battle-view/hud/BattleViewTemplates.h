#pragma once

#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

/// The battle's screen, for navigation to load.
std::span<const TemplateRow> BattleViewTemplates();

}  // namespace Havrel
