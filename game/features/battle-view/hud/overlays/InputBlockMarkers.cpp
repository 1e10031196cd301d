/*
 * Blinks a lock where a touch was refused. Build makes a fixed pool of hidden markers, and a
 * marker's active flag doubles as its "in use" flag: showing one takes it from the pool, and the
 * end of its clip gives it back.
 */
#include "game/features/battle-view/hud/overlays/InputBlockMarkers.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void InputBlockMarkers::Build(Builder<InputBlockMarkers>& ui) {
    for (int i = 0; i < MaxFingerInputBlock; ++i) {
        const auto marker = ui.Icon("shape circle fill=#FF6B72,#C21F3C icon=lock")
                                .Named("Blocked")
                                .Pin(Align::Center, Align::Center);
        ui->_markers.push_back(
            marker.Hidden().Clip(ClipBuilder("Blink", 0.5f)
                                     .Scale(marker, {0.4f, 1}, {.To = 0.15f, .Ease = Ease::OutBack})
                                     .Alpha(marker, {1, 0}, {.From = 0.3f})));
    }
}

void InputBlockMarkers::ShowInputBlockedAtPosition(Vector2 position) const {
    const auto idle = std::ranges::find_if(_markers, [](const auto& marker) { return !marker->IsActive(); });
    // A fourth touch within the half second that three markers blink is dropped.
    if (idle == _markers.end()) return;
    const Ref<ClipPlayer> marker = *idle;
    // Falls back to the local origin if the screen point can't be converted.
    const Vector2 place = GetRectTransform()->ScreenToLocal(position).value_or(Vector2{});
    marker->GetTransform()->SetLocalPosition({place.X, place.Y, 0});
    Activate(marker);
    // The callback holds its own reference to the marker it has to hide.
    marker->Play("Blink", {this, [marker] { Activate(marker, false); }});
}

}  // namespace Havrel
