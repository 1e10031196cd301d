#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/math/Vector2.h"
#include "engine/objects/DataObject.h"
#include "engine/textures/Bitmap.h"
#include "engine/textures/TextureFormat.h"

namespace Ostrel {

/// Who may call a texture's painter.
enum class PaintedOn { MainThread, AnyThread };

/// A picture to draw with. Its rows count from the bottom. What is written into it shows after `Apply`.
class Texture : public DataObject {
public:
    static constexpr int MaxSide = 8192;

    /// Clear at first. Fails for a side below 1 or above `MaxSide`, and for a format that isn't known.
    Texture(int width, int height, TextureFormat format = TextureFormat::Rgba32, bool hasMipChain = false,
            bool isLinear = false);
    explicit Texture(Bitmap picture);
    /// Painted when it is first drawn or read: what nobody looks at costs nothing.
    Texture(int width, int height, std::function<void(Bitmap&)> paint,
            PaintedOn threads = PaintedOn::MainThread);

    int Width() const noexcept { return _width; }
    int Height() const noexcept { return _height; }
    Vector2 Size() const noexcept { return {static_cast<float>(_width), static_cast<float>(_height)}; }
    TextureFormat Format() const noexcept { return _format; }
    bool HasMipChain() const noexcept { return _hasMipChain; }
    /// Whether it holds plain numbers and no colours.
    bool IsLinear() const noexcept { return _isLinear; }

    /// ASTC is decoded; the other compressed formats are grey.
    std::vector<Color32> GetPixels() const;
    /// Only in `Rgba32`. Fails for a block that reaches outside or has another number of pixels.
    void SetPixels(int x, int y, int width, int height, std::span<const Color32> pixels);
    void Fill(Color32 color);

    /// In its format, with whatever smaller levels were loaded along.
    std::span<const std::uint8_t> RawData() const { return Data(); }
    /// Fails when there are too few bytes for its size.
    void LoadRawData(std::span<const std::uint8_t> data);

    void Apply();

    /// What is drawn, halved so many times. A bitmap never changes, so a copy elsewhere stays good for as
    /// long as it lives.
    const std::shared_ptr<const Bitmap>& Shown(int level = 0, bool isGrey = false) const;
    /// Whether that is yet to be painted, and any thread may do it.
    bool AwaitsAnyThread(int level, bool isGrey) const noexcept {
        return _threads == PaintedOn::AnyThread && std::ssize(_shown[isGrey]) <= level;
    }

protected:
    void Show(Bitmap picture);

private:
    std::vector<std::uint8_t>& Data() const;
    Bitmap FullPicture() const;

    int _width;
    int _height;
    TextureFormat _format = TextureFormat::Rgba32;
    bool _hasMipChain = false;
    bool _isLinear = false;
    std::function<void(Bitmap&)> _paint;
    PaintedOn _threads = PaintedOn::MainThread;
    // Each is made from the other when it is first needed.
    mutable std::vector<std::uint8_t> _data;
    mutable std::array<std::vector<std::shared_ptr<const Bitmap>>, 2> _shown;  // in colour and in grey
};

}  // namespace Ostrel
