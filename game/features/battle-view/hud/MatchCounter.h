#pragma once

#include <string>

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

/// How many moves are left, as a plain number. It is hidden until it has one.
class MatchCounter final : public Component {
public:
    static void Build(Builder<MatchCounter>& ui) { ui->_matchesLeftTxt = ui.AsOverlay().Hidden().Number(); }

    void UpdateMatchesLeft(int count) const {
        _matchesLeftTxt->SetText(std::to_string(count));
        GetGameObject()->SetActive(true);
    }

private:
    Wired<Label> _matchesLeftTxt;
};

}  // namespace Havrel
