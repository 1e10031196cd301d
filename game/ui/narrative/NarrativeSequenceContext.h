#pragma once

#include <optional>

#include "data/DataReference.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/tutorial/NarrativeSequenceModel.h"

namespace Ostrel {
class Camera;
}

namespace Havrel {

class NarrativeSequenceScene;
class NarrativeSequenceView;
class NavigationManager;

/// Plays one dialogue scene, and closes itself at its end.
class NarrativeSequenceContext final : public Context {
public:
    explicit NarrativeSequenceContext(Context& parent);
    ~NarrativeSequenceContext() override;

    static void Preload(NavigationManager& navigation);

    /// They run in this order, once the player has seen or skipped the scene.
    void AddSequenceDoneAction(Handler<> action) { _sequenceDoneAction += std::move(action); }
    /// Ends with the first line on screen. A scene that can't be played counts as seen.
    Routine GoToNarrativeSequence(DataReference sequence,
                                  std::optional<NarrativeSequenceTrackingMissionPayload> payload,
                                  bool inBattle);
    void OnNarrativeSequenceDone();

    Routine LoadContext() override;
    const Ref<NarrativeSequenceScene>& Scene() const noexcept { return _narrativeSequenceScene; }

    /// Through which a scene inside a battle is seen.
    Ref<Camera> BattleCamera;

private:
    void LiftLoadingScreen();
    void OnContextDispose() override;

    Ref<NarrativeSequenceView> _narrativeSequenceView;
    Ref<NarrativeSequenceScene> _narrativeSequenceScene;
    Event<> _sequenceDoneAction;
    bool _selfDispose = false;
    bool _inPreBattle = false;
    bool _hidesTopBar = false;
    bool _isBattleNarrativeSequence = false;
};

}  // namespace Havrel
