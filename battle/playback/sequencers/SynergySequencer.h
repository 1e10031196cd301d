#pragma once

#include "battle/playback/sequencers/Sequencer.h"

namespace Havrel::Playback {

/// One banner for all, then each member with its casts, and then all step back together.
class SynergySequencer final : public Sequencer {
public:
    SynergySequencer(ActionFactory& make, Sequencer* parent, const SynergyGroupModel& group)
        : Sequencer(make, parent), _group(ActionFactory::Snapshot(group)) {}

    /// The member's part, of what it has cast.
    ActionPtr AddMember(Character& member, Actions casts);
    void Finish() override;

private:
    IBattleActionProvider::Group _group;
    Characters _members;
};

}  // namespace Havrel::Playback
