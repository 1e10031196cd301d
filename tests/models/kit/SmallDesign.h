#pragma once

#include <string_view>

#include "data/CharacterData.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {

/// A small but complete design of characters: how their stats grow, colours, factions. A character that it
/// adds is a red hero of three stars with two sets of gear; tests change what they are about.
class SmallDesign {
public:
    SmallDesign();

    CharacterData& AddHero(std::string uid);

    RecordsInMemory Database;
};

}  // namespace Havrel
