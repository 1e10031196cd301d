#pragma once

#include "data/DataReference.h"
#include "data/SpeechBubbleTrigger.h"
#include "game/features/battle-view/board/ProjectileLayer.h"
#include "game/features/battle-view/effects/SpecialEffectLayer.h"
#include "game/features/battle-view/hud/BattleView.h"
#include "game/features/battle-view/stage/BattleScene.h"

namespace Havrel {

/// All that one battle is shown on. Battle, view and scene outlast it.
struct BattleScreen : Trackable {
    BattleScreen(const BattleController& battle, BattleView& view, BattleScene& scene);

    const BattleModel& Model() const { return View.Model(); }
    /// The marker goes to whom the player has singled out, in grey while that has no effect.
    void UpdateTargetFocus() const;

    const BattleController& Battle;
    BattleView& View;
    BattleScene& Scene;
    SpecialEffectLayer Effects;
    ProjectileLayer Projectiles;

    // What whoever runs the battle may add.

    /// For raid bosses.
    Ref<IServiceProvider> Services;
    /// A power move has become ready or has been cast: its bubbles are to be queued now.
    Event<SpeechBubbleTrigger, IBattleCharacterModel*> SpeechTriggered;
    /// Ends when the dialogue is over and the battle's view is back. Without it dialogues are passed over.
    std::function<Routine(const DataReference& sequence)> PlayNarrativeSequence;
};

/// Steps them side by side, each with the routines that it yields, until all have ended. Any may be empty.
Routine Together(std::vector<Routine> routines);

}  // namespace Havrel
