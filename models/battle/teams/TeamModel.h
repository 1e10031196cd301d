#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <vector>

#include "data/ColorType.h"
#include "models/battle/characters/IBattleCharacterModel.h"

namespace Havrel {

/// One side of a battle. Its members wait unspawned, fight, fall and may be revived; each stands in one of
/// these lists, in the order in which it got there. The lists are live: abilities change them, so whoever
/// runs abilities for each member walks a copy.
class TeamModel {
public:
    using Members = std::vector<IBattleCharacterModel*>;
    using MemberList = ListPool<IBattleCharacterModel*>::List;

    TeamModel(const TeamModel&) = delete;
    TeamModel& operator=(const TeamModel&) = delete;
    virtual ~TeamModel() = default;

    /// In team order.
    const Members& All() const noexcept { return _all; }
    const Members& Unspawned() const noexcept { return _unspawned; }
    const Members& Active() const noexcept { return _active; }
    const Members& Defeated() const noexcept { return _defeated; }
    /// Those that are turning into somebody else, whatever other lists they are in.
    const Members& Transforming() const noexcept { return _transforming; }

    bool HasActive() const noexcept { return !_active.empty(); }
    bool HasUnspawned() const noexcept { return !_unspawned.empty(); }

    // These move a member on. False when it isn't where it has to come from.
    bool Spawn(IBattleCharacterModel& member);
    /// Takes its charge in any case.
    virtual bool Defeat(IBattleCharacterModel& member);
    bool Revive(IBattleCharacterModel& member);

    /// Returns where in the team it stood, for whoever takes its place.
    std::optional<std::size_t> Remove(const IBattleCharacterModel& member);
    virtual void Clear() noexcept;

    bool AddTransforming(IBattleCharacterModel& member);
    bool RemoveTransforming(const IBattleCharacterModel& member);

    // Among the active members

    MemberList GetActiveCharactersOfType(ColorType color) const;
    /// By the exact class of the effect's record. Members without health don't count.
    template <class Record>
    IBattleCharacterModel* GetActiveCharacterWithEffect() const {
        for (IBattleCharacterModel* const member : _active) {
            if (!member->Health().IsEmpty() && member->StatusEffectsModel().HasEffect<Record>())
                return member;
        }
        return nullptr;
    }
    IBattleCharacterModel* GetFirstActiveCharacterAfflictedWithTag(std::int32_t tag) const;

protected:
    TeamModel();

    // Each team takes members of its own kind. False when it is a member already; else it waits unspawned,
    // behind those that wait.
    bool AddMember(IBattleCharacterModel& member) { return InsertMemberAt(_all.size(), member); }
    bool InsertMemberAt(std::size_t index, IBattleCharacterModel& member);

private:
    Members _all;
    Members _unspawned;
    Members _active;
    Members _defeated;
    Members _transforming;
};

}  // namespace Havrel
