#pragma once

#include "stand-in/balance/Campaign.h"
#include "stand-in/balance/Chores.h"
#include "stand-in/balance/Rehearsal.h"

namespace Havrel {
struct BattleEndRequest;
struct BattleStartRequest;
struct MissionEvent;
}  // namespace Havrel

namespace StandIn {

/// A player without a client and without money, who has half an hour each evening. He fights on autoplay with
/// the team that he began with: first the next mission of the campaign, then what events and incidents offer,
/// then what he has won before. The stand-in keeps his books.
class Career {
public:
    Career(StandIn::World& world, std::int64_t account);

    /// By the wall clock, which has to be another day each time.
    void PlayEvening();

    /// What became of a mission that he has tried.
    struct Trial {
        int Evening = 0;  // the first, from 1
        int Level = 0;
        StandIn::Team Team;
        ChoiceDifficulty Difficulty;
        int Battles = 0;
        int Won = 0;
        int DefeatsBefore = 0;  // the first win
        int WonOnEvening = 0;   // 0 for never
    };
    const OrderedDictionary<std::string, Trial>& Trials() const noexcept { return _trials; }

    /// How he stands at its end.
    struct Evening {
        int Level = 0;
        StandIn::Team Team;
        int Battles = 0;
        int Defeats = 0;
        int Minutes = 0;
        int MissionsWon = 0;  // of the campaign's road
    };
    const std::vector<Evening>& Evenings() const noexcept { return _evenings; }

    StandIn::Team Team();

private:
    /// A battle that he may fight now.
    struct Bout {
        std::string MissionUid;
        std::shared_ptr<const Mission> Content;
        std::shared_ptr<const BattleStartRequest> Start;
        std::shared_ptr<BattleEndRequest> End;
        ChoiceDifficulty Difficulty{};
    };

    // Each does one thing, and tells whether there was any.
    bool Advance();
    bool PlayBesideTheRoad();
    bool PlayEvents();
    bool PlayEvent(const MissionEvent& event);
    bool PlayIncidents();
    bool Repeat();

    Bout OnMap(const CampaignMission& mission, ChoiceDifficulty difficulty = {}) const;
    /// False when he can't, or has lost it too often to try again before he is stronger.
    bool Fight(const Bout& bout);
    /// Once an evening, when he has less than he needs.
    bool BuyEnergy(int needed);

    Chores _chores;
    const std::vector<CampaignMission> _missions;
    const std::shared_ptr<BattleDesign> _battleDesign;
    std::size_t _next = 0;  // mission of the road

    OrderedDictionary<std::string, Trial> _trials;
    std::vector<Evening> _evenings;
    int _battles = 0;
    double _secondsLeft = 0;
    /// What he has lost since his team had that power.
    struct Setback {
        int Power = 0;
        int Defeats = 0;
    };
    OrderedDictionary<std::string, Setback> _setbacks;
    OrderedDictionary<std::string, int> _repeats;
    bool _hasBoughtEnergy = false;
};

/// A player with a world of his own, so that several can live at once.
struct Life {
    Life(const GameContent& content, int seed);

    StandIn::World World;
    StandIn::Career Career;
};

}  // namespace StandIn
