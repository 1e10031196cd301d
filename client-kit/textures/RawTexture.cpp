/*
 * Turns a loaded texture into plain size, format and bytes, and such a record back into a texture,
 * where sides that are too long are refused before anything is built.
 */
#include "client-kit/textures/RawTexture.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"

namespace Brannoc {

RawTexture RawTexture::Of(const Texture& texture) {
    const auto data = texture.RawData();
    // The bytes are copied, so the record doesn't depend on the texture afterwards.
    return {static_cast<std::uint32_t>(texture.Width()), static_cast<std::uint32_t>(texture.Height()),
            texture.Format(), std::string(data.begin(), data.end())};
}

std::shared_ptr<Texture> RawTexture::Create(bool mipChain, bool linear, std::string name) const {
    // Compared before the casts to `int`, since a width of 4294967295 would come out of them as
    // -1.
    if (Width > Texture::MaxSide || Height > Texture::MaxSide) {
        throw InvalidDataException(fmt::format("A texture can't be {} by {} pixels.", Width, Height));
    }
    // It takes no memory of its own until the data has been found to be enough.
    const auto texture = std::make_shared<Texture>(static_cast<int>(Width), static_cast<int>(Height), Format,
                                                   mipChain, linear);
    texture->SetName(std::move(name));
    texture->LoadRawData({reinterpret_cast<const std::uint8_t*>(Data.data()), Data.size()});
    texture->Apply();
    return texture;
}

}  // namespace Brannoc
