/*
 * Declares the list of templates for the rating popup's views.
 */
#pragma once

#include <span>

#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

std::span<const TemplateRow> RatingTemplates();

}  // namespace Havrel
