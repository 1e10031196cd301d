#pragma once

#include <vector>

#include "backend/core/session/AccountInformation.h"
#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "game/services/tracking/channel/EventId.h"
#include "sdk/events/Npc.h"
#include "sdk/events/UniquePlayerItemUsage.h"

namespace Havrel {

class BattleModel;
class IBattleCharacterModel;
class ResourceModel;
class RosterCharacterModel;
class RosterModel;

/// Describes characters as analytics knows them: the player's as unique items, an opponent's as NPCs.
class CharacterItems final : public Trackable {
public:
    /// What becomes of a team member whom the roster doesn't have.
    enum class Strangers { Describe, Skip };

    CharacterItems(Ref<OvrinNet::AccountInformation> account, Ref<ResourceModel> resources,
                   Ref<RosterModel> roster)
        : _account(std::move(account)), _resources(std::move(resources)), _roster(std::move(roster)) {}

    static Tracked::UUID CreateUuidFromPlayerAndCharacterId(std::string_view characterUid,
                                                            std::int64_t accountId);

    Tracked::UniquePlayerItem CreateUniquePlayerItemFromRosterCharacterModel(
        const RosterCharacterModel& character) const;
    Tracked::UniquePlayerItem CreateUniquePlayerItemFromBattleCharacterModel(
        const IBattleCharacterModel& character) const;
    Tracked::Npc CreateNpcFromBattleCharacterModel(const IBattleCharacterModel& character) const;

    /// The player's team, each with his figures of this battle.
    std::vector<Tracked::UniquePlayerItemUsage> CreateUniquePlayerItemUsageList(const BattleModel& battle,
                                                                                Strangers strangers) const;
    std::vector<Tracked::UniquePlayerItem> Recruited() const;
    /// Goes by the first member whom the roster knows.
    bool HasGuestCharacter(const BattleModel& battle) const;

private:
    const Ref<OvrinNet::AccountInformation> _account;
    const Ref<ResourceModel> _resources;
    const Ref<RosterModel> _roster;
};

}  // namespace Havrel
