/*
 * Looks up a camera by name at the start, if a name is given, and turns the object to its position
 * on each update.
 */
#include "game/services/graphics/scene/Billboard.h"

#include "engine/cameras/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"

namespace Havrel {

void Billboard::BindCameraByName(std::string_view cameraName) {
    for (const Camera* const camera : Camera::AllEnabled()) {
        // The search goes on after a match, so the last of several namesakes wins.
        if (camera->GetGameObject()->Name() == cameraName) CameraTransform = camera->GetTransform();
    }
}

void Billboard::OnStarted() {
    if (!CameraName.empty()) BindCameraByName(CameraName);
}

void Billboard::OnUpdate() {
    if (CameraTransform) GetTransform()->LookAt(CameraTransform->Position());
}

}  // namespace Havrel
