#pragma once

#include <span>
#include <string_view>

#include "engine/timelines/TimelineDirector.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

/// Has the director show a film that is painted: the picture slowly comes nearer, while one caption after the
/// other stands in the box. Returns its timeline, for more to be put there.
TimelineAsset& DirectCaptionedFilm(TimelineDirector& director, const Builder<Image>& picture,
                                   const Node::Box& captionBox,
                                   std::span<const std::string_view> captionKeys);

}  // namespace Havrel
