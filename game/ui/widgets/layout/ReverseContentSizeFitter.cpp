/*
 * After a fit, walks up through the parents that have a fitter and rebuilds one per frame,
 * stopping at the first parent without one.
 */
#include "game/ui/widgets/layout/ReverseContentSizeFitter.h"

#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace Havrel {

void ReverseContentSizeFitter::Fit(Axis axis) {
    ContentSizeFitter::Fit(axis);
    // Fits that arrive during a walk, or in the frame in which it ended, start no second one.
    if (!_isExecuting && _lastFrameExecuted != Time::FrameCount()) StartCoroutine(RebuildUpwards());
}

void ReverseContentSizeFitter::OnDisabled() {
    ContentSizeFitter::OnDisabled();
    _isExecuting = false;
}

Routine ReverseContentSizeFitter::RebuildUpwards() {
    _isExecuting = true;
    Ref<RectTransform> above = GetRectTransform()->ParentRect();
    while (above && above->GetGameObject()->GetComponent<ContentSizeFitter>()) {
        co_yield NextFrame;
        // The parent may have been destroyed during the wait.
        if (!above) break;
        Layout::RebuildNow(*above);
        above = above->ParentRect();
    }
    _isExecuting = false;
    _lastFrameExecuted = Time::FrameCount();
}

}  // namespace Havrel
