#pragma once

#include <memory>
#include <optional>

#include "engine/math/Rect.h"
#include "engine/text/RichText.h"
#include "engine/text/TextFormat.h"
#include "engine/textures/Bitmap.h"

struct _PangoLayout;

namespace Ostrel {

class CairoContext;

/// A text broken into lines. Places count from the lower left corner of the block that the lines make. For
/// the main thread.
class TextLayout {
public:
    /// As wide as its longest line needs.
    TextLayout(RichText text, const TextFormat& format);

    /// Lays it out anew, in that size and within that room; a side of 0 or less sets no limit.
    void Arrange(float fontSize, Vector2 room);

    Vector2 Size() const;
    int LineCount() const;
    const RichText& Content() const noexcept { return _text; }

    /// The byte at which the character under the point begins.
    std::optional<std::size_t> CharacterAt(Vector2 point) const;
    /// The byte before which a click there puts the caret.
    std::size_t CaretIndexAt(Vector2 point) const;
    /// A line's height, without width.
    Rect CaretAt(std::size_t byte) const;

    /// Fills the bitmap with that area.
    void Paint(Bitmap& bitmap, const Rect& area, const TextInk& ink) const;

private:
    struct Release {
        void operator()(_PangoLayout* layout) const noexcept;
    };

    /// Between our places and the library's, which count from the top in fixed fractions of the font.
    Rect FromLayout(int x, int y, int width, int height) const;
    Vector2 ToLayout(Vector2 point) const;
    void PaintIcons(CairoContext& context) const;

    RichText _text;
    TextFormat _format;
    std::unique_ptr<_PangoLayout, Release> _layout;
};

}  // namespace Ostrel
