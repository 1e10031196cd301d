#pragma once

#include <optional>

#include "battle/playback/MasterSequencer.h"
#include "battle/playback/sequencers/Sequencer.h"
#include "battle/rules/listening/BattleScope.h"

namespace Havrel::Playback {

/// The outermost scope. It hands one root action to the master sequencer.
class CommandSequencer final : public Sequencer {
public:
    CommandSequencer(ActionFactory& make, MasterSequencer& master, const Scopes::Command& command) noexcept
        : Sequencer(make, nullptr), _master(master), _kind(command.Of) {}

    /// From here on the board only stays locked for what blocks it.
    void BeginPostBoardActions() { _postBoardBegin = _actions.size(); }
    void SetOutcome(bool isWon) { _isWon = isWon; }

    void Finish() override;

private:
    ActionPtr LockedWhileTheBoardIsBusy();
    ActionPtr WithOutcome(ActionPtr root);

    MasterSequencer& _master;
    const Scopes::Command::Kind _kind;
    std::optional<std::size_t> _postBoardBegin;
    std::optional<bool> _isWon;
};

}  // namespace Havrel::Playback
