#pragma once

#include <memory>
#include <span>
#include <vector>

#include "models/battle/characters/BattleCharacterBuild.h"
#include "stand-in/Namespace.h"

namespace Havrel {
class IDatabaseService;
struct GuildRaidBossProgressionData;
struct Mission;
}  // namespace Havrel

namespace StandIn {

/// What battles have come to on average.
struct Rehearsal {
    Rehearsal& operator+=(const Rehearsal& other);
    Rehearsal operator/(double count) const;

    double Won = 0;
    double ThreeStars = 0;
    double Moves = 0;
};

using Team = std::vector<BattleCharacterBuild>;

/// What players see of both sides before a battle.
int PowerOf(const Team& team);
int EnemyPowerOf(const IDatabaseService& design, const Mission& mission);

/// Has each team fight that often, on autoplay. The same battles come out the same each time.
Rehearsal Rehearse(const IDatabaseService& design, const Mission& mission, std::span<const Team> teams,
                   int battlesEach);

/// How much damage an attack on that tier does on average before the team falls. What is too much for the
/// tier goes to those after it. All bosses fight in the common way.
double RehearseRaid(const IDatabaseService& design,
                    const std::shared_ptr<const GuildRaidBossProgressionData>& raid, int tier,
                    std::span<const Team> teams);

}  // namespace StandIn
