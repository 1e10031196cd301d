/*
 * Keeps the order in which the heroes stand and brings the members of a synergy group next to each
 * other. Merge moves joiners towards the anchor, nearest first, and Repair repeats such moves for
 * all members while the group is still split.
 */
#include "battle/rules/turns/PortraitOrder.h"

#include <algorithm>
#include <cstdlib>

#include "models/battle/teams/SynergyGroupModel.h"

namespace Havrel::Rules {

// A hero without a slot gets the number of slots, so Sort puts it last.
int PortraitOrder::SlotOf(const Character* hero) const noexcept {
    return static_cast<int>(std::ranges::find(_slots, hero) - _slots.begin());
}

void PortraitOrder::Sort(Characters& heroes) const {
    std::ranges::stable_sort(heroes, {}, [&](const Character* hero) { return SlotOf(hero); });
}

void PortraitOrder::Replace(const Character& old, Character& successor) {
    std::ranges::replace(_slots, &old, &successor);
}

void PortraitOrder::Merge(const SynergyGroupModel& group, Characters joiners) {
    const int anchor = SlotOf(group.Anchor);
    std::ranges::stable_sort(joiners, {},
                             [&](const Character* hero) { return std::abs(SlotOf(hero) - anchor); });
    for (const Character* const joiner : joiners)
        MoveToSynergy(joiner, group);
    Repair(group);
}

void PortraitOrder::Repair(const SynergyGroupModel& group) {
    // The number of slots bounds the passes, so the loop ends even if the group doesn't close up.
    for (std::size_t pass = 0; pass < _slots.size() && !StandTogether(group); ++pass) {
        for (const Character* const member : group.Members())
            MoveToSynergy(member, group);
    }
}

bool PortraitOrder::StandTogether(const SynergyGroupModel& group) const {
    const auto isMember = [&](const Character* hero) { return group.Contains(*hero); };
    const auto first = std::ranges::find_if(_slots, isMember);
    // Looks for a member behind the first unbroken run. Without any member the result is true.
    return std::none_of(std::find_if_not(first, _slots.end(), isMember), _slots.end(), isMember);
}

/// It moves towards the anchor until it meets a member.
void PortraitOrder::MoveToSynergy(const Character* hero, const SynergyGroupModel& group) {
    // Hero and anchor must both have a slot. With members A and B and A as anchor, A x y B becomes
    // A B x y.
    int slot = SlotOf(hero);
    const int anchor = SlotOf(group.Anchor);
    const int step = anchor > slot ? 1 : -1;
    for (; slot != anchor && !group.Contains(*_slots[slot + step]); slot += step)
        std::swap(_slots[slot], _slots[slot + step]);
}

}  // namespace Havrel::Rules
