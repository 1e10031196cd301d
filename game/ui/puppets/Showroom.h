#pragma once

#include <string_view>

#include "engine/animation/ControllerBuilder.h"
#include "engine/cameras/Camera.h"
#include "game/ui/puppets/PuppetStage.h"
#include "game/ui/widgets/builder/Node.h"

namespace Havrel {

/// A scene that shows one puppet, through a camera of its own.
class Showroom : public Component {
public:
    Ostrel::Camera& Camera() const { return *_camera; }
    /// Whether the puppet stands there.
    bool IsSetup() const { return static_cast<bool>(_stage->Puppet()); }

    void OnCreated() override;
    void OnUpdate() override;

protected:
    /// The camera hangs on the child "Dolly", which clips move. The puppet's feet are that far above the
    /// screen's middle, where a screen is nine units high.
    static void BuildRoom(const Builder<Showroom>& ui, std::string_view backdrop, float floor);
    /// Moves the camera close at the trigger "in", and back at "out".
    static ControllerBuilder BeautyShotZoom(const Node& room);

    Wired<Ostrel::Camera> _camera;
    Wired<PuppetStage> _stage;

private:
    void FitToScreen();

    Vector3 _cameraPlace;
    Vector2 _fittedTo;
};

}  // namespace Havrel
