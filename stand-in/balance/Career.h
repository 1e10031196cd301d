#pragma once

#include "stand-in/balance/Campaign.h"
#include "stand-in/balance/Rehearsal.h"
#include "stand-in/world/World.h"

namespace StandIn {

/// A player who goes through the campaign without a client. He gets what the content pays, and spends it on
/// the team that he began with, at its prices and by the stand-in's rules. Quests, events, summons and the
/// shop are left for others.
class Career {
public:
    /// A new account.
    explicit Career(StandIn::World& world);

    /// Whether he has the level that it asks for.
    bool MayPlay(const CampaignMission& mission);
    /// Pays him for the mission, and for the levels and stars that it has brought.
    void Win(const CampaignMission& mission, int stars);
    /// Trains and equips his team until nothing more can be had.
    void SpendAll();

    int Level();
    StandIn::Team Team();

private:
    /// Whether the stand-in has accepted it.
    template <class Request>
    bool Send(const Request& request);

    StandIn::World& _world;
    std::int64_t _account;
};

/// Several players, as no two get quite the same. They have a world of their own.
class Careers {
public:
    Careers(const GameContent& content, int count);

    bool MayPlay(const CampaignMission& mission) { return _careers.front().MayPlay(mission); }
    void Win(const CampaignMission& mission, int stars);
    void SpendAll();
    int Level() { return _careers.front().Level(); }
    std::vector<Team> Teams();

private:
    World _world;
    std::vector<Career> _careers;
};

}  // namespace StandIn
