#pragma once

#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class IBattleDataWrapper;
class IDatabaseService;

/// Lists what a battle asks of the player.
class BattleObjectivesSection final : public Component {
public:
    static void Build(Builder<BattleObjectivesSection>& ui);

    void Init(const IBattleDataWrapper& battle, const IDatabaseService& database);
    bool HasContent() const { return !_lines->Text().empty(); }
    void Reset() const { _lines->SetText({}); }

private:
    Wired<Label> _lines;
};

}  // namespace Havrel
