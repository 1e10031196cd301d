/*
 * Paints each recipe to pixels, lays the later ones over the first, encodes the result in ASTC
 * blocks of 4 by 4 pixels and puts a PVR header before them. The list must hold at least one
 * recipe, for the first is read unconditionally.
 */
#include "stand-in/game/PaintPvr.h"

#include <algorithm>

#include "engine/art/PaintSprite.h"
#include "engine/textures/Astc.h"
#include "engine/textures/Sprite.h"
#include "engine/textures/Texture.h"
#include "stand-in/Namespace.h"

namespace StandIn {
namespace {

struct Layer {
    explicit Layer(const std::string& recipe) {
        const auto texture = PaintSprite(recipe)->GetTexture();
        Width = texture->Width();
        Height = texture->Height();
        Pixels = texture->GetPixels();
    }

    int Width;
    int Height;
    std::vector<Color32> Pixels;
};

Color32 Over(Color32 front, Color32 back) {
    // What the front lets through of the back. Alpha 128 over an opaque back leaves 127 for the
    // back, so a colour of 200 over 100 gives 150.
    const int behind = back.A * (255 - front.A) / 255;
    const int alpha = front.A + behind;
    // Both are fully transparent here, and mix would divide by zero.
    if (alpha == 0) return back;
    const auto mix = [&](int near, int far) {
        return static_cast<std::uint8_t>((near * front.A + far * behind) / alpha);
    };
    return {mix(front.R, back.R), mix(front.G, back.G), mix(front.B, back.B),
            static_cast<std::uint8_t>(alpha)};
}

void LayOn(Layer& picture, const Layer& layer, int left) {
    const int bottom = (picture.Height - layer.Height) / 2;
    // Clips the layer to the picture: one that is 20 rows taller has a bottom of -10, so its rows
    // are read from 10 on.
    for (int y = std::max(0, -bottom); y < std::min(layer.Height, picture.Height - bottom); ++y) {
        for (int x = std::max(0, -left); x < std::min(layer.Width, picture.Width - left); ++x) {
            Color32& pixel = picture.Pixels[(bottom + y) * picture.Width + left + x];
            pixel = Over(layer.Pixels[y * layer.Width + x], pixel);
        }
    }
}

std::string HeaderOf(const Layer& picture) {
    constexpr int Version = 0x03525650;
    constexpr int Astc4X4 = 27;
    // Then flags, the format's two words, colour space, type of channel, height, width, depth, surfaces,
    // faces, levels and the size of the metadata.
    std::string header;
    // Each word goes out lowest byte first, whatever the machine's own order: 13 words, 52 bytes.
    for (const int word : {Version, 0, Astc4X4, 0, 0, 0, picture.Height, picture.Width, 1, 1, 1, 1, 0}) {
        for (int shift = 0; shift < 32; shift += 8)
            header += static_cast<char>(word >> shift);
    }
    return header;
}

}  // namespace

std::string PaintPvr(std::span<const std::string> recipes) {
    Layer picture(recipes.front());
    // Leaves a margin of 1/32 at the right. In a picture 1024 wide, a layer of 100 begins at 992 -
    // 100 = 892, and the next ends there.
    int left = picture.Width - picture.Width / 32;
    for (const std::string& recipe : recipes.subspan(1)) {
        const Layer layer(recipe);
        LayOn(picture, layer, left -= layer.Width);
    }
    const auto blocks = EncodeAstc(picture.Pixels, picture.Width, picture.Height, TextureFormat::Astc4X4);
    return HeaderOf(picture).append(blocks.begin(), blocks.end());
}

}  // namespace StandIn
