#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/graphics/Graphic.h"
#include "engine/objects/NotCloned.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/layout/ILayoutElement.h"

namespace Ostrel {

/// Shows a text, with the tags that `RichText` knows. It is laid out when somebody asks for its size, and
/// painted when it is drawn; neither happens again before it changes. Places are in the label's own space.
class Label : public Graphic, public ILayoutElement {
public:
    /// With its tags.
    const std::string& Text() const noexcept { return _text; }
    void SetText(std::string_view text);
    /// As the player reads it. An icon is the character U+FFFC.
    const std::string& PlainText() { return Laid().Content().Text; }

    /// Switch it off for what players have written: their tags then show as they stand.
    bool IsRichText() const noexcept { return _isRichText; }
    void SetRichText(bool isRichText) { Change(_isRichText, isRichText); }

    float FontSize() const noexcept { return _format.FontSize; }
    /// Fails unless it is above 0.
    void SetFontSize(float size);
    FontWeight Weight() const noexcept { return _format.Weight; }
    void SetWeight(FontWeight weight) { Change(_format.Weight, weight); }
    TextAlignment Alignment() const noexcept { return _format.Alignment; }
    void SetAlignment(TextAlignment alignment) { Change(_format.Alignment, alignment); }

    // What happens to a text that has no room: it wraps, then it shrinks, then it is cut. Else it overflows.
    bool Wraps() const noexcept { return _format.Wraps; }
    void SetWraps(bool wraps) { Change(_format.Wraps, wraps); }
    /// The smallest size of the font; 0 keeps it from shrinking.
    void SetShrinksTo(float fontSize) { Change(_smallestSize, fontSize); }
    void SetEllipsis(bool hasEllipsis) { Change(_format.HasEllipsis, hasEllipsis); }

    void SetOutline(Color color, float width) noexcept;
    void SetShadow(Color color, Vector2 offset) noexcept;

    /// Without wrapping, and in its full size.
    float PreferredWidth();
    /// In its full size, at the width that its rectangle has, or at another.
    float PreferredHeight() { return PreferredHeight(LocalRect().Width); }
    float PreferredHeight(float width);

    /// As it is shown within its rectangle.
    float ShownFontSize();
    int LineCount() { return Fitted().LineCount(); }
    Rect TextRect();

    /// The id of the link under the point.
    std::optional<std::string> LinkAt(Vector2 point);
    /// Before that byte of the plain text: a line's height, without width.
    Rect CaretAt(std::size_t byte);
    std::size_t CaretIndexAt(Vector2 point) { return Fitted().CaretIndexAt(point - TextRect().Min()); }

    LayoutSizes Measure(Axis axis) override;
    void OnEnabled() override { MarkLayoutDirty(); }
    void OnDisabled() override { MarkLayoutDirty(); }
    void OnDrawing(float pixelsPerUnit) override;
    const Texture* MainTexture() const override { return _kept.Picture.get(); }

protected:
    void FillVertices(VertexList& mesh) override;

private:
    /// What has been worked out from the text and its format.
    struct Kept {
        std::optional<TextLayout> Layout;
        Vector2 FullSize;
        /// The room that the layout is fitted to just now, and the size of the font that this took.
        std::optional<Vector2> Room;
        float FontSize = 0;

        std::shared_ptr<const Texture> Picture;
        Rect PictureArea;  // from the corner of the text
        Vector2 PictureRoom;
        TextInk PictureInk;
        float PictureResolution = 0;
    };

    template <class T>
    void Change(T& member, T value) {
        if (member == value) return;
        member = value;
        Forget();
    }
    void Forget();

    Vector2 FullSize();
    TextLayout& Laid();
    TextLayout& Fitted();
    float LargestSizeWithin(Vector2 room);

    std::string _text;
    TextFormat _format;
    TextInk _ink;
    float _smallestSize = 0;
    bool _isRichText = true;
    NotCloned<Kept> _kept;
};

}  // namespace Ostrel
