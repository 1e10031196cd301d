#pragma once

#include <span>

#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

/// Builds, checks, clones, lays out and draws each template on a usual and on a tall screen. A logged error
/// or a place that isn't finite fails the test. The pictures go to `build/pictures/gallery/`.
void ShowInGallery(std::span<const TemplateRow> rows);

}  // namespace Havrel
