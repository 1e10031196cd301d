#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Havrel {

/// Keeps its object turned to a camera, while it has one.
class Billboard final : public Component {
public:
    /// Of the camera to look for when it starts, if any.
    std::string CameraName;
    Ref<Transform> CameraTransform;

    /// Keeps the one so far when no camera has that name.
    void BindCameraByName(std::string_view cameraName);

private:
    void OnStarted() override;
    void OnUpdate() override;
};

}  // namespace Havrel
