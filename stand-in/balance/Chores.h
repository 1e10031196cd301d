#pragma once

#include <memory>

#include "stand-in/world/World.h"

namespace StandIn {

/// What a player does between battles, by the commands that his client would send: he takes what waits for
/// him, and spends it on his team. He pays no money.
class Chores {
public:
    Chores(StandIn::World& world, std::int64_t account) : _world(world), _account(account) {}

    /// As his client starts: the quests of the day, the energy that has come back, the daily reward.
    void BeginEvening();
    /// Levels, quests, events, the pass and the goals of chapters.
    void TakeAll();
    /// Trains and equips the team that he began with until nothing more can be had. Then he summons, and buys
    /// what doesn't cost gems, for which he has better use.
    void SpendAll();

    /// Whether the stand-in has accepted it.
    template <class Request>
    bool Send(const Request& request) {
        try {
            _world.Run(_account, [&](Call& call) { _world.Commands.CarryOut(call, request); });
            return true;
        } catch (const Refusal&) {
            return false;
        }
    }
    /// Of a command whose requests are of several kinds, such as the start of a battle.
    template <DataRecord Request>
    bool Send(const std::shared_ptr<const Request>& request) {
        return Send(CommandOf<Request>::Name, TirroSerializerInterop::WriteJson(request));
    }
    template <class Work>
    auto Run(Work work) {
        return _world.Run(_account, std::move(work));
    }

private:
    bool Send(std::string_view command, std::string_view json);
    void TakeQuests();
    void TakePass();
    void TakeGoalsOfChapters();
    bool ImproveTeam();
    bool Summon();
    bool Buy();

    StandIn::World& _world;
    std::int64_t _account;
};

}  // namespace StandIn
