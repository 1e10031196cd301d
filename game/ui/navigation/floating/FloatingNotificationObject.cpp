/*
 * Shows one text on an overlay plate that rises and fades. `Build` makes the template and its
 * clip, `Play` activates the object and starts the clip, and `Interrupt` hides it again, whether
 * the clip has ended or a caller cuts it short.
 */
#include "game/ui/navigation/floating/FloatingNotificationObject.h"

#include "game/ui/widgets/builder/Builder.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

constexpr float ShortestSeconds = 2;
constexpr float LettersReadPerSecond = 14;

}  // namespace

void FloatingNotificationObject::Build(Builder<FloatingNotificationObject>& ui) {
    ui.AsOverlay().Cover();
    const auto plate = ui.Pill("Plate").Pad(Space::Large, Space::Medium);
    ui->_text = plate.Heading().Named("Text");
    ui->_animation = ui.Clip(ClipBuilder("Rise", ShortestSeconds)
                                 .Offset(plate, {Vector3{0, 0, 0}, Vector3{0, 260, 0}})
                                 .Alpha(plate, {1, 1, 1, 1, 0}));
}

void FloatingNotificationObject::Play(std::string text) {
    _isPlaying = true;
    GetGameObject()->SetActive(true);
    // Counted before the text is moved into the label below.
    const float reading = static_cast<float>(Utf16Length(text)) / LettersReadPerSecond;
    // A long text slows the clip so that it can be read. Up to 28 letters the speed is 1; 56
    // letters take 4 seconds to read, so it is 2 / 4 = 0.5, and the clip of 2 seconds lasts 4.
    _animation->Speed = ShortestSeconds / std::max(ShortestSeconds, reading);
    _text->SetLocalizedText(std::move(text));
    _animation->Play("Rise", {this, [this] {
                                  // An interrupted clip also ends, when this may be showing the next text
                                  // already.
                                  if (!_animation->IsPlaying()) Interrupt();
                              }});
}

void FloatingNotificationObject::Interrupt() {
    _isPlaying = false;
    GetGameObject()->SetActive(false);
}

}  // namespace Havrel
