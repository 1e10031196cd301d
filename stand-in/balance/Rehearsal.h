#pragma once

#include <memory>
#include <span>
#include <vector>

#include "battle/rules/BattleSetup.h"
#include "stand-in/Namespace.h"

namespace Havrel {
class BattleDesign;
class BattleModel;
class IDatabaseService;
struct GuildRaidBossProgressionData;
struct Mission;
}  // namespace Havrel

namespace StandIn {

using Team = std::vector<BattleCharacterBuild>;

/// What the enemies of a choice are multiplied with. All others have the levels of their mission.
using ChoiceDifficulty = std::optional<double>;

/// The mission's battle for that team, as a client would begin it.
BattleSetup SetUp(const IDatabaseService& design, const Mission& mission, const Team& team,
                  ChoiceDifficulty difficulty = {});
/// Fights it on autoplay. One that takes too long ends without results.
std::shared_ptr<const BattleModel> Autoplay(const std::shared_ptr<BattleDesign>& design, BattleSetup setup);

/// What players see of both sides before a battle.
int PowerOf(const Team& team);
int EnemyPowerOf(const IDatabaseService& design, const Mission& mission);

/// What battles have come to on average.
struct Rehearsal {
    Rehearsal& operator+=(const Rehearsal& other);
    Rehearsal operator/(double count) const;

    double Won = 0;
    double ThreeStars = 0;
    double Moves = 0;
};

/// Has each team fight that often. The same battles come out the same each time.
Rehearsal Rehearse(const IDatabaseService& design, const Mission& mission, std::span<const Team> teams,
                   int battlesEach, ChoiceDifficulty difficulty = {});

/// How much damage an attack on that tier does on average before the team falls. What is too much for the
/// tier goes to those after it. All bosses fight in the common way.
double RehearseRaid(const IDatabaseService& design,
                    const std::shared_ptr<const GuildRaidBossProgressionData>& raid, int tier,
                    std::span<const Team> teams);

}  // namespace StandIn
