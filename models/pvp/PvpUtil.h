#pragma once

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct PvpLeagueData;

class PvpUtil {
public:
    /// How many tiers so many trophies have reached, over all leagues and the endless tiers after them. The
    /// league may be null.
    static int GetLeagueTierIndex(int trophyNumber, const PvpLeagueData* currentLeague,
                                  const IDatabaseService& database);
};

}  // namespace Havrel
