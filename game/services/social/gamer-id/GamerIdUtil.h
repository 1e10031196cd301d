#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "support/random/Random.h"

namespace Havrel {

/// Makes up names from the words of the player's language: for bots, for children, and as proposals.
namespace GamerIdUtil {

std::pair<std::string, std::string> GenerateAdjectiveNoun(Random& random);
std::string GenerateRandomAlias(Random& random);
std::string GenerateRandomGamerId(Random& random);
/// Two may be the same.
std::vector<std::string> GenerateRandomGamerIds(int amount, Random& random);

/// Only vowels lose theirs.
std::string RemoveAccentedCharacters(std::string_view text);

}  // namespace GamerIdUtil

}  // namespace Havrel
