/*
 * Adds a small turn to the object's rotation each frame, scaled by the frame time to keep the pace
 * even.
 */
#pragma once

#include "engine/graphics/Image.h"
#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"

namespace Havrel {

/// Keeps the image of its object turning, anticlockwise.
class RotateImageUI : public Component {
public:
    // Full turns, not degrees: 0.5 takes two seconds for a round, and a negative value turns
    // clockwise.
    float RotationPerSeconds = 1;

    void OnStarted() override { _image = GetGameObject()->GetComponent<Image>(); }

    void OnUpdate() override {
        if (!_image) return;
        const Quaternion turn = Quaternion::Euler({0, 0, Time::FrameTime() * RotationPerSeconds * 360});
        GetTransform()->SetLocalRotation(GetTransform()->LocalRotation() * turn);
    }

private:
    Ref<Image> _image;
};

}  // namespace Havrel
