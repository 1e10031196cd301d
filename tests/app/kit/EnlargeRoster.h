#pragma once

#include "content/reader/GameContent.h"

namespace Havrel {

/// Copies a character and its shards until players can own so many, as in a game that has run for years.
void EnlargeRoster(GameContent& content, std::size_t characters);

}  // namespace Havrel
