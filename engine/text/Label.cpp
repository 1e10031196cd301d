/*
 * Lays out a text, fits it to the label's rectangle and paints it into a texture that is drawn as
 * one quad. Each stage is worked out on demand and kept: `Laid` makes the layout, `Fitted`
 * arranges it for the present room, and `OnDrawing` paints it. A change of text or format drops
 * all of this through `Forget`. Ink and room are compared with those of the kept picture instead.
 */
#include "engine/text/Label.h"

#include "core/errors/Errors.h"
#include "engine/textures/Texture.h"

namespace Ostrel {

namespace {

constexpr float LargestPicture = 4096;

}  // namespace

void Label::SetText(std::string_view text) {
    if (_text == text) return;
    _text = text;
    Forget();
}

void Label::SetFontSize(float size) {
    // Written as a negation so that NaN fails too.
    if (!(size > 0) || !std::isfinite(size)) throw ArgumentException("The size of a font has to be above 0.");
    Change(_format.FontSize, size);
}

void Label::SetOutline(Color color, float width) noexcept {
    // Ink moves no letters, so the layout stays. `OnDrawing` notices the difference and paints
    // anew.
    _ink.Outline = color;
    _ink.OutlineWidth = width;
}

void Label::SetShadow(Color color, Vector2 offset) noexcept {
    _ink.Shadow = color;
    _ink.ShadowOffset = offset;
}

float Label::PreferredWidth() { return FullSize().X; }

float Label::PreferredHeight(float width) {
    if (!Wraps() || width <= 0 || width >= FullSize().X) return FullSize().Y;
    // The layout is shared, and arranging it for another width undoes the fit. Without a room,
    // `Fitted` does it again.
    _kept.Room.reset();
    Laid().Arrange(FontSize(), {width, 0});
    return Laid().Size().Y;
}

float Label::ShownFontSize() {
    Fitted();
    return _kept.FontSize;
}

Rect Label::TextRect() {
    const Vector2 size = Fitted().Size();
    // The same share is taken of the rectangle and of the text: 80 by 20 centred in 200 by 100
    // starts at (60, 40) from the rectangle's corner.
    const Vector2 share = ShareOf(Alignment());
    return Rect::At(LocalRect().PointAt(share) - Scale(size, share), size);
}

std::optional<std::string> Label::LinkAt(Vector2 point) {
    const auto byte = Fitted().CharacterAt(point - TextRect().Min());
    for (const RichText::Run& run : Laid().Content().Runs) {
        if (byte && *byte >= run.Begin && *byte < run.End) return run.Link;
    }
    return std::nullopt;
}

Rect Label::CaretAt(std::size_t byte) {
    const Rect caret = Fitted().CaretAt(byte);
    return Rect::At(TextRect().Min() + caret.Min(), caret.Size());
}

LayoutSizes Label::Measure(Axis axis) {
    const bool givesWay = _smallestSize > 0 || _format.HasEllipsis;
    if (axis == Axis::Horizontal)
        return {.Min = Wraps() || givesWay ? 0 : PreferredWidth(), .Preferred = PreferredWidth()};
    const float height = PreferredHeight();
    return {.Min = givesWay ? FullSize().Y : height, .Preferred = height};
}

// The resolution is a power of two: 1 or 1.4 pixels per unit give 2, and 1.5 gives 4. A picture
// that is finer than needed is kept.
void Label::OnDrawing(float pixelsPerUnit) {
    if (_text.empty() || !(pixelsPerUnit > 0) || !std::isfinite(pixelsPerUnit)) return;
    // Finer than the screen and in few steps, so that a label that grows or pulses is hardly ever painted
    // anew.
    const float resolution = std::exp2(std::ceil(std::log2(pixelsPerUnit * 0.99f) + 0.5f));
    // Painted opaque, as `FillVertices` puts the alpha on the quad. A label that fades thus needs
    // no new picture.
    _ink.Fill = GetColor().WithAlpha(1);
    const Vector2 room = LocalRect().Size();
    if (_kept.PictureResolution >= resolution && _kept.PictureInk == _ink && _kept.PictureRoom == room)
        return;

    // Room around the letters for outline and shadow, which reach beyond the text's own size.
    const float margin = ShownFontSize() / 5 + _ink.OutlineWidth + _ink.ShadowOffset.Length();
    const Rect area = Rect::At({}, Fitted().Size()).Expanded(margin);
    // The longer side is held to about 4096 pixels: 1000 by 200 units at 8 per unit get only 4.096
    // per unit, which makes 4096 by 819.
    const Vector2 pixels =
        area.Size() * std::min(resolution, LargestPicture / std::max(area.Width, area.Height));
    // The picture is painted in this very frame, unless the label is out of sight.
    const auto paint = [this, area, ink = _ink](Bitmap& bitmap) { Fitted().Paint(bitmap, area, ink); };
    _kept.Picture =
        std::make_shared<Texture>(static_cast<int>(pixels.X) + 1, static_cast<int>(pixels.Y) + 1, paint);
    _kept.PictureArea = area;
    _kept.PictureRoom = room;
    _kept.PictureInk = _ink;
    _kept.PictureResolution = resolution;
}

void Label::FillVertices(VertexList& mesh) {
    if (!_kept.Picture) return;
    const Rect& area = _kept.PictureArea;
    mesh.AddQuad(Rect::At(TextRect().Min() + area.Min(), area.Size()),
                 Color::White().WithAlpha(GetColor().A));
}

void Label::Forget() {
    _kept = Kept{};
    MarkLayoutDirty();
}

Vector2 Label::FullSize() {
    Laid();
    return _kept.FullSize;
}

TextLayout& Label::Laid() {
    if (!_kept.Layout) {
        RichText content = _isRichText ? RichText::Parse(_text, FontSize()) : RichText::Literal(_text);
        _kept.Layout.emplace(std::move(content), _format);
        // Taken before the first `Arrange`, which changes the size that the layout reports.
        _kept.FullSize = _kept.Layout->Size();
    }
    return *_kept.Layout;
}

TextLayout& Label::Fitted() {
    const Vector2 room = LocalRect().Size();
    // An empty `Room` equals no size, so a new or disturbed layout is arranged here.
    if (_kept.Room != room) {
        _kept.FontSize = LargestSizeWithin(room);
        Laid().Arrange(_kept.FontSize, room);
        _kept.Room = room;
    }
    return Laid();
}

float Label::LargestSizeWithin(Vector2 room) {
    if (!(_smallestSize > 0 && _smallestSize < FontSize())) return FontSize();
    if (!Wraps()) {
        // Without wrapping, width and height shrink alike: 400 by 40 at size 36 in a room of 200
        // by 40 has a share of 0.5 and gets size 18, or the smallest size if that is larger.
        const float share = std::min(room.X / std::max(FullSize().X, 1e-6f), room.Y / FullSize().Y);
        return std::clamp(FontSize() * share, _smallestSize, FontSize());
    }
    // Wrapping breaks lines differently at each size, so it has to be tried. This leaves the
    // layout at the last size tried, and `Fitted` arranges it once more.
    const auto fits = [&](float size) {
        Laid().Arrange(size, {room.X, 0});
        return Laid().Size().Y <= room.Y + size / 100;
    };
    if (fits(FontSize())) return FontSize();
    float fitting = _smallestSize;
    float tooLarge = FontSize();
    // Five halvings narrow 10 to 36 down to a step of about 0.8. The lower end is returned, which
    // is the smallest size if no middle fitted.
    for (int step = 0; step < 5; ++step) {
        const float middle = (fitting + tooLarge) / 2;
        (fits(middle) ? fitting : tooLarge) = middle;
    }
    return fitting;
}

}  // namespace Ostrel
