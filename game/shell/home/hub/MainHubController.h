#pragma once

#include <optional>
#include <string>

#include "game/services/app-core/contexts/Context.h"
#include "game/shell/home/hub/MainHubScene.h"

namespace Havrel {

/// Dresses the town, lets the player into those buildings whose features are open, and says why the others
/// are not.
class MainHubController final : public Trackable {
public:
    /// There may be no event.
    MainHubController(Ref<Context> context, Ref<MainHubScene> scene,
                      std::shared_ptr<const MainHubEvent> hubEvent);

    /// With the intro, the first time in a run.
    void Begin();
    void OnEnteringMainHub();
    /// A screen over it has closed.
    void OnReturned() {
        if (!_isIntroPlaying) HandleMainHubEnter();
    }

private:
    void DressForEvent();
    void SetupShowcase();
    void SetupButtons() const;
    void UpdateNotificationBlips() const;
    void OnIntroAnimationEnd();
    void OnPaused(bool isPaused) const;

    void OnAccessPointPressed(AccessPoint point) const;
    void GoToCharacterManagement(const std::string& characterUid) const;

    /// Points the tutorial at the building that its step is about.
    void HandleMainHubEnter();
    void PointAt(AccessPoint point) const;
    Routine FocusAndPointAt(AccessPoint point);

    const Ref<Context> _context;
    const Ref<MainHubScene> _scene;
    const std::shared_ptr<const MainHubEvent> _event;
    bool _isIntroPlaying = false;
};

}  // namespace Havrel
