#pragma once

#include "battle/rules/Characters.h"

namespace Havrel {
class SynergyGroupModel;
}

namespace Havrel::Rules {

/// How the heroes stand from left to right, which is the order in which they cast together. Members of a
/// synergy gather around its anchor.
class PortraitOrder {
public:
    CharacterSpan Slots() const noexcept { return _slots; }
    void Sort(Characters& heroes) const;

    void Add(Character& hero) { _slots.push_back(&hero); }
    void Replace(const Character& old, Character& successor);

    /// The joiners are members already. Those nearest to the anchor move first.
    void Merge(const SynergyGroupModel& group, Characters joiners);
    /// Closes the gaps between the members.
    void Repair(const SynergyGroupModel& group);

private:
    int SlotOf(const Character* hero) const noexcept;
    bool StandTogether(const SynergyGroupModel& group) const;
    void MoveToSynergy(const Character* hero, const SynergyGroupModel& group);

    Characters _slots;
};

}  // namespace Havrel::Rules
