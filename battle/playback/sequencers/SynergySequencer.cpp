/*
 * Shows a synergy cast as one action: AddMember builds a member's part and notes the member, and
 * Finish sets the shared banner before the parts and the cooldowns after them. Members have to be
 * added before Finish, which reads their list.
 */
#include "battle/playback/sequencers/SynergySequencer.h"

namespace Havrel::Playback {

using Provider = IBattleActionProvider;

ActionPtr SynergySequencer::AddMember(Character& member, Actions casts) {
    _members.push_back(&member);
    // The part is returned, not added to this scope. Its -1 takes back one of the count Finish
    // raises first: three members give +3, then -1 three times.
    return Parallel({_make.Show(PrepareAbilityForCharacterAction{&member}), _make.UpdateSpecial(member),
                     Parallel(std::move(casts)), _make.Call(&Provider::ModifyMoodCount, -1)});
}

void SynergySequencer::Finish() {
    Actions cooldowns;
    for (Character* const member : _members)
        cooldowns.push_back(_make.Show(PostAbilityForCharacterAction{member}));
    _parent->Add(Sequential({_make.Call(&Provider::ModifyMoodCount, static_cast<int>(_members.size())),
                             _make.Call(&Provider::PlaySynergyCastFeedback, _group),
                             _make.Call(&Provider::PlayPowerMoveBanner, _members, nullptr),
                             Sequential(std::move(_actions)), Parallel(std::move(cooldowns))}));
}

}  // namespace Havrel::Playback
