#pragma once

#include "battle/playback/sequencers/ActionFactory.h"

namespace Havrel::Playback {

class AbilitySequencer;

/// Collects what happens within one scope of the rules, and makes one action of it for the scope around.
class Sequencer {
public:
    enum class Change { Damage, Healing, Armor, Charge };
    using Changes = std::vector<std::pair<const Character*, Change>>;

    Sequencer(ActionFactory& make, Sequencer* parent) noexcept : _make(make), _parent(parent) {}
    Sequencer(const Sequencer&) = delete;
    Sequencer& operator=(const Sequencer&) = delete;
    virtual ~Sequencer() = default;

    /// Null is ignored.
    virtual void Add(ActionPtr action) {
        if (action) _actions.push_back(std::move(action));
    }
    /// Unless the scope knows better, it is shown as a basic attack, with what it has set off behind it.
    virtual void AddHit(const DamageInfo& attack, ActionPtr reactions);
    virtual void AddDefeat(Character&, ActionPtr defeat) { Add(std::move(defeat)); }
    /// All that one effect has done, with what it changes on whom.
    virtual void AddEffect(ActionPtr action, Changes) { Add(std::move(action)); }

    /// The cast that triggers and changes of status within this scope are shown with, if any.
    virtual AbilitySequencer* Cast() noexcept { return nullptr; }

    /// The scope has ended.
    virtual void Finish() = 0;

protected:
    ActionFactory& _make;
    Sequencer* const _parent;
    Actions _actions;
};

/// For scopes that only say how their actions are joined.
class GroupSequencer final : public Sequencer {
public:
    using Join = std::function<ActionPtr(Actions)>;

    GroupSequencer(ActionFactory& make, Sequencer* parent, Join join) noexcept
        : Sequencer(make, parent), _join(std::move(join)) {}

    void Finish() override { _parent->Add(_join(std::move(_actions))); }

private:
    Join _join;
};

class HitSequencer final : public Sequencer {
public:
    HitSequencer(ActionFactory& make, Sequencer* parent, const DamageInfo& attack) noexcept
        : Sequencer(make, parent), _attack(attack) {}

    AbilitySequencer* Cast() noexcept override { return _parent->Cast(); }
    void Finish() override {
        _parent->AddHit(ActionFactory::AsItStands(_attack), Parallel(std::move(_actions)));
    }

private:
    const DamageInfo& _attack;
};

class DefeatSequencer final : public Sequencer {
public:
    DefeatSequencer(ActionFactory& make, Sequencer* parent, Character& defeated) noexcept
        : Sequencer(make, parent), _defeated(defeated) {}

    AbilitySequencer* Cast() noexcept override { return _parent->Cast(); }
    void Finish() override;

private:
    Character& _defeated;
};

}  // namespace Havrel::Playback
