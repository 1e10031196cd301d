#pragma once

#include "game/shell/debug/cheats/CheatsPanel.h"

namespace Havrel {

class Context;

/// The campaign, and what has no panel of its own.
class CheatsLivingWorldPanel final : public CheatsPanel {
public:
    static void Build(Builder<CheatsLivingWorldPanel>& ui);

    /// The choice missions are those of the location where the player is now.
    void Initialize(Context& binder) const;

private:
    void OnSpawnChoiceMissionPressed();
    void OnPlayCinematicPressed();
    void OnSimulateExceptionPressed();

    Wired<Dropdown> _cinematicDropdown;
    Wired<Dropdown> _choiceMissionDropdown;
};

}  // namespace Havrel
