#pragma once

#include "game/ui/widgets/basic/ButtonComponent.h"

namespace Havrel {

/// Wins a mission without a battle. That takes all its stars, and a tap says so while some are missing.
class AutoWinButton final : public ButtonComponent {
public:
    static void Build(Builder<AutoWinButton>& ui);

    void Offer(int starsEarned, bool canWin = true) const;

private:
    void TellWhatIsMissing() const;

    /// Takes the taps on it until then.
    Wired<Button> _cover;
};

}  // namespace Havrel
