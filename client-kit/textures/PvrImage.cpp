/*
 * Checks that a body is a PVR container, makes a texture of it and wraps that whole texture in a
 * named sprite.
 */
#include "client-kit/textures/PvrImage.h"

#include "client-kit/textures/PvrRuntimeUtils.h"

namespace Brannoc {

std::shared_ptr<Sprite> SpriteOfPvr(std::string_view body, const std::string& name) {
    // A body of fewer than four bytes already throws in this check, as its version can't be read.
    if (!PvrRuntimeUtils::IsRawDataPvr(body)) throw InvalidDataException("This is no PVR container.");
    const auto texture = PvrRuntimeUtils::ReadRawData(body).Create(false, false, name);
    Sprite::Settings settings;
    settings.Pivot = {0, 0};
    const auto sprite =
        std::make_shared<Sprite>(texture, Rect{0, 0, texture->Size().X, texture->Size().Y}, settings);
    sprite->SetName(name);
    return sprite;
}

}  // namespace Brannoc
