/*
 * Keeps a picture in two forms, bytes in the texture's format and bitmaps to draw, and makes one
 * from the other on demand. Writes go into the bytes, and bitmaps made earlier stay as they are
 * until Apply drops them and the next Shown builds new ones. Show works the other way: it puts in
 * a bitmap and drops the bytes. Both forms are mutable, so const readers such as GetPixels can
 * fill them.
 */
#include "engine/textures/Texture.h"

#include <cstring>
#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/textures/Astc.h"

namespace Ostrel {

Texture::Texture(int width, int height, TextureFormat format, bool hasMipChain, bool isLinear)
    : _width(width), _height(height), _format(format), _hasMipChain(hasMipChain), _isLinear(isLinear) {
    if (std::min(width, height) < 1 || std::max(width, height) > MaxSide)
        throw ArgumentException(fmt::format("A texture can't be {} by {} pixels.", width, height));
    // Called for its throw alone: a format outside the table, None included, fails here and not at
    // the first read.
    TextureBlock::Of(format);
}

Texture::Texture(Bitmap picture) : Texture(picture.Width(), picture.Height()) { Show(std::move(picture)); }

Texture::Texture(int width, int height, std::function<void(Bitmap&)> paint, PaintedOn threads)
    : Texture(width, height) {
    _paint = std::move(paint);
    _threads = threads;
}

std::vector<Color32> Texture::GetPixels() const {
    if (IsAstc(_format)) return DecodeAstc(Data(), _width, _height, _format);
    std::vector<Color32> pixels(static_cast<std::size_t>(_width) * _height, Color32::From(Color::Grey()));
    if (_format == TextureFormat::Rgba32) std::memcpy(pixels.data(), Data().data(), pixels.size() * 4);
    return pixels;
}

void Texture::SetPixels(int x, int y, int width, int height, std::span<const Color32> pixels) {
    if (_format != TextureFormat::Rgba32)
        throw InvalidOperationException("The pixels of a compressed texture can't be set.");
    // Comparing with the room left beyond x and y keeps x + width from overflowing.
    if (std::min({x, y, width, height}) < 0 || width > _width - x || height > _height - y)
        throw ArgumentException("The block reaches outside the texture.");
    if (pixels.size() != static_cast<std::size_t>(width) * height)
        throw ArgumentException("The pixels don't fill the block.");
    // A block of no width is skipped, as its start may lie past the last pixel. In a texture 4
    // wide, x 1 and y 2 begin at byte (2 * 4 + 1) * 4 = 36.
    for (int row = 0; width > 0 && row < height; ++row)
        std::memcpy(&Data()[((y + row) * _width + x) * 4], &pixels[row * width], width * sizeof(Color32));
}

void Texture::Fill(Color32 color) {
    const std::vector<Color32> row(_width, color);
    for (int y = 0; y < _height; ++y)
        SetPixels(0, y, _width, 1, row);
}

void Texture::LoadRawData(std::span<const std::uint8_t> data) {
    const std::size_t needed = TextureBlock::Of(_format).BytesFor(_width, _height);
    if (data.size() < needed)
        throw InvalidDataException(fmt::format("The texture needs {} bytes, not {}.", needed, data.size()));
    _data = std::vector(data.begin(), data.end());
}

void Texture::Apply() {
    // Without bytes the bitmaps may be the sole copy of the picture, so they stay.
    if (!_data.empty()) _shown = {};
}

// Level 2 is halved from level 1, and grey starts from the colour bitmap of level 0. The result
// refers into the list of levels, so copy the pointer to keep it past a call that adds levels or
// clears them.
const std::shared_ptr<const Bitmap>& Texture::Shown(int level, bool isGrey) const {
    auto& levels = _shown[isGrey];
    if (levels.empty())
        levels.push_back(std::make_shared<Bitmap>(isGrey ? Shown()->Greyed() : FullPicture()));
    while (std::ssize(levels) <= level)
        levels.push_back(std::make_shared<Bitmap>(levels.back()->Halved()));
    return levels[level];
}

void Texture::Show(Bitmap picture) {
    _data.clear();
    _shown = {};
    _shown[0].push_back(std::make_shared<Bitmap>(std::move(picture)));
}

std::vector<std::uint8_t>& Texture::Data() const {
    if (!_data.empty()) return _data;
    // This has to come before the resize: FullPicture takes bytes that aren't empty as its source,
    // so it would read the new zeros and never call the painter.
    const Bitmap* const picture = _paint || !_shown[0].empty() ? Shown().get() : nullptr;
    _data.resize(TextureBlock::Of(_format).BytesFor(_width, _height));
    if (!picture || _format != TextureFormat::Rgba32) return _data;
    for (int i = 0; i < _width * _height; ++i) {
        const Color32 color = picture->At(i % _width, i / _width);
        std::memcpy(&_data[i * 4], &color, sizeof color);
    }
    return _data;
}

Bitmap Texture::FullPicture() const {
    Bitmap picture(_width, _height);
    if (_data.empty()) {
        if (_paint) _paint(picture);
        return picture;
    }
    const std::vector<Color32> pixels = GetPixels();
    for (int y = 0; y < _height; ++y) {
        // The rows are turned over on the way: with a height of 4, row 0 of the bitmap's pixels
        // comes from row 3 of the bytes.
        const Color32* const row = &pixels[(_height - 1 - y) * _width];
        std::transform(row, row + _width, &picture.Pixels()[y * _width], Bitmap::Pack);
    }
    return picture;
}

}  // namespace Ostrel
