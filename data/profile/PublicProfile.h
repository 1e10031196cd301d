#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct PublicPlayerState;

/// An empty uid leaves what is equipped.
void UpdateEquippedTitleAndPortrait(PublicPlayerState& player, std::string_view titleUid,
                                    std::string_view portraitUid);

}  // namespace Havrel
