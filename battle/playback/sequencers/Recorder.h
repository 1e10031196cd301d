#pragma once

#include "battle/playback/MasterSequencer.h"
#include "battle/playback/sequencers/Sequencer.h"
#include "battle/rules/listening/IBattleListener.h"

namespace Havrel::Playback {

/// Listens to the rules. It opens a sequencer for each scope, and brings each fact to the one that it
/// concerns.
class Recorder final : public IBattleListener {
public:
    Recorder(ActionFactory& make, MasterSequencer& master) noexcept : _make(make), _master(master) {}

    void On(const BattleFact& fact) override;
    void Begin(const BattleScope& scope) override;
    void End() override;

private:
    struct Opener;
    struct Teller;

    Sequencer& Top() const noexcept { return *_open.back(); }
    /// Null when none of that kind is open.
    template <class Kind>
    Kind* Innermost() const noexcept {
        for (auto each = _open.rbegin(); each != _open.rend(); ++each) {
            if (auto* const found = dynamic_cast<Kind*>(each->get())) return found;
        }
        return nullptr;
    }

    ActionFactory& _make;
    MasterSequencer& _master;
    std::vector<std::unique_ptr<Sequencer>> _open;
};

}  // namespace Havrel::Playback
