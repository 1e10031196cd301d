#pragma once

#include <string>

#include "data/CharacterData.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {

/// A small design for tests of models: how stats grow, colours, factions, how strong a team is. A hero that
/// it adds is red, has three stars and two sets of gear; tests change what they are about.
class SmallDesign {
public:
    SmallDesign();

    CharacterData& AddHero(std::string uid);

    RecordsInMemory Database;
};

}  // namespace Havrel
