#pragma once

#include <memory>
#include <vector>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "engine/cameras/Camera.h"
#include "engine/loop/Coroutine.h"
#include "engine/ui/RectTransform.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class CinematicPrefab;
struct CinematicData;

/// Plays a cinematic of the design in place of all that the cameras show.
class CinematicView final : public PopupViewBase {
public:
    static void Build(Builder<CinematicView>& ui);

    /// The callback runs once, also when the cinematic can't be loaded.
    void Initialize(const CinematicData& cinematic, Handler<> onVideoCompleteCallback);
    void OnSkipButtonClicked() { OnVideoComplete(); }

private:
    static constexpr float SecondsUntilStuck = 6;

    Routine DoLeaveView() override;
    Routine Run(GameObjectBundledRef asset);
    void StartCinematic();
    void OnVideoComplete();
    void TakeDown();

    Wired<RectTransform> _contentTransform;
    Ref<CinematicPrefab> _currentPrefab;
    NotCloned<Handler<>> _onVideoCompleteCallback;
    NotCloned<std::shared_ptr<Coroutine>> _running;
    std::vector<Ref<Camera>> _enabledCameras;
};

}  // namespace Havrel
