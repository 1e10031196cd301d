/*
 * Gives access to the template rows of the profile views.
 */
#pragma once

#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

std::span<const TemplateRow> ProfileTemplates();

}  // namespace Havrel
